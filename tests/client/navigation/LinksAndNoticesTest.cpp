/*
 * Checks two ways into a screen that the player doesn't take through the menus: links inside texts
 * and notices sent by the server. A link becomes a navigation object, and the text it came from
 * travels along so that back finds it again, even if the target is gone. A notice is told by the
 * practice world, fetched, shown once and then deleted. Recorded server calls and ordered faults
 * show whether the client asked, deleted or coped with a refusal.
 */
#include "Screens.h"
#include "foundation/Config.h"
#include "models/account/GameDataInitializer.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/map/TargetElementVO.h"
#include "models/player/PlayerModel.h"
#include "models/quests/QuestModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "practice/World.h"
#include "practice/features/activities/Notices.h"
#include "screens/map/UIMapView.h"
#include "server/sync/NotificationVO.h"
#include "server/sync/RemoteNotificationModel.h"
#include "shell/navigation/MainUI.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia::tried {
namespace {

using testing::Contains;
using testing::Not;

class LinkTest : public NavigationTest {
protected:
    // Performs the link and returns what it asked the navigation for, or null if it asked for
    // nothing. With several requests the last one counts. The navigation still takes place, so the
    // caller ends up on the new screen.
    Ref<INavigationObject> follow(const std::string& link, const Ref<NavigationChain>& from = {}) {
        Ref<INavigationObject> way;
        Listener ear;
        get<NavigationSignal>().add(&ear, [&](Ref<INavigationObject> asked) { way = asked; });
        get<HtmlTextLinkHelper>().performActionFrom(link, from);
        return way;
    }
};

TEST_F(LinkTest, EachActionLeadsToItsScreen) {
    enter();
    const std::string view = "de.dravenholt.korvadia.view.";
    // The player's own id leads to another screen than a foreign one, and a surplus parameter, as
    // in "report_overlay,abc,more", does no harm.
    const std::pair<std::string, std::string> links[]{
        {"AdvisorOverlayScreen", "overlay.OverlayFrame.AdvisorOverlayScreen"},
        {view + "allianceProfile,3", view + "allianceProfile"},
        {view + "island_info,4", view + "island_info"},
        {view + "wonders,x", view + "wonders"},
        {view + "player_profile,987654", view + "player_profile"},
        {view + "player_profile," + std::to_string(get<PlayerModel>().playerId), view + "player_own_profile"},
        {"temple_screen,987654", view + "citydetail"},
        {"support_tool,42", "overlay.OverlayFrame.SupportToolScreen"},
        {"report_overlay,abc,more", "popup.BasePopupOverlayScreen.ReportsDetailOverlayScreen"},
    };
    for (const auto& [link, screen] : links) {
        const auto way = follow(link);
        // A link without any effect gives an empty id here, so it fails with its text instead of
        // crashing.
        EXPECT_EQ(way ? way->get_viewstateId() : "", screen) << link;
    }
    const auto report = as<NavigationChain>(follow("report_overlay,abc"))->targetAs<ReportNavigationTarget>();
    EXPECT_EQ(report->reportData->publicId, "abc");
    // An empty link and a known action in capitals both lead nowhere: names are matched by case.
    EXPECT_FALSE(follow("") || follow("SUPPORT_TOOL,1"));

    const auto town = as<NavigationVO>(follow(view + "citydetail,55"));
    EXPECT_EQ(town->deeplinkData.as<Ref<TargetElementVO>>()->id, 55);
    EXPECT_EQ(town->get_topmostViewstackItem(), "info");
    follow("UIMapView,12.7,3");
    rest();
    const DisplayObject* arrow = find<UIMapView>()->get_viewport()->childNamed("positionArrow");
    // The fraction is cut off, not rounded: 12.7 becomes 12.
    EXPECT_EQ(Point(arrow->get_x(), arrow->get_y()), Point(12, 3));
}

TEST_F(LinkTest, BackLeadsToTheTextThroughWhateverWasOpened) {
    enter();
    const auto text = make<NavigationChain>(ViewStates::INVENTORY);
    // Both rounds open a profile from the inventory's text and another screen on top. The first
    // back must not skip the profile; after it, back leads to the inventory, but closing
    // everything leads to the map.
    for (const auto wayOut : {ViewStates::BACK, ViewStates::CLOSE_ALL_OVERLAYS}) {
        go(ViewStates::INVENTORY);
        follow(std::string(ViewStates::ALLIANCE_PROFILE) + ",3", text);
        go(ViewStates::NYI);
        back();
        EXPECT_FALSE(isAt(ViewStates::INVENTORY));
        go(wayOut);
        EXPECT_TRUE(isAt(wayOut == ViewStates::BACK ? ViewStates::INVENTORY : ViewStates::MAP));
    }
    for (const std::string link : {"AdvisorOverlayScreen,priest", "support_tool,42"}) {
        follow(link, text);
        rest();
        back();
        EXPECT_TRUE(isAt(ViewStates::INVENTORY)) << link;
    }

    go(SCROLLS);
    // A place well below the top, to tell a page that was returned to from one opened afresh: back
    // restores 500, while the way over the map starts at 0.
    find<Scrolls>()->get_scrollContainer().set_verticalScrollPosition(500);
    follow(std::string(ViewStates::ALLIANCE_PROFILE) + ",3", make<NavigationChain>(SCROLLS));
    rest();
    back();
    ASSERT_TRUE(isAt(SCROLLS));
    EXPECT_EQ(find<Scrolls>()->get_scrollContainer().get_verticalScrollPosition(), 500);
    // The returned page must have registered its close button again, so that the tutorial can find
    // it by name.
    EXPECT_TRUE(get<TutorialUiRegistry>().getComponentByName(GuideViewNames::SCREEN_CLOSE_BUTTON));
    go(ViewStates::MAP);
    go(SCROLLS);
    EXPECT_EQ(find<Scrolls>()->get_scrollContainer().get_verticalScrollPosition(), 0);
}

TEST_F(LinkTest, BackFromWhatALinkedReportNamesLeadsToTheTextBelowIt) {
    enter();
    const auto report = make<NavigationChain>(ViewStates::SPAWN_INFO_POPUP);  // stands in for the report
    const std::string island = std::string(ViewStates::ISLAND_INFO) + ",4";
    // Once over a page and once over the bare map. Back from the island has to skip the report,
    // leaving no pop-up open.
    for (const auto& below : {ViewStates::INVENTORY, ViewStates::MAP}) {
        go(below);
        go(ViewStates::SPAWN_INFO_POPUP);
        follow(island, report);
        rest();
        back();
        EXPECT_TRUE(isAt(below));
        EXPECT_FALSE(find<MainUI>()->get_hasPopupOpen());
    }
}

TEST_F(LinkTest, ALinkToSomethingThatIsGoneLeadsBackToTheText) {
    enter();
    go(ViewStates::INVENTORY);
    const auto text = make<NavigationChain>(ViewStates::INVENTORY);
    // Each link is paired with the server call that looks up its target; refusing that call makes
    // the target count as gone.
    const std::pair<std::string, std::string> links[]{
        {std::string(ViewStates::ALLIANCE_PROFILE) + ",3", "ApiAlliance.getProfileWithWonders"},
        {std::string(ViewStates::PLAYER_PROFILE) + ",987654", "ApiPlayer.getPlayerProfile"},
        {std::string(ViewStates::CITY_DETAIL) + ",987654", "ApiTownInfo.getInfo"},
        {std::string(ViewStates::ISLAND_INFO) + ",4", "ApiIslandInfo.getInfo"},
        {"report_overlay,abc", "ApiReports.getPublished"}};
    for (const auto& [link, call] : links) {
        play("fault refuse " + call);
        // Empties the record, so that the check below sees just the calls this link caused.
        takeCalls();
        follow(link, text);
        pass(2);
        EXPECT_THAT(takeCalls(), Contains(call));
        EXPECT_TRUE(isAt(ViewStates::INVENTORY)) << link;
        // The failed link may leave neither an empty window nor a waiting state behind.
        EXPECT_FALSE(find<MainUI>()->get_hasPopupOpen() || script().player.isKeptWaiting()) << link;

        // The refusal is ordered anew for a second try, in which the answer comes too late. It
        // must not pull the player from the main menu back to the text.
        play("fault refuse " + call);
        follow(link, text);
        go(ViewStates::MAIN_MENU);  // the player leaves before the answer comes
        pass(2);
        EXPECT_TRUE(isAt(ViewStates::MAIN_MENU)) << link;
        // The next link starts from its text again.
        go(ViewStates::INVENTORY);
    }
}

TEST_F(LinkTest, OnlyAnAddressOfAListedOriginOpensWithoutAWarning) {
    enter();
    std::string opened;
    game().device.window.addressOpened.add(this, [&](const std::string& url) { opened = url; });
    // This list is shared by the whole program, so the test empties it again below.
    Config::URL_WHITELIST = {"https://survey.example"};
    // The listed origin must be followed by the end or by a real separator. A plain comparison of
    // beginnings would accept the last two, whose hosts are different ones; what stands before an
    // @ is not the host.
    for (const auto& [address, isListed] : {std::pair{"https://survey.example", true},
                                            {"https://survey.example?a=1", true},
                                            {"https://survey.example.evil.example/", false},
                                            {"https://survey.example@evil.example", false}})
        EXPECT_EQ(HtmlTextLinkHelper::isWhiteListed(address), isListed) << address;
    // Commas separate a link's parameters, but this address contains one and has to arrive whole.
    follow("external_link,https://survey.example/a,b");
    // Emptied before OK is tapped: the milder question was already chosen when the link was
    // followed. The same origin then gets the stricter one.
    Config::URL_WHITELIST.clear();
    see("You will be forwarded");
    tap("OK");
    EXPECT_EQ(opened, "https://survey.example/a,b");
    follow("external_link,https://survey.example/");
    see("Open external content");
}

class NoticeTest : public GameTest {
protected:
    // The kind is pasted unescaped into the JSON text and decides whether the client shows the
    // notice; subject and text stay the same.
    void announce(const std::string& kind) {
        const std::string params =
            R"({"subject": "A wonder", "text": "The Colossus stands", "notification_type": ")" + kind + "\"}";
        const int player = get<PlayerModel>().playerId;
        inWorld([&](practice::World& world) {
            world.tell(player, {{"type", "mass_notification"}, {"param_id", 4}, {"param_str", params}});
        });
        fetch();
    }
    void fetch() {
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        pass(1);
    }
};

TEST_F(NoticeTest, AMassNoticeOpensOnceWithItsTextAndIsDeleted) {
    enter();
    announce("olympus_has_fallen");
    // A kind the client doesn't show must not be deleted either.
    EXPECT_THAT(takeCalls(), Not(Contains("ApiNotifications.delete")));
    announce("world_wonder_completed");
    see("The Colossus stands");
    EXPECT_THAT(takeCalls(), Contains("ApiNotifications.delete"));
    back();
    // Fetches once more after the notice was closed, since a deletion that failed to take effect
    // would bring it back here.
    fetch();
    EXPECT_FALSE(shows("The Colossus stands"));
}

TEST_F(NoticeTest, ManyNoticesOfOlympusAskForItsPlaceOnce) {
    enter();
    // Drops the calls of the login, which would otherwise be counted below.
    takeCalls();
    inWorld([](practice::World& world) {
        for (int jump = 0; jump < 20; ++jump) practice::tellEverybody(world, "olympus_olympus_jumped");
    });
    fetch();
    // Twenty notices arrive in one fetch and must be answered with a single request, not with
    // twenty.
    EXPECT_EQ(std::ranges::count(takeCalls(), "ApiOlympus.read"), 1);
}

TEST_F(NoticeTest, ANoticeThatComesDuringTheLoginWaitsForTheFirstView) {
    NotificationVO early{.type = "mass_notification", .id = 7};
    early.params =
        JsonValue::parse(R"({"notification_type": "world_wonder_completed", "text": "The Colossus stands"})");
    // Sends the notice in the middle of the login, before there is a view to show it on. It has to
    // be kept until then, not dropped.
    get<GameDataInitializedSignal>().add(this, [&] { get<MassNotificationSignal>().dispatch(early); });
    enter();
    see("The Colossus stands");
}

TEST_F(NoticeTest, ANoticeThatTheWorldKeepsIsToldAtEachLoginUntilItWasShown) {
    // The world holds one notice of a kind that is shown and one that isn't. The first login shows
    // the former, which removes it; the latter stays.
    enter(R"({"records": {"notices": [{"notification_type": "world_wonder_completed", "text": "The Colossus stands"},
                                      {"notification_type": "olympus_has_fallen"}]}})");
    see("The Colossus stands");
    pass(1);
    play("logout");
    int told = 0;
    // Added between the logins so that it counts the second one alone. If the notice already shown
    // were still kept, it would count two.
    get<MassNotificationSignal>().add(this, [&] { ++told; });
    enter();
    fetch();
    EXPECT_FALSE(shows("The Colossus stands"));
    EXPECT_EQ(told, 1);  // only the notice of an unknown kind is reported
}

TEST_F(NoticeTest, ANoticeWhoseDeletionIsRefusedIsNotToldTwice) {
    enter();
    // The notice stays on the server and comes again with the next fetch, so the client itself has
    // to know that it was shown.
    play("fault refuse ApiNotifications.delete");
    announce("world_wonder_completed");
    see("The Colossus stands");
    back();
    fetch();
    pass(3);
    EXPECT_FALSE(shows("The Colossus stands"));
}

TEST_F(NoticeTest, NoNoticeInterruptsTheTutorial) {
    enter("two-towns", R"({"worlds": {"de1": {"quests": true}}})");
    // The notice is held back and not deleted, so it isn't lost if the player leaves during the
    // tutorial.
    announce("world_wonder_completed");
    EXPECT_FALSE(shows("The Colossus stands"));
    EXPECT_THAT(takeCalls(), Not(Contains("ApiNotifications.delete")));
    // Ends the tutorial and then navigates within the same turn, after which the held notice has
    // to open without another fetch.
    game().inTurn([&] {
        get<QuestModel>().disableTutorialGuidance();
        get<NavigationSignal>().to(ViewStates::CLOSE_POP_UP_SCREEN);
    });
    see("The Colossus stands");
}

}  // namespace
}  // namespace korvadia::tried
