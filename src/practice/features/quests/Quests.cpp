/*
 * Runs the quests that follow a table of rules, from offering them to paying the reward.
 * giveQuests() opens one quest at a time for each line, and review() compares the player's deeds
 * with the amounts asked for and marks the quest "satisfied" when nothing is left to do.
 * takeReward() then pays, removes the row and opens the next quest. A row needs its "amounts" and
 * "ticks" before questRecord() can describe it, so begin() or review() has to come first.
 */
#include "practice/features/quests/Quests.h"

#include <algorithm>
#include <set>

#include "practice/Player.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/quests/Deeds.h"
#include "practice/features/quests/IslandQuests.h"
#include "practice/features/villages/Villages.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// The table of rules holds the texts, tasks and reward, the row just the id and the progress. An
// unknown id is refused.
const QuestRule& ruleOf(const Record& quest) {
    const auto rule = std::ranges::find(questRules(), text(quest, "quest"), &QuestRule::id);
    if (rule == questRules().end()) throw Refusal("There is no such quest.");
    return *rule;
}

std::vector<Record*> questsOf(World& world, Id player) {
    std::vector<Record*> quests;
    for (auto& [id, quest] : world.table("quests"))
        if (whole(quest, "player_id") == player) quests.push_back(&quest);
    return quests;
}

// Finds a quest by the id of its rule, which is the name the client uses, not by the number of its
// row.
Record* questOf(World& world, Id player, std::string_view id) {
    for (Record* quest : questsOf(world, player))
        if (text(*quest, "quest") == id) return quest;
    return nullptr;
}

bool isAmong(const json::array& texts, std::string_view text) {
    return std::find(texts.begin(), texts.end(), json::value(text)) != texts.end();
}

Record rewardOf(const Record& quest) {
    // A reward written in the row takes the place of the one from the rule.
    if (const json::value* written = quest.if_contains("reward")) return written->as_object();
    const QuestRule::Reward& reward = ruleOf(quest).reward;
    return {{"type", reward.type}, {"of", reward.of}, {"amount", reward.amount}};
}

// Describes the reward for the client, while payReward() hands it out. A new type of reward may
// need a change in both.
Record rewardRecord(World& world, const Record& quest) {
    const Record reward = rewardOf(quest);
    const std::string type = text(reward, "type"), of = text(reward, "of");
    const std::int64_t amount = whole(reward, "amount");
    // The entry is named after what is given, or after the type if the reward has no "of".
    Record data{{of.empty() ? type : of, amount}};
    if (type == "resources") data = asRecord({amount, amount, amount});
    if (type == "favor") data["god"] = godOf(world, whole(quest, "player_id"));
    Record record{{"type", type}, {"data", data}};
    if (type == "power") record["configuration"] = configurationOf(of, {});
    return record;
}

void payReward(const Visit& visit, const Record& quest) {
    World& world = visit.world;
    Record& town = visit.town();
    const Record reward = rewardOf(quest);
    const std::string type = text(reward, "type"), of = text(reward, "of");
    const std::int64_t amount = whole(reward, "amount");
    // always given, as the player can't close the guide's window without the reward
    const bool isGuides = ruleOf(quest).line == QuestLine::Guide;
    if (type == "resources") {
        // Skipped for the guide's quests, so this check can't keep their reward back.
        if (!isGuides) checkGift(world, town);
        receive(world, town, {amount, amount, amount});
    } else if (type == "units" && isGuides) {
        // The guide's units stand in the town at once, with the town as both their origin and
        // their place. Other quests give them through a power instead.
        station(world, whole(town, "id"), whole(town, "id"), {{of, amount}});
    } else if (type == "units") {
        usePower(world, town,
                 {{"power_id", "instant_unit_package"}, {"configuration", {{"type", of}, {"amount", amount}}}});
    } else if (type == "favor") {
        const std::string god = godOf(world, visit.playerId());
        if (god.empty()) throw Refusal("This city worships no god.");
        addFavor(world, visit.player, god, amount);
    } else if (type == "power") {
        usePower(world, town, {{"power_id", of}});
    } else if (type == "gold") {
        addGold(world, visit.player, amount);
    } else if (type == "coins_of_war" || type == "coins_of_wisdom") {
        addCoins(world, visit.player, type == "coins_of_war" ? Coins{.war = amount} : Coins{.wisdom = amount});
    } else {
        // The remaining types are numbers in the player's record under the type's own name, except
        // for culture: 3 points and a reward of 2 make 5.
        const std::string kind = type == "culture" ? "culture_points" : type;
        visit.player[kind] = whole(visit.player, kind) + amount;
        tellBattlePoints(world, visit.player);
    }
    tellTown(world, town);
}

// Tells the guide one village for each town of the player: one that gives resources, or else one that can be conquered.
json::value configurationOf(World& world, Id player, const QuestRule& rule) {
    // The first task decides what the whole quest is about.
    const Deed deed = rule.tasks[0].deed;
    const bool isForGoods = deed == Deed::Collection || deed == Deed::Demand;
    if (!isForGoods && deed != Deed::BuiltVillage && deed != Deed::WonVillage) return nullptr;
    std::map<Id, Record> known = relationsOf(world, player);
    Record places;
    for (const Id town : world.townsOf(player)) {
        const Island& island = world.sea().island(whole(world.get("towns", town), "island_id"));
        for (int number = 0; number < island.villages; ++number) {
            // For collecting or demanding goods the village needs a level above 0, otherwise it
            // must still be at 0. A village without a relation gets an empty record in this local
            // map, and so counts as 0.
            if (isForGoods != (whole(known[Archipelago::village(island, number)], "level") > 0)) continue;
            const MapPoint place = Archipelago::place(island, island.townPlaces + number);
            // emplace() doesn't replace an entry, so the first fitting village of a town stays.
            places.emplace(std::to_string(town), Record{{"abs_x", place.x}, {"abs_y", place.y}});
        }
    }
    return {{"farm_town_coords", places}};
}

// Without a text of its own, a task must ask for a building, as the name is taken from that
// building's rule.
std::string taskText(const QuestRule& rule, std::size_t task, std::int64_t amount) {
    if (rule.task.english) return rule.task.english;
    return buildingRule(rule.tasks[task].of)->name + (": level " + std::to_string(amount));
}

Record questRecord(World& world, const Record& quest) {
    const Id player = whole(quest, "player_id");
    const QuestRule& rule = ruleOf(quest);
    json::array tasks;
    // The number of tasks described so far is also the index of the next one, as amounts and tasks
    // have the same order.
    for (const json::value& amount : quest.at("amounts").as_array())
        tasks.push_back(Record{{"description", taskText(rule, tasks.size(), amount.to_number<std::int64_t>())}});
    return {{"id", whole(quest, "id")},
            {"progressable_id", rule.id},
            {"state", text(quest, "state")},
            {"read", flag(quest, "read")},
            {"configuration", configurationOf(world, player, rule)},
            {"progress_new", {{"state", quest.at("ticks")}}},
            {"static_data",
             {{"name", rule.name.english},
              {"short_description", rule.text.english},
              {"tasks", tasks},
              {"rewards", json::array{rewardRecord(world, quest)}}}}};
}

void tellQuest(World& world, const Record& quest) {
    world.changed(whole(quest, "player_id"), "TutorialQuest", whole(quest, "id"), questRecord(world, quest));
}

// Fixes the amounts when they are first needed and keeps them in the row, so a goal doesn't move
// away while the player gets closer to it.
json::array& amountsOf(const Visit& visit, Record& quest) {
    json::array& amounts = list(quest, "amounts");
    const QuestRule& rule = ruleOf(quest);
    if (amounts.empty())
        for (const QuestRule::Task& task : rule.tasks) {
            // The first task without an amount ends the list.
            if (!task.amount) break;
            const bool isMore = task.deed == Deed::NextLevel || task.deed == Deed::Advisor;
            // These deeds ask for more than the player has now: at level 4, an amount of 1 becomes
            // 5.
            amounts.push_back(task.amount + (isMore ? countOf(visit, task) : 0));
        }
    // If a building's highest level is 40 and it has been reached, the sum would be 41, which
    // nobody can fulfil. It is lowered to 40, and the task is done already.
    if (rule.tasks[0].deed == Deed::NextLevel)  // no higher than the building can be
        amounts[0] =
            std::min<std::int64_t>(amounts[0].to_number<std::int64_t>(), buildingRule(rule.tasks[0].of)->maxLevel);
    return amounts;
}

// Updates a quest, and returns whether it has changed. A task that was done once stays done, even if a trade or a
// celebration has ended since.
bool review(const Visit& visit, Record& quest) {
    // Sets the state just for a row that has none; emplace() leaves an existing one alone.
    quest.emplace("state", "running");
    const QuestRule& rule = ruleOf(quest);
    const json::array amounts = amountsOf(visit, quest);
    const bool isRunning = text(quest, "state") == "running";
    json::array ticks;
    for (const json::value& amount : amounts) {
        const QuestRule::Task& task = rule.tasks[ticks.size()];
        // Once the quest isn't running any more, its tasks count as done, so a quest ended by
        // fulfilQuest() gets its ticks here. A remembered deed ticks every task of its rule.
        const bool isDone = !isRunning || isAmong(list(visit.player, "deeds"), rule.id) ||
                            countOf(visit, task) >= amount.to_number<std::int64_t>();
        ticks.push_back(int(isDone));
    }
    // Compared with the ticks of the last review, so that watchQuests() tells the player about
    // real changes alone.
    if (ticks == list(quest, "ticks")) return false;
    if (std::ranges::count(ticks, 0) == 0 && isRunning) quest["state"] = "satisfied";
    quest["ticks"] = std::move(ticks);
    return true;
}

void begin(const Visit& visit, const QuestRule& rule) {
    Record& quest = visit.world.add(
        "quests", {{"player_id", visit.playerId()}, {"quest", rule.id}, {"state", "running"}, {"read", false}});
    // One 0 for each amount. If a task is already done, the next review finds a difference and
    // tells it.
    quest["ticks"] = json::array(amountsOf(visit, quest).size(), 0);
    // told as running even if the player has done it before: the client only offers a reward when it sees the quest end
    tellQuest(visit.world, quest);
}

// Whether the quest may be given now: its line must suit the player, its first deed must be
// possible in this world, and it mustn't have been closed before.
bool isOffered(const Visit& visit, const QuestRule& rule) {
    if (rule.line == QuestLine::Guest && !flag(visit.realm.accounts().at(visit.playerId()), "guest")) return false;
    if (rule.line == QuestLine::Hemithea && !countOf(visit, {Deed::Level, "temple"})) return false;
    return isPossible(visit.world, rule.tasks[0].deed) && !isAmong(list(visit.player, "closed_quests"), rule.id);
}

// Opens the first offered rule of each line that has no quest yet, in the order of the table.
void giveQuests(const Visit& visit) {
    if (!flag(visit.world.settings(), "quests")) return;
    std::set<QuestLine> busy;
    for (const Record* quest : questsOf(visit.world, visit.playerId())) busy.insert(ruleOf(*quest).line);
    for (const QuestRule& rule : questRules()) {
        // Once a guide's quest is open, the first rule of another line ends the search, so the
        // other lines wait for the guide.
        if (rule.line != QuestLine::Guide && busy.contains(QuestLine::Guide)) return;
        if (!busy.contains(rule.line) && isOffered(visit, rule) && busy.insert(rule.line).second) begin(visit, rule);
    }
}

json::value markAsRead(const Visit& visit) {
    const std::string id = text(visit.params, "progressable_id");
    if (Record* quest = questOf(visit.world, visit.playerId(), id)) (*quest)["read"] = true;
    // The client uses the same call for island quests, so the id is tried there too.
    readIslandQuest(visit.world, visit.playerId(), id);
    return nullptr;
}

json::value takeReward(const Visit& visit) {
    Record* quest = questOf(visit.world, visit.playerId(), text(visit.params, "progressable_id"));
    // Something may have been done since the last review, so the state is brought up to date
    // before it is judged.
    if (quest) review(visit, *quest);
    if (!quest || text(*quest, "state") != "satisfied") throw Refusal("This quest is not fulfilled.");
    // Comes before the quest is closed: if the reward is refused, for instance favor in a city
    // without a god, the quest stays "satisfied".
    payReward(visit, *quest);
    (*quest)["state"] = "closed";
    tellQuest(visit.world, *quest);
    list(visit.player, "closed_quests").push_back((*quest)["quest"]);
    // The pointer is invalid from here on, so the quest is told and noted as closed before.
    visit.world.table("quests").erase(whole(*quest, "id"));
    giveQuests(visit);
    return nullptr;
}

// Remembers deeds that leave no trace: before a quest asks for them, reports may be deleted, goods arrive and
// celebrations end.
void rememberDeeds(const Visit& visit) {
    // fetched anew each time, as counting may move the list
    const auto deeds = [&]() -> json::array& { return list(visit.player, "deeds"); };
    // Looks at the rules of quests not yet given, too, but just at their first task. A deed
    // already noted isn't counted again.
    for (const QuestRule& rule : questRules())
        if (isFleeting(rule.tasks[0].deed) && !isAmong(deeds(), rule.id) &&
            countOf(visit, rule.tasks[0]) >= rule.tasks[0].amount)
            deeds().emplace_back(rule.id);
}

// The regular upkeep. Deeds are remembered before the review, which reads them, and a player
// without open quests is passed over.
void watchQuests(const Visit& visit) {
    const std::vector<Record*> quests = questsOf(visit.world, visit.playerId());
    if (quests.empty()) return;
    rememberDeeds(visit);
    for (Record* quest : quests)
        if (review(visit, *quest)) tellQuest(visit.world, *quest);
}

void questsData(const Visit& visit, Record& data) {
    giveQuests(visit);
    json::array& quests = list(data, "progressables");
    for (Record* quest : questsOf(visit.world, visit.playerId())) {
        // The result isn't needed, as the whole quest is sent anyway, but the row needs its
        // amounts and ticks first.
        review(visit, *quest);
        quests.push_back(questRecord(visit.world, *quest));
    }
}

const Call<Visit> questCalls[] = {
    {"ApiProgressable.progressTo", "progressable_id:text, state:text=closed", "", takeReward},
    {"ApiProgressable.markAsRead", "progressable_id:text", "", markAsRead},
};

}  // namespace

// Ends a running quest from outside, whatever its tasks say. It doesn't tell the player: the next
// review() sets the ticks, and the change is told then.
bool fulfilQuest(World& world, Id player, std::string_view id) {
    Record* const quest = questOf(world, player, id);
    if (!quest || text(*quest, "state", "running") != "running") return false;
    (*quest)["state"] = "satisfied";
    return true;
}

// True as long as a quest of the guide is possible and not closed, whether or not it is open.
// giveIslandQuest() holds back until then.
bool isGuided(const Visit& visit) {
    return std::ranges::any_of(
        questRules(), [&](const QuestRule& rule) { return rule.line == QuestLine::Guide && isOffered(visit, rule); });
}

extern const Feature questFeature{.calls = questCalls, .initialData = questsData, .keepUp = watchQuests};

}  // namespace korvadia::practice
