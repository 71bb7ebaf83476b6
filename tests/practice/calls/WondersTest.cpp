/*
 * Sends the calls for an alliance's wonder, from choosing an island to shortening a building
 * phase. The player is made leader of alliance 1 first, and the age of wonders is set to have
 * begun eight days ago.
 */
#include "practice/calls/EveryCall.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/map/Map.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfWonders) {
    Id island = 0;
    change([&](World& world, Record& player) {
        changeAlliance(world, player, 1, {"leader"});
        world.settings()["age_of_wonder_started_at"] = world.now() - 8 * day;
        Record& site = world.add("wonders", {{"alliance_id", 1}});
        // The record added above names only its alliance; the island found for it is carried out
        // of the lambda, because the calls below need its id.
        island = islandOfLandmark(world, site).id;
        Record& home = *world.find("towns", town);
        home["buildings"] = {{"market", 10}, {"storage", 20}};
        home["resources"] = {{"wood", 900}, {"stone", 0}, {"iron", 0}};
    });
    ask("ApiWonders.getData", {{"id", island}});
    ask("ApiWonders.getBuildableWonders", {{"alliance_id", 1}});
    ask("ApiWonders.buildWonderOnIsland", {{"wonder_type", "colossus_of_rhodes"}, {"island_id", island}});
    ask("ApiWonders.sendResources", {{"island_id", island}, {"wood", 500}, {"stone", 0}, {"iron", 0}});
    // The stock is written straight into the wonder's record, since the 500 wood sent above is far
    // below 80,000. The favor and the town's god are both set to zeus to match.
    change([](World& world, Record& player) {
        Record& wonder = world.table("wonders").begin()->second;
        for (const char* type : {"wood", "stone"}) wonder[type] = 80'000;
        wonder["iron"] = 40'000;
        part(player, "favor")["zeus"] = 400;
        world.find("towns", world.townsOf(whole(player, "id")).front())->insert_or_assign("god", "zeus");
    });
    ask("ApiWonders.startNextBuildingPhase", {{"island_id", island}});
    ask("ApiWonders.decreaseBuildTimeWithFavor", {{"island_id", island}});
    EXPECT_EQ(ask("ApiWonders.getWondersAndRunningResourcesForAlliance", {{"alliance_id", 1}}).size(), 1u);
}

}  // namespace
}  // namespace korvadia::practice
