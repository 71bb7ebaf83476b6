#include <gmock/gmock.h>

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/ViewStates.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "models/reports/ReportStatusModel.h"
#include "support/GameTest.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/lists/PagedList.h"
#include "ui/text/Label.h"

namespace korvadia {
namespace {

class ReportStory : public GameTest {
protected:
    int unread() { return get<ReportStatusModel>().get_reportStatusData().numberOfNewReports; }
    int rows() { return find<PagedList>()->get_dataProvider()->get_length(); }
    void followLink(const std::string& publicId) {
        get<HtmlTextLinkHelper>().performActionFrom("report_overlay," + publicId, {});
        rest();
    }
    void tapEditButton(int place) {  // 3: the one at the right, which publishes
        auto* const bar = find<KorvaEditBar>();
        pass(1);
        const double x = place < 3 ? scaled(56 + 102 * place) : bar->get_width() - scaled(56);
        tap(bar->toStage({x, double(scaled(38))}));
    }
    void scrollDown() { play("rest\n wheel 320,600 -60\n rest"); }
};

TEST_F(ReportStory, AfterTheBattle) {
    enter("reports");
    const int before = unread();
    open("ReportsScreen");
    servers().add({.kind = practice::Fault::Cut, .call = "ApiReports.get"});
    tap("Sparta attacks Reed Harbor");
    tap("Retry");
    see("Troop report");
    play("town 1\n rest");
    see("Troop report");
    for (const char* text : {"Morale: 85%", "Luck: -7.5%", "City wall: 12 (-3)"}) see(text);
    tap("Reed Harbor");
    see("Name:");
    back();
    open("ReportsScreen");
    EXPECT_EQ(unread(), before - 1);
    EXPECT_EQ(as<ReportData>(find<PagedList>()->get_dataProvider()->getItemAt(0))->status, "read");
}

TEST_F(ReportStory, ShownToOthers) {
    enter("reports");
    open("ReportsScreen");
    const int all = rows();
    tapEditButton(3);
    see("Please tap on a report you want to publish");
    EXPECT_LT(rows(), all);
    const int publishable = rows();
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiReports.publishReport"});
    tap("Sparta spies on");
    tap("All");
    tap("Resources");
    tap("Save");
    pass(5);
    tap("Save");
    seeNo("Which contents may be displayed?");
    EXPECT_EQ(rows(), publishable - 1);
    tapEditButton(3);
    EXPECT_EQ(rows(), all);

    open("PublishedReportsScreen");
    const auto published = as<ReportData>(find<PagedList>()->get_dataProvider()->getItemAt(0));
    tap("Sparta spies on");
    see("Spy report");
    scrollDown();
    see("Resources");
    see("Unpublish");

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
    takeCalls();
    tap("Save");
    pass(2);
    script().player.touch({save}, 0.05);
    pass(10);
    seeNo("Which contents may be displayed?");
    EXPECT_EQ(std::ranges::count(takeCalls(), "ApiReports.publishReport"), 1);
    EXPECT_FALSE(script().player.isKeptWaiting());

    open("PublishedReportsScreen");
    const int all = rows();
    tap(find<KorvaButton>());
    tap("Reed Harbor attacks your support");
    tap("OK");
    rest();
    EXPECT_EQ(rows(), all - 1);
    followLink("r3");
    see("This report is not published.");
}

TEST_F(ReportStory, TheNextTakesThePlaceOfTheOneBefore) {
    enter("reports");
    open("ReportsScreen");
    std::vector<Ref<ReportData>> reports;
    for (const int row : {0, 1})
        reports.push_back(as<ReportData>(find<PagedList>()->get_dataProvider()->getItemAt(row)));
    for (const auto& report : reports) {
        get<NavigationSignal>().dispatch(ReportNavigationTarget::chain(ViewStates::REPORT_DETAIL, report));
        rest();
        see(report->subject);
    }
    EXPECT_FALSE(shows(reports[0]->subject));
}

TEST_F(ReportStory, AFullBox) {
    enter("reports");
    open("ReportsScreen");
    for (int page = 1; page < 4; ++page) {
        scrollDown();
        tap("More...");
        rest();
    }
    scrollDown();
    see("Pylos supports Sparta");
    see("You have 25 reports that can only be accessed");
    EXPECT_FALSE(shows("More..."));

    const int all = rows();
    tap("Edit");
    tapEditButton(0);  // all of them
    tapEditButton(1);  // are marked as read
    rest();
    EXPECT_EQ(unread(), 0);
    EXPECT_EQ(rows(), all);

    play("wheel 320,600 90\n rest");
    const auto first = as<ReportData>(find<PagedList>()->get_dataProvider()->getItemAt(0));
    tap("Edit");
    first->selected = true;
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiReports.deleteMany"});
    for (const int left : {all, 26}) {  // the list begins anew
        tapEditButton(2);
        tap("OK");
        pass(5);
        rest();
        EXPECT_EQ(rows(), left);
    }
    EXPECT_NE(as<ReportData>(find<PagedList>()->get_dataProvider()->getItemAt(0))->id, first->id);
}

}  // namespace
}  // namespace korvadia
