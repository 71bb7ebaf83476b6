/*
 * Checks where the procession of figures stands and when it is clear rather than faint. One test
 * works on a page built here, whose text grows, hides and scrolls above a foot; the others open
 * screens of the game, with late or failed answers and sliding pages among them. Each acts, lets
 * things settle with rest() or stops partway with pass(), and then asks the procession it finds.
 * Settings are chosen before enter(), so that the game starts with them.
 */
#include "assets/AssetLoadedTileImage.h"
#include "controls/ValidationQueue.h"
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/frames/Procession.h"
#include "ui/frames/SimpleBackground.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {
namespace {

// A page with a scrolling text, above a button at the foot.
struct Page : LayoutGroup {
    // The views declared below are made in that order before this body runs. So foot exists when
    // the scroller is anchored to it, and ground is the first child, beneath the rest.
    Page() : LayoutGroup(make<AnchorLayout>()) {
        foot->anchor().sides(0).bottom(0);
        scroller->anchor().sides(0).top(0).bottom(0, foot);
        ground->anchor().fill();
        ground->showProcessionOf("barracks", *this);
    }
    SimpleBackground* ground = add<SimpleBackground>();
    KorvaScrollContainer* scroller = add<KorvaScrollContainer>(column());
    Label* text = scroller->add<Label>("", "MULTILINE YELLOW_TEXT");
    KorvaButton* foot = add<KorvaButton>("Attack", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
};

struct ProcessionTest : GameTest {
    ProcessionTest() { settings.width = 1080, settings.height = 2340, settings.dpi = 440; }

    // Searches anew at each call, as another screen may have brought another procession. A missing
    // one also counts as not clear, so a false result alone does not prove that figures are there.
    bool isClear() {
        const auto* const procession = find<Procession>();  // null: there was no room for the figures
        return procession && procession->get_isClear();
    }
};

TEST_F(ProcessionTest, StandsBetweenTheTextAndTheFoot) {
    enter();
    auto* const page = show<Page>();
    // The count is lowered before it is tested, so write(12) joins eleven further lines to the
    // first and gives twelve.
    const auto write = [&](int lines) {
        std::string text = "Sing, O goddess";
        while (--lines > 0) text += "\nSing, O goddess";
        page->text->set_text(text);
        rest();
    };
    write(1);
    auto* const procession = find<Procession>();
    EXPECT_TRUE(procession->get_isClear());
    EXPECT_NEAR(procession->boundsIn(page).bottom(), page->foot->get_y(), 1);

    auto* const seal = page->add<Label>("Sealed", "YELLOW_TEXT");
    // At 0 the label touches the foot, at 200 it floats above it; in both cases the procession
    // must end at the label's top.
    for (const int above : {0, 200}) {
        seal->anchor().bottom(above, page->foot);
        rest();
        EXPECT_NEAR(procession->boundsIn(page).bottom(), seal->get_y(), 1)
            << "the procession follows the view below it";
    }
    // With the label gone, the foot is again the view below, against which the last position is
    // measured.
    seal->removeFromParent(true);
    rest();

    write(12);
    // Hidden text lets the palmettes rise into its box, so their top is not below its bottom;
    // shown again, it pushes them back down.
    for (const bool isShown : {false, true}) {  // hiding the text must not change its room
        page->text->set_visible(isShown);
        rest();
        const double top = find<AssetLoadedTileImage>()->boundsIn(page).y;
        EXPECT_EQ(top > page->text->boundsIn(page).bottom(), isShown);
    }

    write(20);  // the text arrives late
    EXPECT_TRUE(procession->get_isClear());
    const auto* const palmettes = find<AssetLoadedTileImage>();
    EXPECT_GT(palmettes->boundsIn(page).y, page->text->boundsIn(page).bottom());
    EXPECT_NEAR(palmettes->boundsIn(page).bottom(), procession->boundsIn(page).y, 1);
    // Twenty lines fit above the figures on the full page but not at six tenths of its height.
    page->set_height(page->get_height() * 0.6);
    rest();
    EXPECT_FALSE(procession->get_isClear());

    write(200);
    int looks = 0;
    // Adds 1 when the updated control is this very procession and 0 for others, so looks counts
    // its updates alone. It is compared before the text changes, since that change does concern
    // the procession.
    ValidationQueue::instance().updated.add(this, [&](const Control& control) { looks += &control == procession; });
    page->scroller->scrollToPosition(NOT_SET, page->scroller->get_maxVerticalScrollPosition());
    rest();
    EXPECT_EQ(looks, 0) << "the procession does nothing while the page scrolls";
    EXPECT_FALSE(procession->get_isClear());
    EXPECT_NEAR(procession->boundsIn(page).bottom(), page->foot->get_y(), 1);
    page->text->set_text("Sing");
    // Runs a single validation by hand instead of rest(), which could hide a procession that turns
    // clear a frame late.
    stage().validate.dispatch();
    EXPECT_TRUE(procession->get_isClear()) << "in the same frame";
    write(1);
    EXPECT_TRUE(procession->get_isClear());
}

TEST_F(ProcessionTest, IsClearWhereNothingReachesDownToIt) {
    enter("empire");
    const struct {
        const char* screen;
        bool isClearThere;
    } screens[] = {{"AlliancePactListScreen", true},  // with a single pact
                   {"AllianceMemberListScreen", false},
                   {"BuildingOrderQueueOverlayScreen", true},  // a sentence on parchment
                   {"BuildingInfoScreen", false}};
    // Each screen is left with back() before the next one opens, so that isClear() does not judge
    // the one before.
    for (const auto& [screen, isClearThere] : screens) {
        SCOPED_TRACE(screen);
        open(screen);
        rest();
        EXPECT_EQ(isClear(), isClearThere);
        back();
    }
    // Within one screen the tabs alone must change the answer, and in both directions.
    open("AlliancePactListScreen");
    tap("Members");
    rest();
    EXPECT_FALSE(isClear());
    tap("Pacts");
    rest();
    EXPECT_TRUE(isClear());
}

TEST_F(ProcessionTest, GivesWayAgainAfterAWayBack) {
    settings.poseAs("android");
    enter("wonders");
    open("AllianceWonderListScreen");
    tap("Lighthouse of Alexandria");
    rest();
    EXPECT_TRUE(isClear());
    back();
    rest();
    // The list was left for a detail where the procession is clear; that answer must not linger
    // after the return.
    EXPECT_FALSE(isClear());
}

TEST_F(ProcessionTest, WaitsFaintlyForWhatIsRead) {
    enter("empire");
    tap("Menu");
    rest();
    // The delay is set before the tap that asks for data, so that pass(0.4) ends while the answer
    // is still awaited.
    play("fault delay 600");
    tap("Alliance");
    pass(0.4);
    EXPECT_FALSE(isClear());
    see("Pact events");
    rest();
    EXPECT_TRUE(isClear());
    // Measured again at each call, to compare the place before the tab is changed with that during
    // the wait.
    const auto topOfPalmettes = [this] { return find<AssetLoadedTileImage>()->boundsIn(nullptr).y; };
    const double before = topOfPalmettes();
    play("fault delay 600");
    tap("Members");
    // Unlike a screen just opened, which waits faintly, a tab change keeps the former state and
    // exact height until the new list is there.
    pass(0.3);
    EXPECT_TRUE(isClear()) << "the procession stays as it was";
    EXPECT_EQ(topOfPalmettes(), before);
    see("Leonidas");
    rest();
    EXPECT_FALSE(isClear());

    back();
    tap("Menu");
    rest();
    play("fault delay 600");
    tap("Messages");
    pass(0.4);
    EXPECT_FALSE(isClear()) << "below tabs, but the list is still to come";
}

TEST_F(ProcessionTest, StaysFaintBehindAPageThatSlides) {
    settings.width = 640, settings.height = 960, settings.dpi = 320;
    enter("empire");
    open("PlayerProfileScreen.grown");
    // The Ref holds the profile page's procession while that page slides out and in again, whereas
    // isClear() asks the one found at that moment.
    const Ref procession = find<Procession>();
    ASSERT_FALSE(procession->get_isClear());
    tap("#towns");
    pass(0.3);
    EXPECT_FALSE(procession->get_isClear()) << "on its way out";
    rest();
    EXPECT_TRUE(isClear()) << "below the few towns";
    play("back");
    pass(0.3);
    EXPECT_FALSE(procession->get_isClear()) << "on its way in";
}

TEST_F(ProcessionTest, GivesWayToWhatIsReadAtTheSecondTry) {
    settings.width = 640, settings.height = 960, settings.dpi = 320;
    enter("reports");
    // The request is cut before the screen opens, so its text arrives only after Retry, and the
    // procession must take account of it then.
    play("fault cut ApiReports.get\n try open ReportsDetailOverlayScreen.wonder_won\n tap \"Cancel\"");
    tap("Retry");
    see("Keep on fighting!");
    EXPECT_FALSE(isClear());
}

}  // namespace
}  // namespace korvadia
