/*
 * Registers the visits to villages, to the bandits' camp and to the farm assistant.
 * `visitVillages` calls one helper for each of these groups and then adds the villages of the
 * world "classic" itself. Where an id is known it is written down, and otherwise a village is
 * found by its state or the active town is read while the visit runs. Several scripts open earlier
 * visits by name, so those names are part of the rules here.
 */
#include "models/map/TargetElementVO.h"
#include "models/town/TownModel.h"
#include "models/villages/AttackSpotSwitchStateCommand.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "models/villages/FarmAssistantData.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "playtest/Visit.h"

namespace korvadia {

namespace {

// Opens the first village for which `wanted` is true.
template <class Wanted>
auto toVillage(Wanted wanted) {
    // The condition is copied into the function, which is called long after `toVillage` has
    // returned.
    return [wanted](PracticeGame& game) {
        const auto& all = game.get<FarmtownRelationsModel>().get_farmTownRelations();
        // The copy into a map sorts the villages by id, so the first match is the one with the
        // lowest id, whatever the order in the model.
        const std::map<int, Ref<FarmtownRelation>> villages(all.begin(), all.end());
        for (const auto& [id, relation] : villages)
            if (wanted(*relation))
                return game.get<NavigationSignal>().dispatch(BattlepointVillageNavigationTarget::chain(id));
        // Reached only if no village fits, as a match returns from within the loop.
        throw Miss("there is no such village");
    };
}

// The conditions describe a state and not an id, so the visits still find a village if the ids in
// "empire" change. If no village is in that state, the visit ends in a Miss.
void addBattlepointVillages(Visits& visits) {
    const auto isLocked = [](const FarmtownRelation& village) { return !village.get_isUnlocked(); };
    const auto isReady = [](const FarmtownRelation& village) { return village.isReadyToClaim; };
    // the first village of this level is still resting when the game begins
    const auto isResting = [](const FarmtownRelation& village) { return village.expansionStage == 2; };
    // A finishing time of zero or less counts as no upgrade under way.
    const auto isGrowing = [](const FarmtownRelation& village) { return village.upgradeFinishedAtInSec > 0; };
    const auto isGrown = [](const FarmtownRelation& village) { return village.expansionStage == 3; };

    // `wanted` is `auto` because each condition is a lambda with a type of its own.
    const auto village = [&](const std::string& name, auto wanted) {
        visits.push_back({.name = "BattlepointTabScreen" + name, .world = "empire", .go = toVillage(wanted)});
    };
    village("", isReady);
    village(".resting", isResting);
    village(".locked", isLocked);
    village(".growing", isGrowing);
    village(".grown", isGrown);

    // `look` is the ending of the new name and `village` that of the visit to start from. With
    // ".growing" for both, the script opens "BattlepointTabScreen.growing" and taps
    // "#BattlepointVillageUpgradeScreen". Without `village` it starts from the village that is
    // ready.
    const auto tab = [&](const std::string& screen, const std::string& look = {}, const std::string& village = {}) {
        visits.push_back({.name = screen + look,
                          .world = "empire",
                          .way = "open BattlepointTabScreen" + village + "\n tap #" + screen + "\n rest"});
    };
    // Opens the ready village and taps no tab, unlike the screens below.
    visits.push_back({.name = "BattlepointVillageResourcesScreen", .world = "empire", .go = toVillage(isReady)});
    // The name stays without an ending although the village is the resting one.
    tab("BattlepointVillageUpgradeScreen", "", ".resting");
    tab("BattlepointVillageUpgradeScreen", ".growing", ".growing");
    tab("BattlepointVillageUpgradeScreen", ".grown", ".grown");
    tab("BattlepointVillageUnitsScreen");
    tab("BattlepointVillageTradeScreen");
}

// The camp has no id to open. Its state is written into the world and the signal of its icon is
// sent, so the record alone decides which of its screens fits.
void addCamp(Visits& visits) {
    // `record` must be a complete JSON object, as it becomes the value of "camp". The empty first
    // entry of the towns sets nothing for town 0, and the second puts town 1 on island 2 at place
    // 5.
    const auto camp = [&](const std::string& name, const std::string& record, const std::string& then = "") {
        const auto tapIcon = [](PracticeGame& game) { game.get<AttackSpotIconSignal>().dispatch(); };
        visits.push_back({.name = name,
                          .world = "empire",
                          .changes = R"({"towns": [{}, {"island_id": 2, "place": 5}], "camp": )" + record + "}",
                          .go = tapIcon,
                          .then = then});
    };
    camp("BanditsCampAttackableScreen", R"({"level": 4})");
    // The same camp as before, but the script changes to town 1 afterwards.
    camp("BanditsCampAttackableScreen.afar", R"({"level": 4})", "town 1\n rest");
    camp("BanditsCampAttackableScreen.counter", R"({"level": 4})", "tap #info.archer\n rest");
    // The cooldown still has 2000 seconds to run.
    camp("BanditsCampOnCooldownScreen", R"({"level": 2, "cooldown_in": 2000})");
    camp("BanditsCampRewardAvailableScreen", R"({"reward": {"power_id": "happiness"}})");
}

// The captain's overview belongs to two windows.
void addFarmAssistant(Visits& visits) {
    const std::string cities = "FarmAssistantCitiesScreen";
    // The three looks differ in their world and in the steps afterwards, while the navigation
    // stays the same.
    const auto overview = [&](const std::string& look, const std::string& world, const std::string& then = "") {
        const auto go = [](PracticeGame& game) {
            game.get<NavigationSignal>().dispatch(
                NavigationVO::getNavVo(ViewStates::PREMIUM_OVERVIEWS, FarmAssistantIslandData::CITIES_SCREEN));
        };
        visits.push_back({.name = cities + look, .world = world, .go = go, .then = then});
    };
    overview("", "classic");
    overview(".noCaptain", "empire");
    // Selects all the rows after opening. The visit "FarmAssistantMultiLootScreen" below builds on
    // this one.
    overview(".several", "grown", "tap #selectAll\n rest");

    // Opens a tab of the assistant for whichever town is active during the visit. `tab` may be
    // empty, and then the navigation names no tab.
    const auto ofActiveTown = [&](const std::string& name, const std::string& world, const std::string& tab,
                                  const std::string& changes = "") {
        const auto go = [=](PracticeGame& game) {
            const auto town = game.get<TownModel>().get_activeTown();
            // The town is read from below on, so a player without one has to be caught here.
            if (!town) throw Miss("he rules no town");
            const auto navigation = NavigationVO::getNavVo(ViewStates::PREMIUM_FARMASSISTANT_FARMVILLAGES, tab);
            // The screen gets the town's id, name and resources in an object of its own, filled
            // before the dispatch.
            const auto city = make<FarmAssistantCityInfoVo>();
            city->townId = town->id;
            city->name = town->name;
            city->resources = town->resources;
            navigation->deeplinkData = city;
            game.get<NavigationSignal>().dispatch(navigation);
        };
        visits.push_back({.name = name, .world = world, .changes = changes, .go = go});
    };
    ofActiveTown("FarmAssistantVillagesHolder", "classic", "");
    // The name of the tab is also the name of the visit.
    for (const std::string tab : {"FarmAssistantVillagesDemandScreen", "FarmAssistantVillagesLootScreen"})
        ofActiveTown(tab, "classic", tab);
    // Gives the first town the research "booty" and 6700 wood, and names no tab.
    ofActiveTown("FarmAssistantVillagesDemandScreen.booty", "classic", "",
                 R"({"towns": [{"researches": {"booty": true}, "resources": {"wood": 6700}}]})");
    ofActiveTown("FarmAssistantBattlepointVillagesScreen", "grown", "FarmAssistantBattlepointVillagesScreen");
    // Opens the visit ".several" by name, so the rows are already selected when the bar is tapped.
    visits.push_back({.name = "FarmAssistantMultiLootScreen",
                      .world = "grown",
                      .way = "open FarmAssistantCitiesScreen.several\n tap #editBar.0\n rest"});
}

}  // namespace

// The helpers add to the same list, in this order.
void visitVillages(Visits& visits) {
    addBattlepointVillages(visits);
    addCamp(visits);
    addFarmAssistant(visits);

    // The ids of the villages on the island of the world "classic".
    enum { OWN = 10, RESTING, REVOLTING, STRANGE, COMPLETE, THIRD_LEVEL };
    // `holder` and `tab` are kept as views, so their text must last until the visit runs, as
    // constants and literals do.
    const auto look = [&](std::string name, std::string_view holder, std::string_view tab, int id) {
        const auto go = [=](PracticeGame& game) {
            const auto navigation = NavigationVO::getNavVo(holder, tab);
            // The second number is the island, found from the id because an island's villages
            // begin at ten times its id: 15 / 10 gives 1, as whole numbers drop the rest.
            navigation->deeplinkData = make<TargetElementVO>(id, id / 10);
            game.get<NavigationSignal>().dispatch(navigation);
        };
        visits.push_back({.name = std::move(name), .world = "classic", .go = go});
    };
    look("FarmTownsHolder", ViewStates::FARMTOWN, "", OWN);
    look("FarmTownExpansionScreen", ViewStates::FARMTOWN, "expansion", THIRD_LEVEL);
    look("FarmTownExpansionScreen.complete", ViewStates::FARMTOWN, "expansion", COMPLETE);
    look("LootResourcesScreen", ViewStates::FARMTOWN, "lootResources", OWN);
    look("LootResourcesScreen.resting", ViewStates::FARMTOWN, "lootResources", RESTING);
    look("DemandUnitsScreen", ViewStates::FARMTOWN, "demandUnits", THIRD_LEVEL);
    look("DemandUnitsScreen.small", ViewStates::FARMTOWN, "demandUnits", OWN);
    look("DemandResourcesScreen", ViewStates::FARMTOWN, "demandResources", OWN);
    // Village 20 belongs to island 2 (20 / 10), while the named ids from 10 to 15 belong to island
    // 1.
    look("DemandResourcesScreen.afar", ViewStates::FARMTOWN, "demandResources", 20);
    look("TradeScreen", ViewStates::FARMTOWN, "trade", OWN);
    look("ConquerFarmtownHolder", ViewStates::CONQUER_FARMTOWN, "", STRANGE);
    look("ConquerFarmtownInfoScreen", ViewStates::CONQUER_FARMTOWN, "conquer_info", STRANGE);
    look("ConquerFarmtownScreen", ViewStates::CONQUER_FARMTOWN, "conquer_attack", STRANGE);
    // The same tab as in the visit before, for the village in revolt.
    look("ConquerFarmtownScreen.revolt", ViewStates::CONQUER_FARMTOWN, "conquer_attack", REVOLTING);
}

}  // namespace korvadia
