/*
 * Plays the first minutes of a "quick" world and then looks at the neighbours. The player's side
 * goes through scripts and APIService, while levels and garrisons are read from the practice
 * world.
 */
#include "../units/UnitsFixture.h"
#include "practice/Settlers.h"
#include "practice/Town.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

namespace {

class QuickWorld : public InABuilding {};

TEST_F(QuickWorld, ANewcomerHasSoldiersSoonAndWeakNeighbours) {
    enter("quick");
    play("follow\n follow\n follow");
    leaveGuide();
    EXPECT_GT(gold(), 0);
    const int town = get<TownModel>().get_activeTownId();
    // The level is checked in the practice world after 30 have passed, so an order that was
    // refused or is still unfinished fails here, before the next building is ordered.
    const auto build = [&](const char* building, int level) {
        get<APIService>().doApiCall(
            ApiRequest("ApiBuildingOrder", "buildUp").with("building_id", building).with("build_for_gold", false));
        pass(30);
        inWorld(
            [&](practice::World& world) { EXPECT_EQ(practice::levelOf(*world.find("towns", town), building), level); });
    };
    build("main", 2);
    build("barracks", 1);
    play("open BarracksUnitsScreen\n tap #sword\n rest\n tap \"Train\"\n wait 60");
    EXPECT_GT(atHome("sword"), 0);

    inWorld([&](practice::World& world) {
        const auto neighbours = world.townsOn(practice::whole(*world.find("towns", town), "island_id"));
        // The town itself may be in this list. With more than 3 entries, at least three others are
        // left to compare.
        EXPECT_GT(neighbours.size(), 3u);
        for (const practice::Id id : neighbours)
            if (id != town) {
                EXPECT_LT(practice::number(garrison(world, furnish(world, *world.find("towns", id))), "sword"), 6);
            }
    });
    open("BuildingFarmScreen");
    see(" minutes, your residents");  // the text must name minutes, not "0 hours"
}

}  // namespace

}  // namespace korvadia
