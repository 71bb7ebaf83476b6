/*
 * Sends the requests about alliances, in three tests: running one's own alliance, dealing with
 * others, and looking for one to join. Each test works as a chain, in which a request creates or
 * finds what a later one needs. Records that the player cannot create himself, such as another's
 * application or invitation, are written into the world beforehand.
 */
#include "practice/calls/EveryCall.h"
#include "practice/features/alliance/Alliances.h"

namespace korvadia::practice {
namespace {

constexpr Id kirke = 801;
// Adds a second player, who can then be invited by name, admitted, given a title and kicked.
void addKirke(World& world, Record&) { world.add("players", {{"id", kirke}, {"name", "Kirke"}}); }

TEST_F(EveryCall, OfThePlayersAlliance) {
    change(addKirke);
    const int own = ask("ApiAlliance.createAlliance", {{"name", "Delphi"}})["alliance_id"].integer();
    ask("ApiAlliance.getAllianceOverview", {{"params", json::array()}});
    for (const char* log : {"getEvents", "getConquests", "getPactEvents"})
        ask(std::string("ApiAlliance.") + log, {{"offset", 0}});
    ask("ApiAlliance.getProperties");
    ask("ApiAlliance.updateAllianceSettings", {{"name", "Dodona"},
                                               {"field", "profile"},
                                               {"value", "We listen to the oaks."},
                                               {"show_contact", true},
                                               {"show_founder_icon", true},
                                               {"show_pact_member", false},
                                               {"block_pact_invitations", false},
                                               {"show_members_online_status", true},
                                               {"minimum_points_alliance_finder", 50},
                                               {"recruitment_state", "open"}});
    ask("ApiAlliance.invitePlayer", {{"name", "kirke"}});
    ask("ApiAlliance.getAllianceInvitations");
    // The invitation's id is given by the server, so it is taken from the table. It must be
    // withdrawn before the applications, by which Kirke joins instead.
    ask("ApiAlliance.cancelPlayerInvitation", {{"id", firstOf("alliance_invitations")}});
    change([&](World& world, Record&) {
        // Application 8 belongs to player 801, who is Kirke, and 9 to player 802. So the one that
        // is accepted makes her a member for the requests below.
        for (const Id id : {8, 9})
            world.add("alliance_applications", {{"id", id}, {"alliance_id", own}, {"player_id", kirke + id - 8}});
    });
    ask("ApiAllianceApplication.reject", {{"application_id", 9}});
    ask("ApiAllianceApplication.accept", {{"application_id", 8}});
    ask("ApiAlliance.getMembers");
    ask("ApiPlayerArtifacts.expectedArtifactLevelRewards");
    // The maps of titles and rights have player ids as their keys, and keys in JSON are strings.
    const std::string her = std::to_string(kirke);
    ask("ApiAlliance.updateMembers", {{"titles", {{her, "Witch"}}}, {"rights", {{her, {{"diplomacy", 1}}}}}});
    ask("ApiAlliance.kickPlayer", {{"player_id", her}});
    ask("ApiAlliance.deleteAlliance");
}

TEST_F(EveryCall, OfPactsAndEnmities) {
    change([](World& world, Record& player) {
        // The player needs an alliance and its right to diplomacy before he can deal with pacts.
        // The invitation comes from alliance 3, so that he can accept it.
        changeAlliance(world, player, 1, {"diplomacy"});
        world.add("pact_invitations", {{"id", 8}, {"alliance_id", 3}, {"invitee_id", 1}});
    });
    ask("ApiAlliance.getAlliancePact");
    ask("ApiAlliance.joinPact", {{"invitation_id", 8}});
    ask("ApiAlliance.cancelPact", {{"pact_id", 1}});
    ask("ApiAlliance.pactInvite", {{"name", "Wine-Dark Sails"}});
    ask("ApiAlliance.cancelPactInvitation", {{"invitation_id", firstOf("pact_invitations")}});
    ask("ApiAlliance.markEnemy", {{"name", "Bronze Shields"}});
    // Planted with a fixed id, so that the request to end an enmity has one to name.
    change([](World& world, Record&) { world.add("enmities", {{"id", 9}, {"alliance_id", 1}, {"enemy_id", 4}}); });
    ask("ApiAlliance.endEnmity", {{"enmity_id", 9}});
}

TEST_F(EveryCall, OfWhoeverSeeksAnAlliance) {
    change([&](World& world, Record&) {
        // Each invitation has the id of its alliance: 2 is rejected and 3 accepted. The player
        // then leaves alliance 3, so that he is free to join 4.
        for (const Id alliance : {2, 3})
            world.add("alliance_invitations", {{"id", alliance}, {"alliance_id", alliance}, {"player_id", me}});
    });
    ask("ApiAllianceFinder.getAllianceProposals");
    ask("ApiAlliance.getProfileWithWonders", {{"alliance_id", 1}});
    ask("ApiAllianceFinder.sendApplication", {{"alliance_id", 1}, {"message", "I have ships."}});
    ask("ApiAlliance.getInvitations");
    ask("ApiAllianceApplication.withdraw", {{"application_id", firstOf("alliance_applications")}});
    ask("ApiAlliance.rejectPlayerInvitation", {{"id", 2}});
    ask("ApiAlliance.acceptPlayerInvitation", {{"id", 3}});
    ask("ApiAlliance.leaveAlliance");
    ask("ApiAlliance.joinAllianceAndReturnPacts", {{"alliance_id", 4}, {"is_joining_open_alliance", true}});
}

}  // namespace
}  // namespace korvadia::practice
