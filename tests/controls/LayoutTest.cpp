/*
 * Checks where layouts put their children and how large the groups become. The tests put boxes of
 * fixed size into a group on the stage, run one frame and compare the places in child order. Later
 * changes to anchors, sizes or children must show after just one more frame, also through nested
 * groups. The expected numbers are worked out by hand from gaps, paddings and shares.
 */
#include "controls/ControlsFixture.h"
#include "controls/LayoutGroup.h"
#include "controls/ScrollContainer.h"

namespace korvadia {

struct Box : Control {
    Box(double width, double height) { takeSize(width, height); }
    void draw() override {}
};

struct LayoutTest : ControlsFixture {
    LayoutGroup* add(Ref<Layout> layout) { return stage.add<LayoutGroup>(std::move(layout)); }
    static Rect placeOf(const DisplayObject* view) {
        return {view->get_x(), view->get_y(), view->get_width(), view->get_height()};
    }
    static std::vector<Rect> places(LayoutGroup& group) {
        std::vector<Rect> all;
        for (int i = 0; i < group.numChildren(); ++i) all.push_back(placeOf(group.childAt(i)));
        return all;
    }
};

// GoogleTest finds this function through the namespace of its argument, so a failed comparison
// prints a rectangle as "10,45 280x20".
void PrintTo(const Rect& rect, std::ostream* out) {
    *out << rect.x << "," << rect.y << " " << rect.width << "x" << rect.height;
}

using Rects = std::vector<Rect>;

TEST_F(LayoutTest, AnchorsPlaceAndStretchInAnyOrder) {
    auto* group = add(make<AnchorLayout>());
    group->resize(300, 200);
    auto* text = group->add<Box>(50, 20);
    auto* title = group->add<Box>(100, 30);
    auto* picture = group->add<Quad>(10, 10);
    auto* centered = group->add<Box>(40, 40);
    // The text hangs on the title, which gets its own anchors a line later. The title is at x (300
    // - 100) / 2 - 20 = 80 and ends at y 40, so the text starts at 45 and is 300 - 2 * 10 = 280
    // wide. The picture starts at 80 + 100 + 8 = 188, and its bottom of -4 puts it 4 below the
    // group's edge.
    text->anchor().top(5, title).sides(10);
    title->anchor().top(10).centerX(-20);
    picture->anchor().bottom(-4).left(8, title).percentWidth(10);
    centered->anchor().center();
    frame();
    EXPECT_EQ(places(*group), (Rects{{10, 45, 280, 20}, {80, 10, 100, 30}, {188, 194, 30, 10}, {130, 80, 40, 40}}));

    // An empty value takes an anchor away. Without its right side the text is 50 wide again, not
    // 280, and the picture goes back from its share of 30 to 10. It also follows the title to 200
    // + 100 + 8 = 308.
    text->anchor().right({});
    title->anchor().centerX({}).right(0);
    picture->anchor().percentWidth({});
    frame();
    EXPECT_EQ(places(*group), (Rects{{10, 45, 50, 20}, {200, 10, 100, 30}, {308, 194, 10, 10}, {130, 80, 40, 40}}));
}

TEST_F(LayoutTest, AnAnchoredGroupTakesTheSmallestSizeThatHoldsAll) {
    auto* group = add(make<AnchorLayout>());
    auto* paper = group->add<Quad>(1, 1);
    auto* close = group->add<Box>(30, 30);
    auto* title = group->add<Box>(100, 20);
    auto* content = group->add<Box>(80, 60);
    paper->anchor().fill();
    close->anchor().top(5).right(10);
    title->anchor().top(10).left(10).right(5, close);
    content->anchor().top(8, title).left(6).right(6).bottom(12);
    frame();
    // The top row decides the width of 155, the column of title and content the height of 110. The
    // paper fills the group and adds nothing of its own.
    EXPECT_EQ(placeOf(group), (Rect{0, 0, 10 + 100 + 5 + 30 + 10, 10 + 20 + 8 + 60 + 12}));
    EXPECT_EQ(placeOf(paper), placeOf(group));
    EXPECT_EQ(content->get_width(), group->get_width() - 12);

    // The title had stretched the column. When it shrinks, the column does, too.
    title->set_width(40);
    frame();
    EXPECT_EQ(group->get_width(), 95);
    EXPECT_EQ(paper->get_width(), 95);
}

TEST_F(LayoutTest, AGroupFollowsTheContentOfWhatItStretches) {
    auto* group = add(make<AnchorLayout>());
    auto* sheet = group->add<LayoutGroup>(make<AnchorLayout>());
    auto* scroller = sheet->add<ScrollContainer>(column());
    auto* lines = sheet->add<LayoutGroup>(column());
    sheet->anchor().fill(5);
    scroller->anchor().fill();
    lines->anchor().fill();
    auto* scrolled = scroller->add<Box>(10, 10);
    auto* line = lines->add<Box>(10, 10);
    // The sheet's margin of 5 on both sides adds 10 to the higher of the two stretched children,
    // so a line of 40 gives 50.
    const auto heightWith = [&](Box* box, double height) {
        box->set_height(height);
        frame();
        return group->get_height();
    };
    EXPECT_EQ(heightWith(line, 40), 50);
    EXPECT_EQ(heightWith(line, 90), 100);
    EXPECT_EQ(heightWith(line, 20), 30);
    EXPECT_EQ(heightWith(scrolled, 70), 80);

    // A group that has to scroll keeps its content's place.
    group->set_maxHeight(100);
    EXPECT_EQ(heightWith(scrolled, 300), 100);
    scroller->set_verticalScrollPosition(60);
    EXPECT_EQ(heightWith(scrolled, 400), 100);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 60);
    EXPECT_EQ(heightWith(line, 30), 100);
    EXPECT_EQ(scroller->get_verticalScrollPosition(), 60);
}

TEST_F(LayoutTest, RowsAndColumns) {
    using Style = LinearLayout::Style;
    struct Case {
        const char* what;
        bool isRow;
        Style style;
        Point size;  // 0: the control's own size
        Rects places;
        Point result;
    };
    // The visible boxes are 30x10, 20x30 and 10x20. In the first case padding counts from the top
    // clockwise: x starts at 4, the next box is at 4 + 30 + 20 = 54, the last at 54 + 20 + 10 =
    // 84, and the row ends at 84 + 10 + 2 = 96. Aligned to the end, 60 of boxes in 100 start at
    // 40. Distributed, each gets (100 - 2 * 5) / 3 = 30.
    const std::vector<Case> cases{
        {"gaps and paddings",
         true,
         {.gap = 10, .firstGap = 20, .padding = {1, 2, 3, 4}},
         {},
         {{4, 1, 30, 10}, {54, 1, 20, 30}, {84, 1, 10, 20}},
         {96, 34}},
        {"a negative gap", false, {.gap = -5}, {}, {{0, 0, 30, 10}, {0, 5, 20, 30}, {0, 30, 10, 20}}, {30, 50}},
        {"alignment",
         true,
         {.along = Align::end, .across = Align::center},
         {100, 40},
         {{40, 15, 30, 10}, {70, 5, 20, 30}, {90, 10, 10, 20}},
         {100, 40}},
        {"stretched across",
         false,
         {.across = Align::stretch},
         {},
         {{0, 0, 30, 10}, {0, 10, 30, 30}, {0, 40, 30, 20}},
         {30, 60}},
        {"distributed",
         true,
         {.gap = 5, .isDistributed = true},
         {100, 0},
         {{0, 0, 30, 10}, {35, 0, 30, 30}, {70, 0, 30, 20}},
         {100, 30}},
    };
    for (auto& test : cases) {
        SCOPED_TRACE(test.what);
        auto* group = add(test.isRow ? row(test.style) : column(test.style));
        group->add<Box>(30, 10);
        // Stands between the first two visible boxes, so it would spoil sizes and gaps if it were
        // counted.
        auto* hidden = group->add<Box>(500, 500);
        group->add<Box>(20, 30);
        group->add<Box>(10, 20);
        if (test.size.x) group->set_width(test.size.x);
        if (test.size.y) group->set_height(test.size.y);
        hidden->set_includeInLayout(false);
        frame();
        auto found = places(*group);
        // The box left out of the layout is still a child, at index 1, and its place is not
        // compared.
        found.erase(found.begin() + 1);
        EXPECT_EQ(found, test.places);
        EXPECT_EQ((Point{group->get_width(), group->get_height()}), test.result);
        group->removeFromParent(true);
    }
}

TEST_F(LayoutTest, SharesOfARowFitIt) {
    auto* group = add(row(10));
    group->resize(230, 20);
    auto* fixed = group->add<Box>(50, 10);
    auto* half = group->add<Box>(1, 10);
    auto* all = group->add<Box>(1, 10);
    half->anchor().percentWidth(50);
    all->anchor().percentWidth(30);
    frame();
    // Shares are taken from what the fixed box and the gaps leave: 230 - 50 - 2 * 10 = 160, of
    // which 50% is 80 and 30% is 48.
    EXPECT_EQ(half->get_width(), 80);
    EXPECT_EQ(all->get_width(), 48);
    // Now the shares add up to 200%, so they are scaled down to fit: 160 * 50 / 200 = 40 and 160 *
    // 150 / 200 = 120.
    all->anchor().percentWidth(150);
    frame();
    EXPECT_EQ(half->get_width(), 40);
    EXPECT_EQ(all->get_rightEdgePosition(), 230);
    EXPECT_EQ(fixed->get_width(), 50);
}

TEST_F(LayoutTest, FollowsItsChildrenWithinTheSameFrame) {
    auto* outer = add(column(5));
    auto* inner = outer->add<LayoutGroup>(row());
    auto* below = outer->add<Box>(10, 10);
    auto* first = inner->add<Box>(10, 10);
    frame();
    EXPECT_EQ(below->get_y(), 15);
    first->set_height(30);
    frame();
    EXPECT_EQ(below->get_y(), 35);
    inner->add<Box>(10, 50);
    frame();
    EXPECT_EQ(below->get_y(), 55);
    inner->set_visible(false);
    frame();
    EXPECT_EQ(below->get_y(), 55) << "a hidden child keeps its room";
    // Unlike a hidden child, one left out of the layout takes its gap with it, so the box below
    // moves up to 0.
    inner->set_includeInLayout(false);
    frame();
    EXPECT_EQ(below->get_y(), 0);
}

TEST_F(LayoutTest, LayoutDataTellEachChangeOnce) {
    Diary diary;
    auto* view = stage.add<Quad>(10, 10);
    view->on(DisplayObject::LAYOUT_DATA_CHANGE, &diary, &Diary::onEvent);
    const auto data = make<LayoutData>();
    const auto changes = [&] { return diary.take().size(); };
    view->set_layoutData(data);
    EXPECT_EQ(changes(), 1u);
    view->set_layoutData(data);
    // Setting the same data again tells nothing, so the two changes are those of top and left.
    data->top(3, &stage).left(4);
    EXPECT_EQ(changes(), 2u);
    data->top(3, &stage).left(4);
    view->set_includeInLayout(true);
    EXPECT_EQ(changes(), 0u);
    view->set_includeInLayout(false);
    view->set_layoutData(nullptr);
    // The two changes are the ones before this line. Data that the view has given up no longer
    // reach it.
    data->top(5);
    EXPECT_EQ(changes(), 2u);
}

TEST_F(LayoutTest, TilesAndFlow) {
    auto* grid = add(tiles({.gap = 10, .align = Align::center}));
    // Three tiles and two gaps fill 110 exactly. The two left over keep to the columns and are not
    // centered as a line.
    grid->set_width(110);
    for (int i = 0; i < 5; ++i) grid->add<Box>(30, 20);
    frame();
    EXPECT_EQ(places(*grid),
              (Rects{{0, 0, 30, 20}, {40, 0, 30, 20}, {80, 0, 30, 20}, {0, 30, 30, 20}, {40, 30, 30, 20}}));
    EXPECT_EQ(grid->get_height(), 50);

    auto* pages = add(tiles({.columns = 1, .rows = 1, .isPaged = true, .align = Align::center}));
    // Pages are as wide as the group, so tiles stand at (100 - 30) / 2 = 35 and then 100 further
    // on each page.
    pages->resize(100, 20);
    for (int i = 0; i < 3; ++i) pages->add<Box>(30, 20);
    frame();
    EXPECT_EQ(places(*pages), (Rects{{35, 0, 30, 20}, {135, 0, 30, 20}, {235, 0, 30, 20}}));

    auto* words = add(flow({.gap = 5, .lineGap = 2}));
    // 60 + 5 + 35 fills the first line exactly. The box of 120 gets a line of its own and is
    // narrowed to 100.
    words->set_width(100);
    for (const double width : {60, 35, 50, 120}) words->add<Box>(width, 10);
    frame();
    EXPECT_EQ(places(*words), (Rects{{0, 0, 60, 10}, {65, 0, 35, 10}, {0, 12, 50, 10}, {0, 24, 100, 10}}));
    EXPECT_EQ(words->get_height(), 34);
}

}  // namespace korvadia
