#include <algorithm>

#include "models/map/TargetElementVO.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/town/TownModel.h"
#include "playtest/Visit.h"

namespace korvadia {

namespace {

// From his town on its island, where he has one.
auto toIslandQuest(const std::string& type) {
    return [type](PracticeGame& game) {
        for (const auto& quest : game.get<IslandQuestsModel>().get_islandQuestsAsVector()) {
            if (quest->get_islandQuestType() != type) continue;
            auto& towns = game.get<TownModel>();
            const auto isThere = [&](const auto& town) { return town->islandId == quest->get_islandId(); };
            const auto all = towns.get_sortedTownList();
            if (const auto town = std::ranges::find_if(all, isThere);
                town != all.end() && !isThere(towns.get_activeTown()))
                towns.set_activeTown(*town);
            return game.get<NavigationSignal>().to(ViewStates::ISLAND_QUEST_SCREEN,
                                                   make<MapPointVo>(*quest->get_coordinates()));
        }
        throw Miss("there is no quest " + type);
    };
}

// Each challenge once in each state. He has a town beside those under way.
constexpr struct {
    const char *challenge, *open, *running, *chosen, *satisfied, *met;
} CHALLENGES[] = {
    {"attack_npc", "TheStrandedCaptain", "Crusade", "evil", "HolyHauntedForest", "evil"},
    {"bear_effect", "CelebrationsOfARuler", "TheLonePilgrim", "evil", "TheBrothel", "evil"},
    {"collect_units", "CaravanWithoutProtection", "TheTournamentOfTheChariots", "good", "CampOfTheDesperate", "good"},
    {"provoke_attack", "ThreatFromOutside", "HeroOfThePopulace", "evil", "TheDesperateVillage", "evil"},
    {"spend_resources", "AllJustAnExploit", "TearOffThePast", "good", "ChildOfTheGods", "good"},
    {"wait_time", "RefugeesOrPrey", "TheEpidemicPlague", "good", "IntrigueOfMerchants", "evil"},
};

std::string worldOfAllChallenges() {
    std::string quests, towns;
    int island = 0;
    const auto add = [&](const std::string& type, const std::string& chosen, const std::string& state) {
        const auto stateOf = [&](const char* side) {
            return chosen == side ? state : chosen.empty() ? "viable" : "aborted";
        };
        quests += std::string(quests.empty() ? "" : ", ") + R"({"quest": ")" + type + R"(", "island_id": )" +
                  std::to_string(++island) + R"(, "good": ")" + stateOf("good") + R"(", "evil": ")" + stateOf("evil") +
                  R"(", "done_in": )" + (type == "TheLonePilgrim" ? "450" : "null") + "}";
    };
    for (const auto& row : CHALLENGES) {
        add(row.running, row.chosen, "running");
        towns +=
            std::string(towns.empty() ? "" : ", ") + R"({"island_id": )" + std::to_string(island) +
            R"(, "place": 6, "buildings": {"main": 9, "farm": 20, "storage": 15}, "units": {"sword": 90, "slinger": 60}})";
    }
    for (const auto& row : CHALLENGES) add(row.satisfied, row.met, "satisfied");
    for (const auto& row : CHALLENGES) add(row.open, "", "");
    return R"({"towns": [)" + towns + R"(], "records": {"island_quests": [)" + quests + "]}}";
}

}  // namespace

void visitIslandQuests(Visits& visits) {
    const auto crusade = [&](const std::string& look, const std::string& then = {}) {
        visits.push_back(
            {.name = "IslandQuestScreen" + look, .world = "empire", .go = toIslandQuest("Crusade"), .then = then});
    };
    crusade("");
    crusade(".evil", "wheel 320,600 -30\n rest\n tap #otherSide\n rest");
    crusade(".exchange", "tap #rotate\n rest");
    visits.push_back({.name = "IslandQuestScreen.cursed",
                      .world = "empire",
                      .changes = R"({"records": {"island_quests": [{"quest": "CelebrationsOfARuler"}],
                                     "casted_powers": [{"power_id": "defense_penalty", "town": 0, "end_in": 900}]}})",
                      .go = toIslandQuest("CelebrationsOfARuler")});

    const auto all = worldOfAllChallenges();
    const auto look = [&](const std::string& name, const char* type) {
        visits.push_back({.name = name, .world = "empire", .changes = all, .go = toIslandQuest(type)});
    };
    const auto action = [&](const std::string& look, const std::string& challenge) {
        visits.push_back({.name = "IslandQuestActionScreen" + look,
                          .world = "empire",
                          .changes = all,
                          .way = "open IslandQuestScreen." + challenge +
                                 "-running\n wheel 320,600 -30\n rest\n tap #decide\n rest"});
    };
    action("", CHALLENGES[0].challenge);
    for (const auto& row : CHALLENGES) {
        const std::string challenge = row.challenge;
        look("IslandQuestScreen." + challenge, row.open);
        look("IslandQuestScreen." + challenge + "-running", row.running);
        look("IslandQuestScreen." + challenge + "-satisfied", row.satisfied);
        if (&row != CHALLENGES) action("." + challenge, challenge);
    }
}

}  // namespace korvadia
