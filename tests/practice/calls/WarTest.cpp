/*
 * Sends the calls for troops, spies, commands, sieges and founding. Each test begins by writing
 * garrisons, movements or a takeover straight into the world, because the calls that follow refer
 * to them by fixed ids. Calls that only read come before those that cancel or send away what was
 * read.
 */
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/calls/EveryCall.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfTroopsAndSpies) {
    change([&](World& world, Record&) {
        garrison(world, *world.find("towns", town))["sword"] = 1;
        (*world.find("towns", town))["hidden_iron"] = 1000;
        // A support of five swords under the fixed id 7. sendBackPart names two of them, so some
        // remain for sendBack, which names the whole support.
        world.add("units", {{"id", 7}, {"home_town_id", town}, {"current_town_id", 1}, {"sword", 5}});
    });
    ask("ApiTownInfo.getEspionage", {{"target_id", neighbour}});
    ask("ApiTownInfo.spy", {{"target_id", neighbour}, {"espionage_iron", 1}});
    ask("ApiTownInfo.getDetailedAttackInfoWithResearches", {{"target_id", neighbour}});
    ask("ApiTownInfo.sendUnits",
        {{"params", Record{{"sword", 1}}}, {"sending_type", "support"}, {"target_id", neighbour}});
    ask("ApiBuildingPlace.getData");
    ask("ApiBuildingPlace.getUnitsBeyond");
    ask("ApiUnits.sendBackPart", {{"units_id", 7}, {"params", Record{{"sword", 2}, {"archer", 0}}}});
    ask("ApiBuildingPlace.sendBack", {{"support_id", 7}});
}

TEST_F(EveryCall, OfCommandsAndSieges) {
    change([&](World& world, Record& player) {
        hireAdvisor(world, player, "curator", world.now() + day);
        (*world.find("towns", town))["god"] = "athena";
        player["favor"] = {{"athena", 500}};
        // One record serves three times: with its end as takeover 8, then without it as attack 5
        // and spy 6. The end is erased before startMovement sees the record, and id and type are
        // overwritten each time.
        Record way{{"origin_town_id", town}, {"target_town_id", neighbour}, {"finished_at", world.now() + day}};
        way["id"] = 8;
        world.add("takeovers", way);
        way.erase("finished_at");
        way["id"] = 5, way["type"] = "attack";
        startMovement(world, way);
        way["id"] = 6, way["type"] = "spy";
        startMovement(world, way);
    });
    ask("ApiConquest.getData", {{"town_id", neighbour}});
    // The public id exists only in this answer, so it is kept for the lookup below, which has to
    // come before unpublish.
    const std::string publicId = ask("ApiConquest.publish", {{"command_id", 8}})["public_id"].text();
    ask("ApiConquest.getSharedConquests", {{"offset", 0}});
    ask("ApiConquest.getSharedConquestByPublicId", {{"public_id", publicId}});
    ask("ApiConquest.unpublish", {{"command_id", 8}});
    ask("ApiOverviews.getCommandOverview");
    ask("ApiCommands.getConquestInfo", {{"command_id", "8"}});
    ask("ApiCommands.getConquestMovements", {{"besieged_town_id", neighbour}});
    ask("ApiCommands.getCommandAsArray", {{"command_id", "5"}});
    ask("ApiCommands.god", {{"command_id", "5"}});
    ask("ApiCommands.cast", {{"id", "5"}, {"power_id", "strength_of_heroes"}});
    ask("ApiCommands.cancelCommand", {{"id", "5"}});
    ask("ApiCommands.cancelEspionage", {{"id", "6"}});
}

TEST_F(EveryCall, OfFounding) {
    change([&](World& world, Record& player) {
        player["culture_points"] = 30;
        garrison(world, *world.find("towns", town))["colonize_ship"] = 1;
    });
    Record place{{"island_id", 9}, {"target_number_on_island", 7}};
    ask("ApiUninhabitedPlaceInfo.getColonizationDataByIslandId", place);
    // The same place is used again, now with the ship that the setup put into the garrison.
    place["params"] = Record{{"colonize_ship", 1}};
    ask("ApiUninhabitedPlaceInfo.sendColonizerByIslandId", place);
}

}  // namespace
}  // namespace korvadia::practice
