/*
 * Plays whole stories about alliances through the screens of the running game, against a practice
 * server whose data the tests can reach directly. A test enters a prepared world, then taps and
 * types. Behind the client's back it changes the server's tables with inWorld, lets another client
 * call with let, or adds a fault for a named call. It then checks what the page shows, which calls
 * were sent and what the server has stored. Order matters: a change or fault has to be in place
 * before the step that it is to disturb.
 */
#include "../cities/TownDetailTest.h"
#include "messages/MoreIsUnreadSignal.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/mail/MessagesModel.h"
#include "models/player/PlayerModel.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/servers/Caller.h"
#include "ui/editbars/EditBar.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormStageText.h"
#include "ui/lists/BaseList.h"

namespace korvadia {
namespace {

using practice::Fault;
using testing::IsSupersetOf;

class AllianceStory : public TownDetailTest {
protected:
    // Another player of the same world makes a call.
    void let(practice::Id player, const std::string& call, const practice::Record& parameters) {
        // A client of its own makes the call, so the game under test doesn't learn of it by
        // itself. The status must be ok, or the story would go on from a state that wasn't
        // reached.
        practice::Caller other(servers(), settings.language);
        other.enterAs(player);
        EXPECT_EQ(practice::text(other.ask(call, parameters), "status"), "ok") << call;
    }
    practice::Id latest(const char* table) {
        practice::Id id = 0;
        // Ids are the keys in ascending order, so the last entry has the highest. The table must
        // not be empty.
        inWorld([&](practice::World& world) { id = world.table(table).rbegin()->first; });
        return id;
    }

    // For taps whose outcome is to be complete before the next step. Where a test looks at what
    // happens in the meantime, it uses tap alone.
    void go(const std::string& text) {
        tap(text);
        rest();
    }
    void scrollDown() { play("rest\n wheel 320,600 -60\n rest"); }
    void submit(const std::string& name) {
        auto* const field = find<FormStageText>();
        field->set_text("");
        tap(field);
        type(name);
        go("#submit");
    }
    std::set<std::string> ticked() {
        std::set<std::string> names;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (const auto* const check = thing.as<FormCheck>(); check && check->get_isSelected())
                names.insert(check->get_name());
        return names;
    }
    int rows() {  // -1: the page has no list
        const auto* const list = find<BaseList>();
        return list ? list->get_dataProvider()->get_length() : -1;
    }
};

TEST_F(AllianceStory, ANewAlliance) {
    enter("two-towns", R"({"worlds": {"de1": {"players": {"945": {"name": "Hektor"}}}}})");
    tap("Menu");
    go("Alliance");
    switchTab("com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens.CreateAllianceScreen;");
    submit("League of Delos");
    EXPECT_EQ(find<FormStageText>()->get_text(), "League of Delos");
    seeNo("There is an alliance of this name already");
    // Cut loses the answer although the server may have carried out the order. Retry must then
    // find the alliance founded instead of failing on its own name.
    servers().add({.kind = Fault::Cut, .call = "ApiAlliance.createAlliance"});
    submit("Band of Thebes");
    go("Retry");
    see("founded the alliance");
    back();
    EXPECT_FALSE(shows("Create alliance"));
    tap("Menu");
    rest();
    go("Alliance forum");
    EXPECT_FALSE(shows("Main menu"));
    back();

    open("AllianceRecruitmentScreen");
    submit("Hektor");
    see("Most recent invitations");
    let(945, "ApiAlliance.acceptPlayerInvitation", {{"id", latest("alliance_invitations")}});

    switchTab("OverviewMemberScreen");
    go("2. Hektor");
    go("#editBar.2");
    go("#leader");
    const auto rights = ticked();
    EXPECT_THAT(rights, IsSupersetOf({"leader", "diplomacy", "invite", "mass_mail"}));
    EXPECT_FALSE(rights.contains("founder"));
    // After a refusal the page stays in edit mode with the ticks as they were, so the next tap on
    // the same button saves them. Closing and opening the member afterwards shows that they were
    // stored.
    servers().add({.kind = Fault::Refuse, .call = "ApiAlliance.updateMembers"});
    go("#editBar.1");
    EXPECT_FALSE(script().player.isKeptWaiting());
    EXPECT_TRUE(find<EditBar>()->get_editMode());
    play("town 1\n rest");
    EXPECT_EQ(ticked(), rights);
    go("#editBar.1");
    EXPECT_FALSE(find<EditBar>()->get_editMode());
    back();
    go("2. Hektor");
    EXPECT_EQ(ticked(), rights);
    go("#editBar.2");
    go("#editBar.0");
    see("Are you sure that you want to kick out this player?");
    go("OK");
    EXPECT_EQ(rows(), 1);
}

TEST_F(AllianceStory, WhatAnotherDeviceHasSettledIsOfferedNoMore) {
    enter("empire");
    open("AllianceRecruitmentScreen");
    tap("Player name");
    type("Ajax");
    // The caller is the player himself on a second device. The page still offers the application,
    // so accept meets one that is gone.
    let(get<PlayerModel>().playerId, "ApiAllianceApplication.reject",
        {{"application_id", latest("alliance_applications")}});
    tap("#accept");
    see("no longer exists.");
    seeNo("Kyniska");
    EXPECT_EQ(find<FormStageText>()->get_text(), "Ajax") << "the typed text stays";
}

TEST_F(AllianceStory, FriendsAndEnemies) {
    // 870 is the id of the town as well as that of its owner Priam, who is in alliance 4, so it
    // serves for onMap and for let.
    constexpr int TOWN_OF_SAILS = 870;
    enterMap("empire", R"({"worlds": {"de1": {
        "players": {"870": {"name": "Priam", "alliance_id": 4, "alliance_rights": ["diplomacy"]}},
        "enmities": {"1": {"alliance_id": 2, "enemy_id": 3}},
        "other_towns": {"870": {"name": "Abdera", "player_id": 870, "points": 900, "island_id": 2, "place": 7}}}}})");
    const auto relation = [&] {
        open("UIMapView");
        return onMap(TOWN_OF_SAILS)->relationStatus;
    };
    const auto acceptRequest = [&] {
        open("OverviewPactScreen");
        see("Pact requests (1)");
        go("Pact requests");
        go("#accept");
        back();
        see("Pact requests (0)");
        EXPECT_EQ(relation(), "partner");
    };
    // What a stranger looks like is taken from the map itself before the first pact, and compared
    // after the feud and after the cancelled pact.
    const std::string stranger = relation();
    acceptRequest();

    open("OverviewPactScreen");
    go("All enemies");
    servers().add({.kind = Fault::Cut, .call = "ApiAlliance.markEnemy"});
    submit("Wine-Dark Sails");
    // The list that Retry loads comes 5 seconds late. tap has to be used, as go would rest and
    // miss the wait. After 2 seconds the page is still blocked; after 5 more the new list is
    // there.
    servers().add({.kind = Fault::Delay, .milliseconds = 5000, .call = "ApiAlliance.getAlliancePact"});
    tap("Retry");
    play("wait 2");
    EXPECT_TRUE(script().player.isKeptWaiting());  // the old rows take no taps, as others are about to replace them
    play("wait 5\n rest");
    // The enmity between 2 and 3 in the records belongs to others and must not be listed, so there
    // is one row.
    EXPECT_EQ(rows(), 1);
    EXPECT_EQ(relation(), "enemy");

    open("OverviewPactScreen");
    go("All enemies");
    go("#end");
    see("Are you sure you want to end this feud?");
    go("OK");
    EXPECT_EQ(rows(), 0);
    EXPECT_EQ(relation(), stranger);

    let(TOWN_OF_SAILS, "ApiAlliance.pactInvite", {{"name", "League of Delos"}});
    acceptRequest();
    // The partner cancels without this client hearing of it, so the map still shows the old state.
    // Opening the page of pacts loads them anew, and the map follows.
    let(TOWN_OF_SAILS, "ApiAlliance.cancelPact", {{"pact_id", latest("pacts")}});
    EXPECT_EQ(relation(), "partner");
    open("OverviewPactScreen");
    EXPECT_EQ(relation(), stranger);
}

TEST_F(AllianceStory, PropertiesAreEditedUntilTheyAreSaved) {
    enter("empire");
    open("AllianceSettingsScreen");
    const auto usual = ticked();
    // On this page #editBar.1 starts an edit and also cancels it, while #editBar.0 saves; on a
    // member's page it is #editBar.1 that saves.
    const auto edit = [&] {
        go("#editBar.1");
        tap("#allianceName");
        key("control+a");
        type("League of Samos");
        go("#show_contact");
    };
    const auto isAsTyped = [&] {
        return find<EditBar>()->get_editMode() && shows("League of Samos") && !ticked().contains("show_contact") &&
               !script().player.isKeptWaiting();
    };
    edit();
    servers().add({.kind = Fault::Refuse, .call = "ApiAlliance.updateAllianceSettings"});
    go("#editBar.0");
    EXPECT_TRUE(isAsTyped());
    play("town 1\n rest");
    EXPECT_TRUE(isAsTyped());
    go("#editBar.1");
    see("League of Delos");
    EXPECT_EQ(ticked(), usual);

    edit();
    servers().add({.kind = Fault::Cut, .call = "ApiAlliance.updateAllianceSettings"});
    go("#editBar.0");
    go("Retry");
    EXPECT_FALSE(find<EditBar>()->get_editMode()) << "the settings were saved";
    see("League of Samos");

    // The name is the same this time, and the tap on show_contact turns it on again, so this saves
    // a change of that box alone.
    edit();
    go("#editBar.0");
    EXPECT_FALSE(find<EditBar>()->get_editMode());
    see("League of Samos");
    switchTab("allyOverviewScreen");
    see("changed the alliance name");
}

TEST_F(AllianceStory, AHalfWrittenProfileWaitsForItsWriter) {
    enter("empire");
    open("AllianceSettingsScreen");
    scrollDown();
    const auto edit = [&] {
        go("#editBar.1");
        scrollDown();
    };
    const auto write = [&](const std::string& text) {
        tap("#profile");
        key("control+a");
        type(text);
    };
    // Leaving through the map closes the page, unlike a change of tab: the edit ends, but the text
    // is kept apart and comes back with the next edit.
    const auto comeBack = [&] {
        open("UIMapView");
        open("AllianceSettingsScreen");
        scrollDown();
    };
    edit();
    write("We sail at dawn");
    comeBack();
    EXPECT_FALSE(shows("We sail at dawn")) << "the text has not been saved";
    play("wheel 320,600 60\n rest");
    go("#editBar.1");
    see("We sail at dawn");
    // This cancels the edit and with it the kept text; the next edit has to start from the saved
    // profile.
    go("#editBar.1");
    comeBack();
    edit();
    EXPECT_FALSE(shows("We sail at dawn")) << "the player has cancelled the edit";

    write("We sail at dusk");
    comeBack();
    edit();
    go("#editBar.0");
    scrollDown();
    see("We sail at dusk");
}

TEST_F(AllianceStory, ChangedPropertiesWaitForTheOneWhoEditsThem) {
    enter("empire");
    open("AllianceSettingsScreen");
    const auto rename = [&] {
        go("#editBar.1");
        tap("#allianceName");
        key("control+a");
        type("League of Samos");
    };
    rename();
    go("#show_contact");
    auto expected = ticked();
    const auto comeBack = [&] {
        switchTab("allyOverviewScreen");
        switchTab("allySettingScreen");
    };
    inWorld([](practice::World& world) {  // another leader changes something else
        (*world.find("alliances", 1))["block_pact_invitations"] = true;
    });
    comeBack();
    EXPECT_TRUE(find<EditBar>()->get_editMode());
    see("League of Samos");
    // What the player hasn't touched follows the server, what he has touched stays: the new box is
    // ticked, while the name and show_contact are still his.
    expected.insert("block_pact_invitations");
    EXPECT_EQ(ticked(), expected);
    go("#editBar.1");
    comeBack();
    EXPECT_FALSE(shows("League of Samos")) << "the player has cancelled the edit";

    rename();
    comeBack();
    go("#editBar.0");
    EXPECT_FALSE(find<EditBar>()->get_editMode());
    see("League of Samos");
}

TEST_F(AllianceStory, WhoIsKickedMeanwhileIsKeptWaitingNowhere) {
    enter("empire");
    const auto put = [&](practice::Id alliance) {
        inWorld([&](practice::World& world) {
            auto& player = *world.find("players", get<PlayerModel>().playerId);
            practice::changeAlliance(world, player, alliance, {"leader", "invite"});
        });
    };
    open("MemberDetailScreen");
    // Must be read before put, as the model loses the id once the client hears of the change.
    const practice::Id own = get<AllianceModel>().get_allianceId();
    put(0);
    for (const char* const tab : {"OverviewMemberScreen", "allianceRecruitmentScreen", "allySettingScreen",
                                  "overviewScreen", "allyOverviewScreen"}) {
        switchTab(tab);
        EXPECT_FALSE(script().player.isKeptWaiting()) << tab;
    }
    back();
    tap("Menu");
    rest();
    go("Alliance");
    see("Recruitment");
    see("Alliances near you");

    put(own);
    open("MemberDetailScreen");
    go("#editBar.2");
    put(0);
    go("#editBar.1");
    see("Alliances near you");  // after the refusal, the news of the new state have the page change
}

TEST_F(AllianceStory, AMemberWhomAnotherLeaderHasKickedNeedsNoKick) {
    enter("empire");
    open("OverviewMemberScreen");
    go("#member.4");
    go("#editBar.2");
    // The page was opened before, so it still offers the kick. Member 4 is gone by then, which is
    // what the kick was for; the list with the player alone must follow rather than an error.
    inWorld([&](practice::World& world) {
        for (const practice::Id member : practice::membersOf(world, get<AllianceModel>().get_allianceId()))
            if (member != get<PlayerModel>().playerId)
                practice::changeAlliance(world, *world.find("players", member), 0);
    });
    go("#editBar.0");
    go("OK");
    EXPECT_EQ(rows(), 1) << "the screen is back at the list";
}

TEST_F(AllianceStory, SavingRightsChangesOnlyThoseThatThePlayerHasTouched) {
    enter("empire");
    open("OverviewMemberScreen");
    go("#member.4");
    go("#editBar.2");
    // The page was loaded with the old rights. The titles and rights of the members are now
    // changed on the server, so whatever the client sends from its old copy would show.
    const practice::json::array promoted{"founder", "leader", "invite"}, inviting{"invite"};
    const auto forMembers = [&](const std::function<void(practice::Record&)>& work) {
        inWorld([&](practice::World& world) {
            for (const practice::Id id : practice::membersOf(world, 1)) work(*world.find("players", id));
        });
    };
    const int own = get<PlayerModel>().playerId;
    forMembers([&](practice::Record& member) {
        member["alliance_title"] = "Captain";
        member["alliance_rights"] = practice::whole(member, "id") == own ? promoted : inviting;
    });
    go("#mass_mail");
    go("#editBar.1");
    EXPECT_FALSE(find<EditBar>()->get_editMode());
    EXPECT_EQ(ticked(), (std::set<std::string>{"invite", "mass_mail"}));
    int mailing = 0;
    forMembers([&](practice::Record& member) {
        EXPECT_EQ(practice::text(member, "alliance_title"), "Captain");
        EXPECT_TRUE(practice::hasRight(member, "invite"));
        mailing += practice::hasRight(member, "mass_mail");
        if (practice::whole(member, "id") == own) {
            EXPECT_EQ(member.at("alliance_rights"), promoted);
        }
    });
    // The new right has reached just the member on the page, and the player's own list was
    // compared as a whole, founder included.
    EXPECT_EQ(mailing, 1);
}

TEST_F(AllianceStory, SavingAnEditKeepsWhatAnotherLeaderHasSavedMeanwhile) {
    enter("empire");
    open("AllianceSettingsScreen");
    // One box is touched, while another leader changes two other fields. A save of the whole page
    // would write the old values over both.
    go("#editBar.1");
    go("#show_contact");
    inWorld([](practice::World& world) {
        auto& alliance = *world.find("alliances", 1);
        alliance["recruitment_state"] = "closed";
        alliance["profile"] = "We are at war.";
    });
    go("#editBar.0");
    EXPECT_FALSE(ticked().contains("show_contact"));
    inWorld([](practice::World& world) {
        const auto& alliance = *world.find("alliances", 1);
        EXPECT_EQ(practice::text(alliance, "recruitment_state"), "closed");
        EXPECT_EQ(practice::text(alliance, "profile"), "We are at war.");
    });
}

// The player has changed to another alliance on another device, and this one doesn't know yet.
TEST_F(AllianceStory, OnlyTheAllianceOnThePageIsLeftOrChanged) {
    constexpr const char* UNDONE = "This has changed in the meantime. Nothing has been done.";
    enter("empire");
    const auto moveTo = [&](practice::Id alliance) {
        inWorld([&](practice::World& world) {
            auto& player = *world.find("players", get<PlayerModel>().playerId);
            practice::changeAlliance(world, player, alliance, {"founder", "leader"});
        });
    };
    // Hides the inherited shows: it takes an id and looks up the name on the server, so the
    // client's own idea of the alliance plays no part.
    const auto shows = [&](practice::Id alliance) {
        std::string name;
        inWorld([&](practice::World& world) { name = practice::text(*world.find("alliances", alliance), "name"); });
        rest();
        return GameTest::shows(name);
    };
    open("AllianceSettingsScreen");
    // The first pass moves the player from 1 to 2, the second back to 1, so each starts with a
    // page that fits. The move comes between the question and its OK, when the order is still
    // about the old alliance.
    for (const auto& [order, before, now] : {std::tuple("Leave alliance", 1, 2), {"Dissolve alliance", 2, 1}}) {
        scrollDown(), go(order);
        moveTo(now);
        // takeCalls empties the list first, so the next line sees what OK has sent. tap is used,
        // as the notice is gone after a rest.
        takeCalls(), tap("OK"), see(UNDONE);
        EXPECT_THAT(takeCalls(), testing::Not(testing::Contains(testing::ContainsRegex("(leave|delete)Alliance"))));
        play("rest\n wheel 320,600 60");
        EXPECT_TRUE(shows(now) && !shows(before)) << order;
        seeNo(UNDONE);
    }

    go("#editBar.1"), go("#show_contact");
    const auto edited = ticked();
    // The same for a save: no order is sent, and the edit stays until the button that cancels it
    // brings the page of alliance 2.
    moveTo(2);
    takeCalls(), tap("#editBar.0"), see(UNDONE);
    EXPECT_THAT(takeCalls(), testing::Not(testing::Contains("ApiAlliance.updateAllianceSettings")));
    EXPECT_EQ(ticked(), edited) << "the edit stays until the player leaves it";
    go("#editBar.1");
    EXPECT_TRUE(shows(2) && !shows(1));
}

TEST_F(AllianceStory, WhoIsAcceptedIsNoStrangerOnTheMap) {
    enum { AMYKLAI = 964 };
    enterMap("empire", R"({"worlds": {"de1": {
        "alliances": {"1": {"recruitment_state": "application"}}, "players": {"870": {"name": "Priam"}},
        "other_towns": {"964": {"island_id": 2, "place": 7}}}}})");
    const std::string stranger = onMap(AMYKLAI)->relationStatus;
    open("AllianceRecruitmentScreen");
    go("#accept");
    open("UIMapView");
    EXPECT_NE(onMap(AMYKLAI)->relationStatus, stranger);

    open("AllianceRecruitmentScreen");
    let(870, "ApiAllianceFinder.sendApplication", {{"alliance_id", 1}, {"message", "Let me in."}});
    // The next load of the list gets lost. No tap follows, so a later load has to bring Priam
    // while pass(121) runs.
    servers().add({.kind = Fault::Cut, .call = "ApiAlliance.getAllianceInvitations"});
    pass(121);
    see("Priam");

    switchTab("overviewScreen");
    // Two loads overlap: the first is on its way and 5 seconds late, the second, asked for by the
    // signal, is cut. pass(1) lets the first take the delay, so that the cut is left for the
    // second. Its failure must not keep the list away.
    servers().add({.kind = Fault::Delay, .milliseconds = 5000, .call = "ApiAlliance.getAllianceInvitations"});
    game().inTurn([&] { find<BaseScreenHolder>()->onChangeScreen("allianceRecruitmentScreen"); });
    pass(1);
    servers().add({.kind = Fault::Cut, .call = "ApiAlliance.getAllianceInvitations"});
    game().inTurn([&] { get<MoreIsUnreadSignal>().dispatch(); });
    see("Priam");
}

TEST_F(AllianceStory, ANewInvitationAppearsOnTheOpenPage) {
    enter("classic");
    open("PlayerRecruitmentScreen");
    practice::Id leader = 0;
    std::string alliance;
    inWorld([&](practice::World& world) {
        // Looks for a leader whose alliance the page doesn't show yet, as otherwise its later
        // appearance would prove nothing. If there is none, the last one found stays and
        // ASSERT_FALSE ends the test.
        for (const auto& [id, player] : world.table("players")) {
            if (!practice::isLeading(player)) continue;
            leader = id;
            alliance = practice::text(*practice::allianceOf(world, player), "name");
            if (!shows(alliance)) break;
        }
    });
    ASSERT_FALSE(shows(alliance));
    servers().add({.kind = Fault::Cut, .call = "ApiAlliance.getInvitations"});
    practice::Caller other(servers(), settings.language);
    other.enterAs(leader);
    other.ask("ApiAlliance.invitePlayer", {{"name", get<PlayerModel>().get_playerCredentials()->playerName}},
              {.version = 2});
    pass(121);
    see(alliance);
}

TEST_F(AllianceStory, OpensForWhomALeaderAccepts) {
    enter("classic");
    open("PlayerRecruitmentScreen");
    inWorld([&](practice::World& world) {
        practice::changeAlliance(world, *world.find("players", get<PlayerModel>().playerId), 3);
    });
    pass(61);
    see("Members");
    back();
    // One step back must leave the window; the finder that was open before may not lie beneath.
    EXPECT_FALSE(find<BaseScreenHolder>());
}

TEST_F(AllianceStory, APartnerThatHasGoneLeavesTheProfileBeforeItOpen) {
    enter("empire");
    open("AllianceProfileScreen");
    see("League of Delos");
    switchTab("AlliancePactListScreen");
    inWorld([](practice::World& world) {
        // erase returns the next entry, so the loop can drop alliances while it runs. Alliance 1
        // stays, and the list on the page still names a partner that is gone.
        for (auto alliance = world.table("alliances").begin(); alliance != world.table("alliances").end();)
            alliance = alliance->first == 1 ? std::next(alliance) : world.table("alliances").erase(alliance);
    });
    tap(find<BaseList>()->rowAt(0));
    rest();
    EXPECT_TRUE(find<BaseList>()) << "the list of partners stays open";
    EXPECT_FALSE(script().player.isKeptWaiting());
}

TEST_F(AllianceStory, BackFromAPartnersMemberLeadsToThePartner) {
    enter("empire");
    open("AllianceProfileScreen");
    switchTab("AlliancePactListScreen");
    tap(find<BaseList>()->rowAt(0));
    rest();
    switchTab("AllianceMemberListScreen");
    // Reads the first row from the list's data, so the same lambda can check that back leads to
    // the partner's members and not to those of the first alliance.
    const auto firstMember = [&] { return as<MemberVO>(find<BaseList>()->get_dataProvider()->getItemAt(0))->name; };
    const std::string name = firstMember();
    go(name);
    back();
    EXPECT_EQ(firstMember(), name);
}

TEST_F(AllianceStory, AnApplicationThatIsRefusedStaysWithItsAlliance) {
    enter("classic",
          R"({"worlds": {"de1": {"alliances": {"3": {"recruitment_state": "application", "required_points": 0},
                                                          "4": {"recruitment_state": "application"}}}}})");
    const auto goToPartner = [&] {
        open("AllianceProfileScreen.other");
        switchTab("AlliancePactListScreen");
        go("Bronze Shields");
        scrollDown();
    };
    const auto apply = [&](const std::string& text) {
        goToPartner();
        go("Apply");
        tap("#message");
        key("control+a");
        type(text);
    };
    apply("I bring forty ships.");
    servers().add({.kind = Fault::Refuse, .call = "ApiAllianceFinder.sendApplication"});
    go("#editBar.0");
    pass(2);
    see("Application Bronze Shields");
    see("I bring forty ships.");
    go("#editBar.0");
    const auto written = [&] {
        std::string text;
        inWorld([&](practice::World& world) {
            // The latest application must be for alliance 3, Bronze Shields, and not for the one
            // whose profile was opened first.
            const auto& application = world.table("alliance_applications").rbegin()->second;
            EXPECT_EQ(practice::whole(application, "alliance_id"), 3);
            text = practice::text(application, "message");
        });
        return text;
    };
    EXPECT_EQ(written(), "I bring forty ships.");

    apply("And fifty more.");
    go("#editBar.0");  // the application was sent before, so this tap sends nothing
    pass(2);
    see("And fifty more.");

    inWorld([](practice::World& world) { (*world.find("alliances", 3))["recruitment_state"] = "open"; });
    // Another window comes in between, so the profile is opened anew and has to offer Join in
    // place of Apply.
    open("InventoryScreen");
    goToPartner();
    go("Join");
    see("Leave");
}

TEST_F(AllianceStory, AMemberWithoutRightsOnlyReads) {
    enter("war");
    open("OverviewPactScreen");
    for (const char* const list : {"All pacts", "Pact requests", "Pact invitations", "All enemies"}) {
        go(list);
        for (const char* const action : {"#accept", "#end", "#submit"}) play(std::string("gone ") + action);
        back();
    }
    switchTab("allySettingScreen");
    see("League of Delos");
    EXPECT_FALSE(find<EditBar>());
}

TEST_F(AllianceStory, WhoHasLeftWithoutHearingOfItIsWithTheFinder) {
    enter("war");
    open("AllianceSettingsScreen");
    scrollDown();
    go("Leave alliance");
    // The server has carried out the leave, but the answer is lost. After Retry the client must
    // see that it is out and not ask for the properties of an alliance it has left.
    servers().add({.kind = Fault::Cut, .call = "ApiAlliance.leaveAlliance"});
    go("OK");
    takeCalls();
    go("Retry");
    see("Alliances near you");
    EXPECT_THAT(takeCalls(), testing::Not(testing::Contains("ApiAlliance.getProperties")));
}

TEST_F(AllianceStory, LookingForAHome) {
    enterMap("classic", R"({"worlds": {"de1": {
        "alliances": {"3": {"recruitment_state": "application"}},
        "players": {"870": {"name": "Priam", "alliance_id": 2}, "871": {"name": "Paris", "alliance_id": 3},
                    "872": {"name": "Helena", "alliance_id": 4}},
        "other_towns": {"870": {"name": "Abdera", "player_id": 870, "points": 900, "island_id": 2, "place": 6},
                        "871": {"name": "Lyrnessos", "player_id": 871, "points": 900, "island_id": 3, "place": 5},
                        "872": {"name": "Therapne", "player_id": 872, "points": 900, "island_id": 3, "place": 6}}}}})");
    inWorld([&](practice::World& world) {
        // exchange gives the first town 850 and leaves 0 for the others, so the sum is 850 however
        // many towns there are.
        std::int64_t points = 850;
        for (const practice::Id town : world.townsOf(get<PlayerModel>().playerId))
            world.find("towns", town)->insert_or_assign("points", std::exchange(points, 0));
    });
    openTown(870, "info");
    go("Sons of Herakles");
    see("You need at least 2000 points to join this alliance.");
    see("You have 850 points right now.");
    scrollDown();
    tap("Join");
    EXPECT_FALSE(get<AllianceModel>().get_isInAlliance());
    back();

    openTown(871, "info");
    go("Bronze Shields");
    scrollDown();
    go("Apply");
    EXPECT_EQ(find<FormStageText>()->get_text(), "Greetings! I would like to stand by you.");
    tap("Greetings!");
    key("control+a");
    type("I bring forty ships.");
    // What was typed must outlive leaving the form, so that Apply doesn't start with the greeting
    // again.
    back();
    back();
    go("Apply");
    EXPECT_EQ(find<FormStageText>()->get_text(), "I bring forty ships.");
    servers().add({.kind = Fault::Cut, .call = "ApiAllianceFinder.sendApplication"});
    go("#editBar.0");
    practice::Id leader = 0;
    inWorld([&](practice::World& world) {
        for (const practice::Id member : practice::membersOf(world, 3))
            if (practice::isLeading(*world.find("players", member))) leader = member;
    });
    // The application has arrived though its answer was cut, and is accepted before Retry.
    // Repeating it would make no sense for a member, so the client leads back to the town.
    let(leader, "ApiAllianceApplication.accept", {{"application_id", latest("alliance_applications")}});
    go("Retry");
    see("Lyrnessos");
    openTown(871, "info");
    EXPECT_EQ(get<AllianceModel>().get_allianceId(), 3);
    open("UIMapView");
    EXPECT_EQ(onMap(872)->relationStatus, "partner");

    // With alliance 2 closed, the join button that is tapped below belongs to alliance 4.
    inWorld(
        [](practice::World& world) { world.find("alliances", 2)->insert_or_assign("recruitment_state", "closed"); });
    open("AllianceSettingsScreen");
    scrollDown();
    go("Leave alliance");
    go("OK");
    see("Alliances near you");
    go("#join");
    see("joined the alliance");
    EXPECT_EQ(get<AllianceModel>().get_allianceId(), 4);

    openTown(872, "info");
    go("Wine-Dark Sails");
    scrollDown();
    go("Message to leader");
    std::set<std::string> leaders, recipients;
    inWorld([&](practice::World& world) {
        for (const practice::Id member : practice::membersOf(world, 4))
            if (const auto& player = *world.find("players", member); practice::hasRight(player, "leader"))
                leaders.insert(practice::text(player, "name"));
    });
    // The recipients are one string with semicolons in between. Sets are compared, so their order
    // doesn't matter.
    std::istringstream names(get<MessagesModel>().get_selectedMessageVO()->senderName);
    for (std::string name; std::getline(names, name, ';');) recipients.insert(name);
    EXPECT_EQ(recipients, leaders);
    back();
    scrollDown();
    go("Leave");
    go("OK");
    EXPECT_EQ(get<AllianceModel>().get_isInAlliance(), false);
    scrollDown();
    go("Join");
    scrollDown();
    see("Leave");

    inWorld([&](practice::World& world) {  // all other members leave the alliance first
        for (const practice::Id member : practice::membersOf(world, 4))
            if (member != get<PlayerModel>().get_playerCredentials()->playerId)
                world.find("players", member)->insert_or_assign("alliance_id", 0);
    });
    // The last member leaves, and with him the alliance goes, so its profile can't stay open.
    go("Leave");
    go("OK");
    seeNo("Alliance profile");
}

}  // namespace
}  // namespace korvadia
