#include <algorithm>

#include "practice/Feature.h"
#include "practice/Town.h"

namespace korvadia::practice {
namespace {

// Each quest asks for one more level of a building, and at least for the first. The next one begins when its reward was
// taken.
constexpr struct QuestRule {
    std::string_view id;
    const char* name;
    const char* text;
    const char* building;
    int reward;  // of each resource
} questRules[] = {
    {"StartTutorialQuest", "Timber for the town", "Without wood there is no town.", "lumber", 100},
    {"BuildStonerQuest", "Solid as a rock", "Your senators dream of stone houses.", "stoner", 100},
    {"BuildFarmQuest", "Hungry mouths", "More people want to live here.", "farm", 120},
    {"BuildLumberMinorQuest", "The forest calls", "The woodcutters need a larger camp.", "lumber", 150},
    {"BuildStorageQuest", "A roof for everything", "It rains on your goods.", "storage", 200},
    {"BuildIronerQuest", "Silver fever", "There is silver in the mountain.", "ironer", 200},
    {"BuildMainLevel3", "A senate to be proud of", "Builders work faster under a great senate.", "main", 250},
    {"BuildBarracksQuest", "To arms", "Nobody guards your town.", "barracks", 300},
};

int highestLevel(const Visit& visit, std::string_view building) {
    int highest = 0;
    for (const Id town : visit.world.townsOf(visit.playerId()))
        highest = std::max(highest, levelOf(*visit.world.find("towns", town), building));
    return highest;
}

// Kept for each player: {"id", "player_id", "quest", "state", "read", "level"}.
Record& begin(const Visit& visit, const QuestRule& rule) {
    return visit.world.add("quests", {{"player_id", visit.playerId()},
                                      {"quest", rule.id},
                                      {"state", "running"},
                                      {"read", false},
                                      {"level", highestLevel(visit, rule.building) + 1}});
}

const QuestRule& ruleOf(const Record& quest) {
    return *std::ranges::find(questRules, text(quest, "quest"), &QuestRule::id);
}

Record questRecord(const Record& quest) {
    const QuestRule& rule = ruleOf(quest);
    const std::string task =
        std::string(buildingRule(rule.building)->name) + ": level " + std::to_string(whole(quest, "level"));
    const Record reward{{"wood", rule.reward}, {"stone", rule.reward}, {"iron", rule.reward}};
    return {{"id", whole(quest, "id")},
            {"progressable_id", rule.id},
            {"state", text(quest, "state")},
            {"read", flag(quest, "read")},
            {"configuration", nullptr},
            {"progress_new", {{"state", json::array{text(quest, "state") == "running" ? 0 : 1}}}},
            {"static_data",
             {{"name", rule.name},
              {"short_description", rule.text},
              {"tasks", json::array{Record{{"description", task}}}},
              {"rewards", json::array{Record{{"type", "resources"}, {"data", reward}}}}}}};
}

void tellQuest(World& world, const Record& quest) {
    world.changed(whole(quest, "player_id"), "TutorialQuest", whole(quest, "id"), questRecord(quest));
}

Record* questOf(const Visit& visit, std::string_view id) {
    for (auto& [key, quest] : visit.world.table("quests"))
        if (whole(quest, "player_id") == visit.playerId() && (id.empty() || text(quest, "quest") == id)) return &quest;
    return nullptr;
}

json::value markAsRead(const Visit& visit) {
    if (Record* quest = questOf(visit, text(visit.params, "progressable_id"))) (*quest)["read"] = true;
    return nullptr;
}

json::value takeReward(const Visit& visit) {
    Record* quest = questOf(visit, text(visit.params, "progressable_id"));
    if (!quest || text(*quest, "state") != "satisfied") throw Refusal("This quest is not fulfilled.");
    const QuestRule& rule = ruleOf(*quest);
    receive(visit.world, visit.town(), {rule.reward, rule.reward, rule.reward});
    tellTown(visit.world, visit.town());

    (*quest)["state"] = "closed";
    tellQuest(visit.world, *quest);
    visit.world.table("quests").erase(whole(*quest, "id"));
    visit.player["quests_done"] = whole(visit.player, "quests_done") + 1;
    const std::int64_t next = &rule - questRules + 1;
    if (next < std::ssize(questRules)) tellQuest(visit.world, begin(visit, questRules[next]));
    return nullptr;
}

void watchQuests(const Visit& visit) {
    Record* quest = questOf(visit, "");
    if (!quest || text(*quest, "state") != "running") return;
    if (highestLevel(visit, ruleOf(*quest).building) < whole(*quest, "level")) return;
    (*quest)["state"] = "satisfied";
    tellQuest(visit.world, *quest);
}

void questsData(const Visit& visit, Record& data) {
    const bool isBeginner = !questOf(visit, "") && whole(visit.player, "quests_done") == 0;
    if (isBeginner && flag(visit.world.settings(), "quests")) begin(visit, questRules[0]);
    json::array& quests = list(data, "progressables");
    if (const Record* quest = questOf(visit, "")) quests.push_back(questRecord(*quest));
}

const Call<Visit> questCalls[] = {
    {"ApiProgressable.progressTo", "progressable_id:text, state:text=closed", "", takeReward},
    {"ApiProgressable.markAsRead", "progressable_id:text", "", markAsRead},
};

}  // namespace

extern const Feature questFeature{.calls = questCalls, .initialData = questsData, .keepUp = watchQuests};

}  // namespace korvadia::practice
