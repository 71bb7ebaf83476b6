/*
 * Queues visits to the island quests and their challenges. The quests to be shown are written into
 * the world as JSON first, and when a visit runs, its function looks the quest up by type, moves
 * to a town on its island if there is one, and dispatches the navigation. A table pairs each
 * challenge with an open, a running and a satisfied quest, and a single world holds them all.
 * Quests that can't be found or shown as asked end the visit with a Miss.
 */
#include <algorithm>

#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/town/TownModel.h"
#include "playtest/Player.h"
#include "playtest/Visit.h"
#include "screens/islandquests/IslandQuestActionScreen.h"
#include "screens/islandquests/ProgressableManager.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

namespace {

// Returns the first quest of that type and throws instead of returning null, so callers may use
// the result without a check.
Ref<IslandQuest> questOf(PracticeGame& game, const std::string& type) {
    for (const auto& quest : game.get<IslandQuestsModel>().get_islandQuestsAsVector())
        if (quest->get_islandQuestType() == type) return quest;
    throw Miss("there is no quest " + type);
}

// If the player has a town on the quest's island, opens the quest from there.
void openIslandQuest(PracticeGame& game, const IslandQuest& quest, const Ref<NavigationVO>& way) {
    auto& towns = game.get<TownModel>();
    const auto isThere = [&](const auto& town) { return town->islandId == quest.get_islandId(); };
    const auto all = towns.get_sortedTownList();
    // An active town that is already on the island stays active; otherwise the first one there in
    // the sorted list is chosen. Without a town on the island the active town is kept, and the
    // quest is opened all the same.
    if (const auto town = std::ranges::find_if(all, isThere); town != all.end() && !isThere(towns.get_activeTown()))
        towns.set_activeTown(*town);
    way->deeplinkData = make<MapPointVo>(*quest.get_coordinates());
    game.get<NavigationSignal>().dispatch(way);
}

// Keeps just the type, because the quest itself can be found only once the game with its changes
// is running.
auto toIslandQuest(const std::string& type) {
    return [type](PracticeGame& game) {
        openIslandQuest(game, *questOf(game, type), make<NavigationVO>(ViewStates::ISLAND_QUEST_SCREEN));
    };
}

auto toEvilSide(const std::string& type) {
    return [type](PracticeGame& game) {
        // The quest has to be open and at rest before the screen is searched, or the manager would
        // not be there yet. The change is then announced from the manager itself and bubbles up,
        // with no tap involved.
        toIslandQuest(type)(game);
        Player player(game);
        player.rest();
        auto* const choice = player.look().find<ProgressableManager>();
        if (!choice) throw Miss("the quest " + type + " leaves no choice");
        choice->bubble(BaseProgressableChoice::CHOICE_CHANGED);
    };
}

// Opens the action screen directly and hands it the chosen side as "progressable". If the quest
// has no side of that name, the navigation goes out without the extra properties.
auto toChallenge(const std::string& type, const std::string& chosen) {
    return [=](PracticeGame& game) {
        const auto quest = questOf(game, type);
        const auto way = NavigationVO::getNavVo(ViewStates::ISLAND_QUEST_SCREEN, IslandQuestActionScreen::SCREEN_ID);
        for (const auto& side : quest->get_progressableList())
            if (side->side == chosen)
                way->deeplinkAdditionalProperties =
                    make<ScreenPropertiesVo>(IBaseScreenHolderItem::Properties{{"progressable", side}});
        openIslandQuest(game, *quest, way);
    };
}

// Each challenge in each state. The player gets a town on the islands of the running quests.
constexpr struct {
    // Chosen is the side taken in the running quest, and met the side taken in the satisfied one.
    // For collect_units that is evil in TheTournamentOfTheChariots but good in CampOfTheDesperate.
    const char *challenge, *open, *running, *chosen, *satisfied, *met;
} CHALLENGES[] = {
    {"attack_npc", "TheStrandedCaptain", "Crusade", "evil", "HolyHauntedForest", "evil"},
    {"bear_effect", "CelebrationsOfARuler", "TheLonePilgrim", "evil", "TheBrothel", "evil"},
    {"collect_units", "CaravanWithoutProtection", "TheTournamentOfTheChariots", "evil", "CampOfTheDesperate", "good"},
    {"provoke_attack", "ThreatFromOutside", "HeroOfThePopulace", "evil", "TheDesperateVillage", "evil"},
    {"spend_resources", "AllJustAnExploit", "TearOffThePast", "good", "ChildOfTheGods", "good"},
    {"wait_time", "RefugeesOrPrey", "TheEpidemicPlague", "good", "IntrigueOfMerchants", "evil"},
};

// Gives each quest an island of its own, counted from 1 in the order of the calls. With six rows
// the running quests get islands 1 to 6, the satisfied ones 7 to 12 and the open ones 13 to 18,
// and the player's new towns stand on 1 to 6.
std::string worldOfAllChallenges() {
    std::string quests, towns;
    int island = 0;
    const auto add = [&](const std::string& type, const std::string& chosen, const std::string& state) {
        // The chosen side gets the state and the other one is aborted. With no choice made both
        // are viable, and the state is not used. So "Crusade", "evil", "running" gives good as
        // aborted and evil as running.
        const auto stateOf = [&](const char* side) {
            return chosen == side ? state : chosen.empty() ? "viable" : "aborted";
        };
        quests += std::string(quests.empty() ? "" : ", ") + R"({"quest": ")" + type + R"(", "island_id": )" +
                  std::to_string(++island) + R"(, "good": ")" + stateOf("good") + R"(", "evil": ")" + stateOf("evil") +
                  R"(", "done_in": )" + (type == "TheLonePilgrim" ? "450" : "null") + "}";
    };
    for (const auto& row : CHALLENGES) {
        add(row.running, row.chosen, "running");
        // Must come right after the add for the running quest, because it reads the island number
        // that the call has just counted up to.
        towns +=
            std::string(towns.empty() ? "" : ", ") + R"({"island_id": )" + std::to_string(island) +
            R"(, "place": 6, "buildings": {"main": 9, "farm": 30, "storage": 15}, "units": {"sword": 90, "slinger": 60}})";
    }
    for (const auto& row : CHALLENGES) add(row.satisfied, row.met, "satisfied");
    for (const auto& row : CHALLENGES) add(row.open, "", "");
    return R"({"towns": [)" + towns + R"(], "records": {"island_quests": [)" + quests + "]}}";
}

}  // namespace

void visitIslandQuests(Visits& visits) {
    const auto crusade = [&](const std::string& look, std::function<void(PracticeGame&)> go, const char* then = "") {
        visits.push_back({.name = "IslandQuestScreen" + look, .world = "empire", .go = std::move(go), .then = then});
    };
    visits.push_back({.name = "IslandQuestScreenHolder", .world = "empire", .go = toIslandQuest("Crusade")});
    crusade("", toIslandQuest("Crusade"));
    crusade(".evil", toEvilSide("Crusade"));
    crusade(".exchange", toIslandQuest("Crusade"), "tap #rotate\n rest");
    // Brings its own quest and a defense_penalty on town 0, so it doesn't depend on the world of
    // all challenges.
    visits.push_back({.name = "IslandQuestScreen.cursed",
                      .world = "empire",
                      .changes = R"({"records": {"island_quests": [{"quest": "CelebrationsOfARuler"}],
                                     "casted_powers": [{"power_id": "defense_penalty", "town": 0, "end_in": 900}]}})",
                      .go = toIslandQuest("CelebrationsOfARuler")});

    const auto all = worldOfAllChallenges();
    const auto look = [&](const std::string& name, const char* type) {
        visits.push_back({.name = name, .world = "empire", .changes = all, .go = toIslandQuest(type)});
    };
    // The row is auto because its struct has no name. It shows the running quest from the side
    // chosen there.
    const auto action = [&](const std::string& look, const auto& row) {
        visits.push_back({.name = "IslandQuestActionScreen" + look,
                          .world = "empire",
                          .changes = all,
                          .go = toChallenge(row.running, row.chosen)});
    };
    action("", CHALLENGES[0]);
    for (const auto& row : CHALLENGES) {
        const std::string challenge = row.challenge;
        look("IslandQuestScreen." + challenge, row.open);
        look("IslandQuestScreen." + challenge + "-running", row.running);
        look("IslandQuestScreen." + challenge + "-satisfied", row.satisfied);
        // The first row already has its visit under the plain name. It is known by its address, so
        // the loop has to go over references; a copy would never match.
        if (&row != CHALLENGES) action("." + challenge, row);
    }
}

}  // namespace korvadia
