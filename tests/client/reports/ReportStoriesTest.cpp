/*
 * Plays stories about reports through the client's screens against a practice server, and checks
 * what the player sees. Most tests enter a prepared world, open a list or a single report, tap or
 * wheel through it, and compare rows, texts or recorded calls with the expected outcome. The
 * fixture's helpers read some facts from the client's models and others from what is drawn, since
 * a right model does not prove a right screen. Where a call is to fail or be late, its fault is
 * queued on the servers before the step that sends it.
 */
#include "../islandmap/MapTest.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/ViewStates.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/premium/DataAdvisor.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "models/reports/ReportStatusModel.h"
#include "practice/features/reports/Reports.h"
#include "screens/reports/ReportView.h"
#include "server/sync/RemoteNotificationModel.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/lists/PagedList.h"
#include "ui/text/Label.h"
#include "widgets/activity/ActivityButtonUi.h"

namespace korvadia {
namespace {

class ReportStory : public MapTest {
protected:
    int unread() { return get<ReportStatusModel>().get_reportStatusData().numberOfNewReports; }
    // Goes through the texts drawn at this moment and takes the first that lies within the message
    // hub's button. Without one the result is empty, which the tests expect when nothing is
    // unread.
    std::string unreadOnButton() {  // the number on the HUD's button
        const Sight sight = script().player.look();
        for (const auto* text : sight.texts())
            if (const auto* button = around<ActivityButtonUi>(text->view);
                button && button->get_name() == ActivityButtonUi::MESSAGE_HUB)
                return Sight::textOf(*text);
        return "";
    }
    int rows() { return find<PagedList>()->get_dataProvider()->get_length(); }
    // Places count from 0 in the data provider's order. Tests set selected on the result to choose
    // a report without tapping its row.
    Ref<ReportData> row(int place) { return as<ReportData>(find<PagedList>()->get_dataProvider()->getItemAt(place)); }
    // Leaves the map open and zoomed, so a caller that wants the report list afterwards must open
    // it again.
    bool isSmokeOnMap() {
        open("UIMapView");
        zoomTo(0.3);
        return withPicture("town_smoke") != nullptr;
    }
    void followLink(const std::string& publicId) {
        get<HtmlTextLinkHelper>().performActionFrom("report_overlay," + publicId, {});
        rest();
    }
    void tapEditButton(int place) {  // 3 is the button at the right, which publishes
        auto* const bar = find<KorvaEditBar>();
        pass(1);
        // The first three buttons are measured from the left edge: before scaling, place 0 lies at
        // 56, place 1 at 158 and place 2 at 260. The fourth is measured from the right edge and so
        // moves with the bar's width.
        const double x = place < 3 ? scaled(56 + 102 * place) : bar->get_width() - scaled(56);
        tap(bar->toStage({x, double(scaled(38))}));
    }
    void scrollDown() { play("rest\n wheel 320,600 -60\n rest"); }
};

// The attack arrives after 60 seconds. Of the 40 swords 10 are lost against 20 behind no wall, and
// the defenders lose all 20, which gives the numbers that the report must show.
TEST_F(ReportStory, AfterTheBattle) {
    enter(
        R"({"towns": [{"name": "Sparta", "island_id": 1, "place": 5, "buildings": {"storage": 20}}, {"name": "Korinth"}],
        "records": {"movements": [{"type": "attack", "origin_town": 0, "target_town_id": 811, "arrival_in": 60,
            "units": {"sword": 40}}]},
        "any_world": {"players": {"801": {"name": "Nestor Lord of All the Messenian Horses and Ships"}},
            "other_towns": {"811": {"name": "Pylos", "player_id": 801, "points": 900, "island_id": 1, "place": 6,
                "buildings": {"wall": 0, "storage": 10}, "units": {"sword": 20},
                "resources": {"wood": 9999, "stone": 9999, "iron": 9999}}}}})");
    EXPECT_EQ(unreadOnButton(), "");
    pass(70);
    EXPECT_EQ(unreadOnButton(), "1");
    // The first request for the report is cut, so the report can appear only after the tap on
    // "Retry".
    servers().add({.kind = practice::Fault::Cut, .call = "ApiReports.get"});
    tap("#message");
    tap("Sparta attacks Pylos");
    tap("Retry");
    see("Troop report");
    play("town 1\n rest");
    see("Troop report");
    for (const char* text : {"Morale: 100%", "Luck: 0%"}) see(text);
    play("wheel 320,600 -3\n rest");
    for (const char* text : {"40", "-10"}) EXPECT_THAT(texts(), testing::Contains(text));
    scrollDown();
    for (const char* text : {"20", "-20"}) EXPECT_THAT(texts(), testing::Contains(text));
    EXPECT_EQ(std::ranges::count(texts(), "100"), 3);
    checkPicture();  // the player's name is long, and must still fit
    play("wheel 320,600 60\n rest");
    tap("Pylos");
    see("Name:");
    back();
    open("ReportsScreen");
    EXPECT_EQ(row(0)->status, "read");
    EXPECT_EQ(unreadOnButton(), "");
}

TEST_F(ReportStory, OfATownWithoutTroopsSaysSo) {
    enter(R"({"towns": [{"name": "Sparta", "island_id": 1, "place": 5}],
        "records": {"movements": [
            {"type": "attack", "origin_town": 0, "target_town_id": 811, "arrival_in": 60, "units": {"sword": 5}},
            {"type": "spy", "origin_town": 0, "target_town_id": 811, "arrival_in": 60, "iron": 500}]},
        "any_world": {"other_towns": {"811": {"name": "Pylos", "points": 900, "island_id": 1, "place": 6, "units": {}}}}})");
    pass(70);
    for (const auto& [fault, report] : {std::pair{"none", "Sparta attacks Pylos"},
                                        {"none", "Sparta spies on Pylos"},
                                        {"lean", "Sparta spies on Pylos"}}) {
        play(std::string("fault ") + fault);
        open("ReportsScreen");
        tap(report);
        play("rest\n wheel 320,600 -6\n rest");
        EXPECT_TRUE(shows("No units available")) << report << ", fault " << fault;
        back();
    }
}

// Follows the sizes of two lists. After one report is published and another deleted, the list to
// publish has publishable - 2 rows, but the inbox still has all - 1, because a published report
// stays in the inbox.
TEST_F(ReportStory, ShownToOthers) {
    enter("reports");
    open("ReportsScreen");
    const int all = rows();
    tapEditButton(3);
    see("Tap on the report you want to publish");
    EXPECT_LT(rows(), all);
    const int publishable = rows();
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiReports.publishReport"});
    tap("Sparta spies on");
    tap("All");
    tap("Resources");
    tap("Save");
    pass(5);
    tap("Save");
    seeNo("What may be shown?");
    EXPECT_EQ(rows(), publishable - 1);
    tap("Edit");
    row(0)->selected = true;
    tapEditButton(2);
    tap("OK");
    rest();
    EXPECT_EQ(rows(), publishable - 2);
    tapEditButton(3);
    EXPECT_EQ(rows(), all - 1) << "what is deleted here is no longer in the inbox";

    open("PublishedReportsScreen");
    const auto published = row(0);
    tap("Sparta spies on");
    see("Spy report");
    scrollDown();
    see("Resources");
    see("Unpublish");

    // By its link the same report must look as it does to others, without the resources and
    // without the button to withdraw it. It is scrolled first, as a text may be missing merely
    // because it is out of view.
    followLink(published->publicId);
    see("Spy report");
    scrollDown();
    EXPECT_FALSE(shows("Resources"));
    EXPECT_FALSE(shows("Unpublish"));
}

TEST_F(ReportStory, PublishedOnceOnASlowConnection) {
    enter("reports");
    open("ReportsScreen");
    tapEditButton(3);
    tap("Sparta spies on");
    const Point save = script().player.placeOfText("Save");
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 5000, .call = "ApiReports.get"});
    // Empties the record of calls, so that the count below starts with this Save.
    takeCalls();
    tap("Save");
    // After 2 of the 5 seconds of delay the first Save is still under way, so the touch that
    // follows is the one that must not publish again. The next 10 seconds outlast the delay.
    pass(2);
    script().player.touch({save}, 0.05);
    pass(10);
    seeNo("What may be shown?");
    EXPECT_EQ(std::ranges::count(takeCalls(), "ApiReports.publishReport"), 1);
    EXPECT_FALSE(script().player.isKeptWaiting());

    open("PublishedReportsScreen");
    const int all = rows();
    tap(find<KorvaButton>());
    tap("Kedropolis attacks your support");
    tap("OK");
    rest();
    EXPECT_EQ(rows(), all - 1);
    followLink("r3");
    see("This report is not published.");
}

// Gives up a publication whose call is cut, opens another report and lets a minute go by. Nothing
// left over from the first report may close the second.
TEST_F(ReportStory, ALateAnswerAboutAReportClosesNoOther) {
    enter("reports");
    open("ReportsScreen");
    tapEditButton(3);
    tap("Sparta spies on");
    for (const char* const call : {"ApiReports.publishReport", "ApiNotifications.mobileDummyFetch"})
        servers().add({.kind = practice::Fault::Cut, .call = call});
    play("tap \"Save\"\n tap \"Cancel\"\n rest\n tap \"Cancel\"\n rest");
    back();
    tap("Thaleia casts Earthquake");
    see("Scouted units");
    pass(61);
    EXPECT_TRUE(shows("Scouted units"));
}

TEST_F(ReportStory, TheNextReportTakesThePlaceOfTheOneBefore) {
    enter("reports");
    open("ReportsScreen");
    std::vector<Ref<ReportData>> reports;
    for (const int place : {0, 1}) reports.push_back(row(place));
    DataAdvisor::setInitialData({});  // a world may have no data about the advisors
    for (const auto& report : reports) {
        // Sent without going back in between, so the second report arrives while the first is
        // still open.
        get<NavigationSignal>().dispatch(ReportNavigationTarget::chain(ViewStates::REPORT_DETAIL, report));
        rest();
        see(report->subject);
    }
    EXPECT_FALSE(shows(reports[0]->subject));
}

TEST_F(ReportStory, AShortReportLiesOnALowPaper) {
    enter("reports");
    const auto upperEdge = [&](const char* report) {
        open(report);
        return find<ReportView>()->boundsIn(nullptr).y;
    };
    const double whole = upperEdge("ReportsDetailOverlayScreen");
    EXPECT_GT(upperEdge("ReportsDetailOverlayScreen.trade"), whole + 100);
    EXPECT_EQ(upperEdge("ReportsDetailOverlayScreen"), whole);
}

TEST_F(ReportStory, AFullBox) {
    enter("reports");
    EXPECT_TRUE(isSmokeOnMap());
    open("ReportsScreen");
    // Puts a report into the server's world directly, so the client has to ask before it knows of
    // it. The player is taken from the first report in the table, which must therefore not be
    // empty.
    const auto receive = [&](const char* subject) {
        inWorld([&](practice::World& world) {
            const auto player = practice::whole(world.table("reports").begin()->second, "player_id");
            sendReport(world, {{"player_id", player}, {"type", "peace"}, {"subject", subject}});
        });
    };
    receive("Peace with the Bronze Shields");
    tapEditButton(3), tapEditButton(3);  // opens the list to publish, and goes back
    // The entry "More..." stands at the end of the list. A new page pushes that end further down,
    // so the view must follow before the loop can tell whether another page remains.
    do {
        scrollDown();
        tap("More...");
        rest();
        scrollDown();
    } while (shows("More..."));
    see("Pylos supports Sparta");
    see("You have 25 reports that can only be accessed");
    // The first page comes almost at once and the next after 3 seconds, so the look after 2
    // seconds falls between the two. Even then the notice about the locked reports must stay.
    for (const int milliseconds : {1, 3000})  // for the first page and for the next
        servers().add({.kind = practice::Fault::Delay, .milliseconds = milliseconds, .call = "ApiReports.getList"});
    receive("Peace with Pylos");
    get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
    pass(2);
    EXPECT_TRUE(shows("You have 25 reports that can only be accessed"));
    pass(3);

    const int all = rows();
    play("wheel 320,600 10\n rest");
    const double left = find<PagedList>()->get_verticalScrollPosition();
    play("tap 320,600\n rest\n back\n rest");
    EXPECT_EQ(rows(), all);
    EXPECT_EQ(find<PagedList>()->get_verticalScrollPosition(), left);
    EXPECT_TRUE(shows("You have 25 reports that can only be accessed"));
    // A report that came with two pages would make the set smaller than the list: 30 rows with one
    // repeated give 29 IDs.
    std::set<int> ids;
    for (int place = 0; place < all; ++place) ids.insert(row(place)->id);
    EXPECT_EQ(ids.size(), all);

    tap("Edit");
    tapEditButton(0);  // selects all reports
    tapEditButton(1);  // marks them as read
    rest();
    EXPECT_EQ(unread(), 0);  // the new report is in the list, too
    EXPECT_EQ(rows(), all);

    EXPECT_EQ(row(0)->subject, "Peace with Pylos");
    EXPECT_EQ(row(2)->reportType, "fight");
    const double place = find<PagedList>()->get_verticalScrollPosition();
    EXPECT_GT(place, 0);
    tap("Edit");
    row(2)->selected = row(all - 1)->selected = true;
    tapEditButton(2);
    servers().add({.kind = practice::Fault::Cut, .call = "ApiReports.deleteMany"});
    play("tap \"OK\"\n tap \"Retry\"\n rest");
    EXPECT_EQ(rows(), all - 2);
    // Half the old position leaves room for the rows that are gone, but still rules out a jump to
    // the top.
    EXPECT_GT(find<PagedList>()->get_verticalScrollPosition(), place / 2);  // the list keeps its scroll position
    EXPECT_FALSE(isSmokeOnMap());

    open("ReportsScreen");
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiReports.deleteMany"});
    tap("Edit");
    row(1)->selected = true;
    takeCalls();
    tapEditButton(2);
    tap("OK");
    pass(5);
    // the client checks whether the reports are gone already
    EXPECT_THAT(takeCalls(), testing::Contains("ApiReports.getList"));
}

}  // namespace
}  // namespace korvadia
