/*
 * Tests alliances in the practice world: entering and leaving them, their rights, names, pacts and
 * enmities, and the settlers who answer on their own. The fixture loads a small world in which
 * five players are signed in, each through a Caller of their own. order() sends a call and gives
 * back the text of the refusal, so an empty string means success, and most checks compare this
 * text. The state behind the calls is read or changed directly through inWorld(). Later lines of a
 * test often rely on what the earlier ones have left behind.
 */
#include "practice/Practice.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/alliance/Emblem.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Nestor has founded Delphi, and Hektor leads it. Kirke and Medea are in no alliance. Each of them has a town.
class Alliances : public Practice {
protected:
    // These ids repeat the keys of the JSON below and have to change together with them.
    static constexpr Id nestorId = 801, hektorId = 802, kirkeId = 803, medeaId = 804;
    static constexpr Id delphi = 1, dodona = 2, delos = 3;

    Alliances() {
        // The points are chosen around the 200 that Delphi asks for: Medea has fewer, Kirke has
        // exactly as many. The three alliances stand for the three ways of recruiting: open, by
        // application and closed.
        servers.load(R"({"worlds": {"de1": {
            "players": {
                "801": {"name": "Nestor", "alliance_id": 1, "alliance_rights": ["founder", "invite"]},
                "802": {"name": "Hektor", "alliance_id": 1, "alliance_rights": ["leader"]},
                "803": {"name": "Kirke"}, "804": {"name": "Medea"},
                "805": {"name": "Atalanta", "alliance_id": 2, "alliance_rights": ["founder"]}
            },
            "towns": {
                "811": {"player_id": 801, "points": 900}, "812": {"player_id": 802, "points": 300},
                "813": {"player_id": 803, "points": 200}, "814": {"player_id": 804, "points": 100},
                "815": {"player_id": 805, "points": 700}
            },
            "alliances": {
                "1": {"name": "Delphi", "emblem": true, "recruitment_state": "open", "required_points": 200},
                "2": {"name": "Dodona", "recruitment_state": "application"},
                "3": {"name": "Delos", "recruitment_state": "closed"}
            }}}})");
        // The callers exist before the constructor's body runs, but they can enter only now that
        // the world is loaded.
        nestor.enterAs(nestorId);
        hektor.enterAs(hektorId);
        kirke.enterAs(kirkeId);
        medea.enterAs(medeaId);
        atalanta.enterAs(805);
    }
    // A refusal is a proper answer, but a complaint of the servers fails the test, whatever its
    // own checks say.
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // The text of the refusal; empty: the order was carried out.
    static std::string order(Caller& caller, const std::string& call, const Record& params = {}, int version = 1) {
        const Record answer = caller.ask("ApiAlliance" + call, params, {.version = version});
        // A refusal without a text would look like success here, so each refusal needs a message.
        return text(answer, "status") == "ok" ? "" : text(answer, "error_message");
    }
    static std::string invite(Caller& caller, const char* name) {
        // This call is made in version 2, while order() otherwise takes 1.
        return order(caller, ".invitePlayer", {{"name", name}}, 2);
    }
    // Titles and rights travel in one call, both under the member's id as a string. The list
    // becomes an object such as {"invite": 1}; rights left out of it are taken away, and without a
    // title an empty one is sent.
    static std::string grant(Caller& caller, Id member, const json::array& rights, const char* title = "") {
        Record granted;
        for (const json::value& right : rights) granted[right.as_string()] = 1;
        const std::string id = std::to_string(member);
        return order(caller, ".updateMembers", {{"titles", {{id, title}}}, {"rights", {{id, granted}}}});
    }
    // For calls whose answer matters: gives the result itself, where order() only tells whether it
    // was refused.
    static Record ask(Caller& caller, const std::string& call, const Record& params = {}, int version = 1) {
        return result(caller.ask("ApiAlliance" + call, params, {.version = version}));
    }
    // One column of a list of rows, in the order in which the server sent them.
    static std::vector<std::string> texts(const json::value& rows, const char* key) {
        std::vector<std::string> all;
        for (const json::value& row : rows.as_array()) all.push_back(text(row.as_object(), key));
        return all;
    }
    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }
    std::size_t rows(const char* table) {
        std::size_t count = 0;
        // Counts the whole table, whoever the rows belong to, so tests can see that nothing is
        // left over.
        inWorld([&](World& world) { count = world.table(table).size(); });
        return count;
    }

    Caller nestor{servers}, hektor{servers}, kirke{servers}, medea{servers}, atalanta{servers};
};

TEST_F(Alliances, AreEnteredByWhoMay) {
    const auto join = [&](Caller& caller, Id alliance) {
        return order(caller, ".joinAllianceAndReturnPacts",
                     {{"alliance_id", alliance}, {"is_joining_open_alliance", true}});
    };
    const auto apply = [&](Caller& caller, Id alliance) {
        return order(caller, "Finder.sendApplication", {{"alliance_id", alliance}, {"message", ""}});
    };
    // Medea has 100 points. The application is held to the same limit as joining directly.
    EXPECT_EQ(join(medea, delphi), "You need at least 200 points for this alliance.");
    EXPECT_EQ(apply(medea, delphi), "You need at least 200 points for this alliance.");
    EXPECT_EQ(join(medea, dodona), "You have to apply for this alliance.");
    EXPECT_EQ(apply(medea, delos), "Only invited players can enter this alliance.");
    EXPECT_EQ(join(medea, 77), "This alliance no longer exists.");

    EXPECT_EQ(apply(kirke, dodona), "");
    EXPECT_EQ(apply(kirke, dodona), "You have applied to this alliance already.");
    // The name is found in small letters too, and the next line shows that it was the same player.
    EXPECT_EQ(invite(atalanta, "kirke"), "");
    EXPECT_EQ(invite(atalanta, "Kirke"), "This player is invited already.");
    EXPECT_EQ(join(kirke, delphi), "");  // Kirke has exactly the points that the alliance wants
    // Kirke's application to Dodona and the invitation from there both end when she joins Delphi.
    EXPECT_EQ(rows("alliance_applications") + rows("alliance_invitations"), 0u);
    EXPECT_EQ(join(kirke, delphi), "You are already a member of an alliance.");
    EXPECT_EQ(order(kirke, ".createAlliance", {{"name", "Aiaia"}}), "You are already a member of an alliance.");

    // Kirke is a member by now but has no rights, while Hektor may invite as a leader.
    EXPECT_EQ(invite(kirke, "Medea"), "You may not recruit players for your alliance.");
    EXPECT_EQ(invite(hektor, "Nobody"), "There is no player of this name.");
    EXPECT_EQ(invite(hektor, "Medea"), "");  // an invitation doesn't need the points
    // Fills the alliance behind the server's back after the invitation was sent, so it is the
    // accepting that meets the limit.
    inWorld([](World& world) {
        while (membersOf(world, delphi).size() < memberLimit) world.add("players", {{"alliance_id", delphi}});
    });
    const Record own = ask(medea, ".getInvitations", {}, 2);
    // The id is given out by the server, so it is looked up in Medea's own list.
    const Id invitation = whole(own.at("invitations").at(0).as_object(), "id");
    // The refusal must not use up the invitation: once Kirke has made room, the same id is
    // accepted. After that it is gone.
    EXPECT_EQ(order(medea, ".acceptPlayerInvitation", {{"id", invitation}}), "This alliance is full.");
    EXPECT_EQ(order(kirke, ".leaveAlliance"), "");
    EXPECT_EQ(order(medea, ".acceptPlayerInvitation", {{"id", invitation}}), "");
    EXPECT_EQ(order(medea, ".acceptPlayerInvitation", {{"id", invitation}}), "This invitation no longer exists.");
}

TEST_F(Alliances, AreLedByTheirFoundersAndLeaders) {
    // Puts Kirke into the alliance without an order, so the log checked further down has no entry
    // for her joining.
    inWorld([](World& world) { changeAlliance(world, *world.find("players", kirkeId), delphi); });
    EXPECT_EQ(grant(kirke, kirkeId, {"invite"}), "Only founders and leaders may do this.");
    EXPECT_EQ(grant(hektor, kirkeId, {"leader"}), "Only founders may make or unmake founders and leaders.");
    EXPECT_EQ(grant(hektor, kirkeId, {"mass_mail"}, "Witch"), "");
    // The new right has to reach Kirke with her next news, not just the table.
    EXPECT_EQ(flag(record(kirke.ask("ApiNotifications.mobileDummyFetch"), "Player")["alliance_rights"].as_object(),
                   "mass_mail"),
              true);
    // An empty list would take away the rights of the only founder.
    EXPECT_EQ(grant(nestor, nestorId, {}), "Your alliance needs a founder. Make somebody else one first.");
    EXPECT_EQ(grant(nestor, medeaId, {}), "This player is no longer a member of your alliance.");

    const auto kick = [&](Caller& caller, const std::string& id) {
        return order(caller, ".kickPlayer", {{"player_id", id}});
    };
    EXPECT_EQ(kick(hektor, "802"), "You cannot kick yourself out. Leave the alliance instead.");
    EXPECT_EQ(kick(hektor, "801"), "A founder cannot be kicked out.");
    // An id that is no number must be answered like an unknown one.
    EXPECT_EQ(kick(hektor, "the tall one"), "This player is no longer a member of your alliance.");
    // Both members have reserved the same town, so the one row left after the kick shows that only
    // Kirke's went with her.
    inWorld([](World& world) {
        for (const Id member : {kirkeId, nestorId})
            world.add("reservations", {{"town_id", 815}, {"alliance_id", delphi}, {"player_id", member}});
    });
    EXPECT_EQ(kick(hektor, "803"), "");
    EXPECT_EQ(rows("reservations"), 1u);  // Nestor's
    EXPECT_EQ(order(kirke, ".getMembers"), "You are not a member of an alliance.");

    EXPECT_EQ(order(hektor, ".deleteAlliance"), "Only founders may dissolve the alliance.");
    EXPECT_EQ(order(nestor, ".leaveAlliance"), "You are the last founder. Make somebody else one before you leave.");
    // With a second founder, Nestor may go at last, which was refused just before.
    EXPECT_EQ(grant(nestor, hektorId, {"founder", "leader"}), "");
    EXPECT_EQ(order(nestor, ".leaveAlliance"), "");
    // The newest entry comes first. Kirke's new title and rights made two entries, and the refused
    // orders made none.
    EXPECT_THAT(texts(ask(hektor, ".getEvents", {{"offset", 0}})["log_entries"], "type"),
                ElementsAre("leave", "rights", "kick", "rights", "title"));

    // Gives the alliance an enmity, so that its end has something to clear away.
    EXPECT_EQ(order(atalanta, ".markEnemy", {{"name", "Delphi"}}), "");
    EXPECT_EQ(order(hektor, ".leaveAlliance"), "");  // Hektor is the last member
    // The last member takes the alliance along, which leaves two of three, and the enmity against
    // it goes too.
    EXPECT_EQ(rows("alliances"), 2u);
    EXPECT_EQ(rows("enmities"), 0u);
    // The name is free again, and the spaces around it do not matter.
    EXPECT_EQ(order(hektor, ".createAlliance", {{"name", " delphi "}}), "");
}

TEST_F(Alliances, HaveNamesOfTheirOwn) {
    // The successful name has to be tried last, as Kirke would otherwise be refused for being a
    // member already.
    const auto found = [&](const char* name) { return order(kirke, ".createAlliance", {{"name", name}}); };
    EXPECT_EQ(found(" "), "Your alliance needs a name.");
    EXPECT_EQ(found("DELPHI"), "There is an alliance of this name already.");
    // This name has 25 characters, one more than allowed. The next has 24 but 27 bytes in UTF-8,
    // so its acceptance shows that characters are counted.
    EXPECT_EQ(found("Die Wächter der Ägäis 123"), "This name is too long.");
    EXPECT_EQ(found("Die Wächter der Ägäis 12"), "");
}

TEST_F(Alliances, ArePartnersOrEnemiesButNotBoth) {
    // Partners first, then enemies, as the given alliance sees them. A pact shows on both sides,
    // an enmity only with the alliance that declared it.
    const auto relations = [&](Id alliance) {
        std::pair<std::vector<Id>, std::vector<Id>> all;
        inWorld([&](World& world) { all = {partnersOf(world, alliance), enemiesOf(world, alliance)}; });
        return all;
    };
    using Sides = std::pair<std::vector<Id>, std::vector<Id>>;
    // Takes the first invitation of the list, whichever side has sent it, so Hektor can try to
    // accept his own.
    const auto request = [&](Caller& caller) {
        const Record all = ask(caller, ".getAlliancePact");
        return Record{{"invitation_id", all.at("invitations").at(0).at("id")}};
    };
    EXPECT_EQ(order(hektor, ".markEnemy", {{"name", "Dodona"}}), "");
    EXPECT_EQ(order(hektor, ".markEnemy", {{"name", "Dodona"}}), "This alliance is your enemy already.");
    EXPECT_EQ(order(atalanta, ".markEnemy", {{"name", "Delphi"}}), "");
    EXPECT_EQ(order(hektor, ".pactInvite", {{"name", "Delphi"}}), "This is your own alliance.");
    // An enmity does not stand in the way of an invitation; accepting it is what ends the
    // enmities, those of both sides.
    EXPECT_EQ(order(hektor, ".pactInvite", {{"name", "Dodona"}}), "");
    EXPECT_EQ(order(atalanta, ".pactInvite", {{"name", "Delphi"}}),
              "There is an invitation to a pact between you already.");
    // the invitation that Hektor's own alliance has sent
    EXPECT_EQ(order(hektor, ".joinPact", request(hektor)), "This invitation no longer exists.");
    EXPECT_EQ(order(atalanta, ".joinPact", request(atalanta)), "");
    EXPECT_EQ(relations(delphi), Sides({dodona}, {}));
    EXPECT_EQ(relations(dodona), Sides({delphi}, {}));
    // Ends the pact for both, but only Dodona now has an enemy.
    EXPECT_EQ(order(atalanta, ".markEnemy", {{"name", "delphi"}}), "");
    EXPECT_EQ(relations(delphi), Sides({}, {}));
    EXPECT_EQ(relations(dodona), Sides({}, {delphi}));
    // Newest first, as Delphi sees it: the log also holds what Dodona has done to it, such as both
    // of its declarations of enmity.
    EXPECT_THAT(texts(ask(nestor, ".getPactEvents", {{"offset", 0}})["log_entries"], "type"),
                ElementsAre("mark_as_enemy", "accept", "invitation", "mark_as_enemy", "mark_as_enemy"));

    EXPECT_EQ(order(hektor, ".pactInvite", {{"name", "Dodona"}}), "");
    EXPECT_EQ(order(hektor, ".markEnemy", {{"name", "Dodona"}}), "");
    // Declaring an enmity also withdraws the invitation that was still open.
    EXPECT_EQ(rows("pact_invitations"), 0u);
}

// At first, only Nestor is no settler.
TEST_F(Alliances, AreAnsweredByTheirSettlersAfterAnHour) {
    const auto allianceOf = [&](Id player) {
        Id alliance = 0;
        inWorld([&](World& world) { alliance = whole(*world.find("players", player), "alliance_id"); });
        return alliance;
    };
    const auto apply = [&](Caller& caller, Id alliance) {
        return order(caller, "Finder.sendApplication", {{"alliance_id", alliance}, {"message", ""}});
    };
    // The time of the login is what makes Nestor a player here; the others count as settlers, who
    // answer for themselves.
    inWorld([](World& world) {
        (*world.find("players", nestorId))["logged_in_at"] = world.now();
        // At double speed the hour takes 1800 seconds, so 1799 are one too few.
        world.settings()["speed"] = 2;
        world.add("alliance_invitations", {{"alliance_id", delphi}, {"player_id", medeaId}});  // as from a file
    });
    EXPECT_EQ(invite(nestor, "Kirke"), "");
    EXPECT_EQ(invite(nestor, "Atalanta"), "");
    // Medea now has an invitation to Delphi and an application to Dodona, and ends up in Dodona.
    EXPECT_EQ(apply(medea, dodona), "");
    EXPECT_EQ(order(nestor, ".pactInvite", {{"name", "Dodona"}}), "");
    pass(1799);
    EXPECT_EQ(allianceOf(kirkeId), 0);
    // Saved and loaded one second before the answers are due, so the waiting time has to survive
    // in the file.
    servers.load(servers.save());
    pass(1);
    EXPECT_EQ(allianceOf(kirkeId), delphi);
    // Atalanta was invited too but stays with the alliance she founded.
    EXPECT_EQ(allianceOf(805), dodona);
    EXPECT_EQ(allianceOf(medeaId), dodona);
    inWorld([](World& world) { EXPECT_THAT(partnersOf(world, delphi), ElementsAre(dodona)); });

    // The callers sign in again, now to the world that was loaded.
    nestor.enterAs(nestorId);
    kirke.enterAs(kirkeId);
    medea.enterAs(medeaId);
    atalanta.enterAs(805);
    // Only Kirke has followed her invitation, so there are two invitations but one joining.
    EXPECT_THAT(texts(ask(nestor, ".getEvents", {{"offset", 0}})["log_entries"], "type"),
                ElementsAre("join", "invite", "invite"));
    EXPECT_EQ(order(kirke, ".leaveAlliance"), "");
    EXPECT_EQ(order(medea, ".leaveAlliance"), "");
    // From now on Medea counts as a player, so nobody answers for her.
    inWorld([](World& world) { (*world.find("players", medeaId))["logged_in_at"] = world.now(); });
    EXPECT_EQ(apply(kirke, delphi), "");
    EXPECT_EQ(invite(nestor, "Medea"), "");
    // The enmity is what makes Dodona's settlers turn down the pact they accepted before.
    EXPECT_EQ(order(atalanta, ".markEnemy", {{"name", "Delphi"}}), "");
    EXPECT_EQ(order(nestor, ".pactInvite", {{"name", "Dodona"}}), "");
    pass(1800);
    EXPECT_EQ(allianceOf(kirkeId), 0) << "Nestor has to answer";
    EXPECT_EQ(allianceOf(medeaId), 0) << "Medea plays now";
    EXPECT_THAT(texts(ask(nestor, ".getPactEvents", {{"offset", 0}})["log_entries"], "type"),
                ElementsAre("reject", "invitation", "mark_as_enemy", "accept", "invitation"));

    EXPECT_EQ(invite(nestor, "Kirke"), "");
    // Filled up after the invitation was sent, so the settler's answer has to look at the limit at
    // the time it is given.
    inWorld([](World& world) {
        while (membersOf(world, delphi).size() < memberLimit) world.add("players", {{"alliance_id", delphi}});
    });
    pass(1800);
    EXPECT_EQ(allianceOf(kirkeId), 0) << "the alliance is full";
}

TEST_F(Alliances, HaveANewFounderWhenTheLastOneStartsAnew) {
    for (const Id heir : {nestorId, hektorId}) {  // the strongest member, or the only player
        player.enterAsGuest();
        Id founder = 0;
        inWorld([&](World& world) {
            // The table is sorted by id, so its last row is the guest who has just entered.
            founder = world.table("players").rbegin()->first;
            Record& guest = *world.find("players", founder);
            changeAlliance(world, guest, delphi, {"founder"});
            // A player refused in this way may begin anew, which makes the guest leave the
            // alliance.
            guest["refusal"] = {{"status", "player_deleted"}};
            // Neither of the two is a founder now, so the guest is the last one. This also undoes
            // what the round before has changed.
            for (const Id member : {nestorId, hektorId})
                (*world.find("players", member))["alliance_rights"] = {"leader"};
            // In the first round both are settlers, and Nestor inherits with 900 points against
            // 300. In the second, Hektor has logged in and goes before the stronger settler.
            if (heir == hektorId) (*world.find("players", hektorId))["logged_in_at"] = world.now();
        });
        player.askMaster("ApiMasterGameBridge.loginToNewGameWorld",
                         {{"world_id", "de1"}, {"terminate_vacation_confirmed", false}});
        inWorld([&](World& world) {
            for (const Id member : {nestorId, hektorId})
                EXPECT_EQ(hasRight(*world.find("players", member), "founder"), member == heir) << heir;
        });
    }
}

TEST_F(Alliances, KeepToTheirSwitches) {
    // Turns the switches together. The block of pact invitations is the opposite of the others, so
    // that true means open for each of them.
    const auto save = [&](bool isOn) {
        return order(hektor, ".updateAllianceSettings",
                     {{"name", "Delphi"},
                      {"field", "profile"},
                      {"value", "Know yourself."},
                      {"show_contact", isOn},
                      {"show_founder_icon", isOn},
                      {"show_pact_member", isOn},
                      {"show_members_online_status", isOn},
                      {"block_pact_invitations", !isOn},
                      {"minimum_points_alliance_finder", -5},
                      {"recruitment_state", "open"}});
    };
    // Without a pact the profile would have no partner to show or to hide.
    inWorld([](World& world) { world.add("pacts", {{"alliance_id", delos}, {"invitee_id", delphi}}); });
    for (const bool isOn : {true, false}) {
        EXPECT_EQ(save(isOn), "");
        // Read by Kirke, who is no member, because the switches decide what outsiders see.
        Record profile = ask(kirke, ".getProfileWithWonders", {{"alliance_id", delphi}}, 3);
        EXPECT_EQ(profile.at("alliance").at("show_write_to_buttons"), isOn);
        // The form sends -5, which is raised to 0.
        EXPECT_EQ(profile.at("alliance").at("minimum_points_alliance_finder"), 0);
        EXPECT_EQ(profile.at("alliance_members").at(0).at("founder"), isOn);
        EXPECT_EQ(profile.at("pact_data").as_array().size(), isOn ? 1u : 0u);
        Record members = ask(nestor, ".getMembers");
        EXPECT_EQ(members.at("rights").at(0).at("idle_status"), isOn ? "online" : "");
        // The invitation of the first round is still open in the second, and that refusal goes
        // before the one for the block.
        EXPECT_EQ(order(atalanta, ".pactInvite", {{"name", "Delphi"}}),
                  isOn ? "" : "There is an invitation to a pact between you already.");
    }
    EXPECT_EQ(order(atalanta, ".cancelPactInvitation", {{"invitation_id", 0}}), "This invitation no longer exists.");
    // Only with the old invitation out of the way does the block itself get to answer.
    inWorld([](World& world) { world.table("pact_invitations").clear(); });
    EXPECT_EQ(order(atalanta, ".pactInvite", {{"name", "Delphi"}}),
              "This alliance does not want to be invited to pacts.");
}

TEST_F(Alliances, RefuseUnknownRecordsAndThoseOfOthers) {
    // Each call with the name under which it expects its id.
    const std::pair<const char*, const char*> calls[] = {{".cancelPlayerInvitation", "id"},
                                                         {".acceptPlayerInvitation", "id"},
                                                         {".rejectPlayerInvitation", "id"},
                                                         {"Application.accept", "application_id"},
                                                         {"Application.reject", "application_id"},
                                                         {"Application.withdraw", "application_id"},
                                                         {".joinPact", "invitation_id"},
                                                         {".cancelPactInvitation", "invitation_id"},
                                                         {".cancelPact", "pact_id"},
                                                         {".endEnmity", "enmity_id"}};
    inWorld([](World& world) {
        // One row with the same id in each table, between Dodona, Delos and Medea, so that
        // Hektor's alliance has no part in it.
        const Record ofOthers{{"id", 7}, {"alliance_id", dodona}, {"invitee_id", delos}, {"player_id", medeaId}};
        for (const char* table :
             {"pacts", "pact_invitations", "enmities", "alliance_invitations", "alliance_applications"})
            world.add(table, ofOthers);
        // This one is for Hektor's own alliance, but there is no player 99.
        world.add("alliance_applications", {{"id", 8}, {"alliance_id", delphi}, {"player_id", 99}});
    });
    // Tries an id of 0, a record that belongs to others, a negative id and the largest of 32 bits.
    // None may be carried out, and TearDown() sees to it that none makes the servers complain.
    for (const auto& [call, key] : calls)
        for (const Id id : {Id(0), Id(7), Id(-1), Id(INT32_MAX)})
            EXPECT_NE(order(hektor, call, {{key, id}}), "") << call << " " << id;
    EXPECT_EQ(order(hektor, "Application.accept", {{"application_id", 8}}), "This player has left the world.");
    // An empty name, a very long one and one with a zero byte inside, which is kept because the
    // length is given. Only the invitation of a player needs version 2, and only its name has an i
    // after the dot.
    for (const char* call : {".invitePlayer", ".pactInvite", ".markEnemy"})
        for (const std::string& name : {std::string(), std::string(99999, 'x'), std::string("Hek\0tor", 7)})
            EXPECT_NE(order(hektor, call, {{"name", name}}, call[1] == 'i' ? 2 : 1), "") << call;
}

TEST_F(Alliances, AreProposedWhereTheyCanBeEntered) {
    const auto proposed = [&] {
        const Record answer = kirke.ask("ApiAllianceFinder.getAllianceProposals");
        // Without a proposal the result is null and not an empty list.
        return answer.at("result").is_null() ? std::vector<std::string>() : texts(answer.at("result"), "name");
    };
    // Delphi's towns have 900 and 300 points, Dodona's has 700.
    EXPECT_THAT(proposed(), ElementsAre("Delphi", "Dodona"));  // in the order of their points; Delos takes nobody
    inWorld([](World& world) {
        while (membersOf(world, dodona).size() < memberLimit) world.add("players", {{"alliance_id", dodona}});
        // Dodona is full by now, and Delphi's members lose their only towns to Kirke, so neither
        // is proposed any longer.
        world.handOver(*world.find("towns", 811), kirkeId);
        world.handOver(*world.find("towns", 812), kirkeId);
    });
    EXPECT_THAT(proposed(), IsEmpty());
}

// Checks the alliances that a large world founds for itself, without any player or loaded data.
TEST(Settlers, FoundAsManyAlliancesAsTheyNeed) {
    Servers servers({.towns = 3000});
    servers.visit("de1", [](World& world) {
        EXPECT_GT(world.table("alliances").size(), 8u);
        std::set<std::string> names;
        for (const auto& [id, alliance] : world.table("alliances")) {
            const std::vector<Id> members = membersOf(world, id);
            // Strictly below the limit, so that a player can still find room in each.
            EXPECT_LT(members.size(), memberLimit) << id;
            // The first member listed has to be a founder, or the alliance would have nobody to
            // lead it.
            EXPECT_TRUE(hasRight(*world.find("players", members.at(0)), "founder")) << id;
            names.insert(text(alliance, "name"));
        }
        // The set drops duplicates, so equal sizes mean that no name was given twice.
        EXPECT_EQ(names.size(), world.table("alliances").size());
    });
}

TEST(Emblems, CanBeToldFromOneAnother) {
    std::set<std::string> all;
    for (Id alliance = 1; alliance <= 42; ++alliance) all.insert(emblemOf(alliance));
    // Ids 1 to 42 must give 42 different emblems; a repeated one would make the set smaller.
    EXPECT_EQ(all.size(), 42u);
}

}  // namespace
}  // namespace korvadia::practice
