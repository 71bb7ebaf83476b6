/*
 * Fills the client's models and static game data from one told world, then checks that leaving it
 * empties them and that entering an empty world brings nothing back. One reader collects twelve
 * values, so the three expectations can be compared place by place.
 */
#include "models/academy/DataResearches.h"
#include "models/academy/ResearchesModel.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/agora/Celebrations.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/gods/GodsModel.h"
#include "models/units/DataUnits.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

// The data of the last world must be gone, even if the next world says nothing about them.
TEST_F(ToldWorld, RecordsOfOneWorldNeverShowInTheNext) {
    enter(R"({"feature_flags":{},"towns":{"1":{"id":1}},"town_buildings":[{"id":1,"main":9}],
        "building_orders":[{"id":1,"town_id":1,"building_type":"main","to_be_completed_at":1}],
        "town_researches":[{"id":1,"berth":true}],"research_orders":[{"id":1,"town_id":1}],
        "celebrations":[{"id":1,"town_id":1}],"data_buildings":{"main":{"max_level":25}},
        "researches_map":["berth"],"ground_units_map":["sword"],
        "player_gods":{"max_favor":500,"production_overview":{"zeus":{"current":9}}}})");
    // These two records arrive as single changes after the entry, so data stored that way has to
    // go as well.
    change("BuildingBuildData", R"({"id":1})");
    change("CommandsMenuBubble", R"({"synced":true,"incoming_attacks_total":2})");
    // Every model is asked anew on each call, so no reference outlives leave(). The entries for
    // main and zeus are dereferenced unchecked: both lookups must return an object even when no
    // world is loaded.
    const auto seen = [&] {
        return std::vector<int>{
            static_cast<int>(get<TownModel>().get_townList().size()),
            get<BuildingsModel>().getBuildingLevelFor(1, "main"),
            get<BuildingOrderModel>().getNumberOfRunningOrdersForTown(1),
            get<ResearchesModel>().isResearchedInTown("berth", 1),
            get<ResearchOrderModel>().getNumberOfRunningResearchesForTown(1),
            static_cast<int>(get<CelebrationsModel>().getCelebrationsForTown(1).size()),
            get<BuildingBuildDataModel>().getBuildingBuildDataForTown(1) != nullptr,
            get<CommandsMenuBubbleModel>().get_incomingAttacks(),
            DataBuildings::getById("main")->maxLevel,
            static_cast<int>(DataResearches::getAll().size()),
            DataUnits::getUnitByID("sword") != nullptr,
            get<GodsModel>().getGod("zeus")->maxFavor,
        };
    };
    EXPECT_THAT(seen(), testing::ElementsAre(1, 9, 1, 1, 1, 1, 1, 2, 25, 1, 1, 500));
    leave();
    // Sizes, flags and pointer checks all become integers, so 0 stands for an empty list, false or
    // no object.
    EXPECT_THAT(seen(), testing::Each(0));
    // This world names none of the data, so any other value than 0 could only be left over from
    // the first.
    enter("{}");
    EXPECT_THAT(seen(), testing::Each(0));
}

}  // namespace
}  // namespace korvadia
