/*
 * Finds the tip for a quest by comparing the beginning of its key with a table of kinds. The first
 * row that fits supplies the text and, where the text has a place for it, the id of a building.
 * That id is turned into the building's name before the text is formatted. The order of the rows
 * is therefore part of the logic, and a quest without a fitting row simply has no tip.
 */
#include "models/quests/QuestTips.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/buildings/DataBuildings.h"

namespace korvadia {

namespace {

// `%1s` is the place for the building's name. Tips with this placeholder need a row that names a
// building.
constexpr auto UPGRADE = _id("Tap on this building in your town and upgrade it: %1s");
constexpr auto IN_BUILDING = _id("Enter this building in your town: %1s");
constexpr auto VILLAGES = _id("On the map, tap on a farming village of your island.");
constexpr auto ATTACK = _id("On the map, tap on another town and choose the attack.");
constexpr auto BANDITS = _id("On the map, tap on the bandits camp of your island.");
constexpr auto ADVISORS = _id("You find your advisors in the main menu. Leaf through them.");
constexpr auto HEROES = _id("Tap on the helmet at the top left to see your heroes.");
constexpr auto ISLAND_QUESTS = _id("Island quests are marked on the map, and stand at the end of the quest list.");
constexpr auto DEVICES = _id("Log in with both the app and a browser, by the same name and password.");

// The first row counts whose `begins` is the beginning of the quest's key.
constexpr struct Kind {
    // Where one beginning contains another, the longer one must stand higher. "RecruitShip" leads
    // to the docks only because it precedes "Recruit", which leads to the barracks;
    // "BuildFarmingVillage" must precede "BuildFarm" in the same way, and "WinAttack" must precede
    // "Win".
    std::string_view begins;
    // An empty text means that the kind is known but deliberately gets no tip, as with "Welcome".
    std::string_view tip;
    // The building's id, not the name that the player reads. Rows whose text has no placeholder
    // leave it out.
    std::string_view building = {};
} kinds[] = {
    {"Welcome", ""},
    {"BuildFarmingVillage", VILLAGES},
    {"BuildResources", _id("In your town, upgrade timber camp, quarry and silver mine.")},
    {"BuildSpecialBuilding", _id("In your town, tap on one of the two places for special buildings.")},
    {"BuildLumber", UPGRADE, "lumber"},
    {"StartTutorial", UPGRADE, "lumber"},
    {"BuildStoner", UPGRADE, "stoner"},
    {"BuildIroner", UPGRADE, "ironer"},
    {"BuildFarm", UPGRADE, "farm"},
    {"BuildStorage", UPGRADE, "storage"},
    {"BuildMarket", UPGRADE, "market"},
    {"BuildMain", UPGRADE, "main"},
    {"BuildTemple", UPGRADE, "temple"},
    {"BuildBarracks", UPGRADE, "barracks"},
    {"BuildAcademy", UPGRADE, "academy"},
    {"BuildDocks", UPGRADE, "docks"},
    {"BuildHide", UPGRADE, "hide"},
    {"BuildCave", UPGRADE, "hide"},
    {"BuildWall", UPGRADE, "wall"},
    {"ImproveBuildTime", UPGRADE, "main"},
    {"RenameTown", _id("On the map, tap on your town and choose \"Info\". There you can rename it.")},
    {"RecruitShip", IN_BUILDING, "docks"},
    {"RecruitBireme", IN_BUILDING, "docks"},
    {"RecruitSmallTransporter", IN_BUILDING, "docks"},
    {"RecruitAttackShip", IN_BUILDING, "docks"},
    {"ColonizeShip", IN_BUILDING, "docks"},
    {"EarlierColonizeShip", IN_BUILDING, "academy"},
    {"Recruit", IN_BUILDING, "barracks"},
    {"Research", IN_BUILDING, "academy"},
    {"ChooseGod", IN_BUILDING, "temple"},
    {"StoreIron", IN_BUILDING, "hide"},
    {"TradePlayer", IN_BUILDING, "market"},
    {"Celebrate", _id("In your town, tap on the agora and choose the culture.")},
    {"CastPower", _id("Tap on the god at the top right to cast a spell.")},
    {"TradeSalesman", _id("When the Phoenician merchant is in your town, tap on his ship.")},
    {"ClaimLoad", VILLAGES},
    {"ConquerFarm", VILLAGES},
    {"TradeFarm", VILLAGES},
    {"DemandResources", VILLAGES},
    {"UpgradeFarmingVillage", VILLAGES},
    {"FirstAttackSpot", BANDITS},
    {"WinAttack", ATTACK},
    {"LootResources", ATTACK},
    {"ConquerTown", ATTACK},
    {"Win", BANDITS},
    {"SpyTown", _id("On the map, tap on another town and send a spy there.")},
    {"FoundTown", _id("On the map, tap on a free place and send a colony ship there.")},
    {"Premium", ADVISORS},
    {"AssignHero", HEROES},
    {"TrainHero", HEROES},
    {"FinishIslandQuest", ISLAND_QUESTS},
    {"JoinAlliance", _id("You find the alliances in the main menu.")},
    {"ConfirmEmail", _id("Open the link in the email that we have sent you.")},
    {"SetPlayername", _id("Other players see this name on the map and in the rankings.")},
    {"RegisterAsGuest", _id("With email and password you can play on any device.")},
    {"App2Browser", DEVICES},
    {"Browser2App", DEVICES},
};

}  // namespace

// A key such as "RecruitShipTwo" passes over all rows up to "RecruitShip", takes IN_BUILDING with
// "docks", and yields the sentence with the name of that building.
std::string tipForQuest(std::string_view questKey) {
    const auto kind = std::ranges::find_if(kinds, [&](auto& kind) { return questKey.starts_with(kind.begins); });
    // The test for the end must come first, since there is no row to read a tip from if nothing
    // fits.
    if (kind == std::end(kinds) || kind->tip.empty()) return {};
    // If no building is found for the id, the id itself is put into the text, so the tip still
    // appears.
    const auto building = DataBuildings::getById(kind->building);
    return _gettext(kind->tip, building ? building->name : std::string(kind->building));
}

}  // namespace korvadia
