/*
 * Checks lists that make rows for the items in view and use them again for others. Most tests fill
 * a list with numbered entries, change its collection or scroll it, run a frame and then find the
 * rows by hit tests on the stage. Others follow taps, which must reach the item that the user saw,
 * even when rows move or data are loaded again in between. Counters in the row class show how many
 * rows were made and drawn.
 */
#include "controls/Button.h"
#include "controls/ControlsFixture.h"
#include "controls/GroupedList.h"
#include "controls/List.h"
#include "controls/Row.h"

namespace korvadia {

using testing::ElementsAre;
using testing::IsEmpty;

struct Entry : Counted {
    explicit Entry(int number, double height = 50) : number(number), height(height) {}
    int number;
    double height;
};

// Keeps the number it has drawn last, apart from its item. A test can thus tell a row that shows
// old data from one that was drawn again.
struct EntryRow : TapRow {
    EntryRow() { ++made; }
    void initialize() override {
        TapRow::initialize();
        // Counts rows that already have an item or an owner while they are set up. The tests
        // expect none, so a row can build its parts before it gets data.
        if (get_data() || get_owner()) ++early;
    }
    void draw() override {
        if (isInvalid(DATA) && item<Entry>()) {
            ++drawn;
            number = item<Entry>()->number;
        }
        takeSize(100, item<Entry>() ? item<Entry>()->height : 50);
    }
    int number = -1;
    // Shared by all rows, also those of derived classes, so ListTest sets them back to 0 before
    // each test.
    static inline int made = 0, drawn = 0, early = 0;
};

struct ListTest : ControlsFixture {
    ListTest() { EntryRow::made = EntryRow::drawn = EntryRow::early = 0; }

    // The list is 300 high and rows are 50, so six of them fill it. The frame at the end makes the
    // rows, so rowAt can be used at once.
    List* addList(int count) {
        auto* list = stage.add<List>();
        list->resize(200, 300);
        list->set_rowClass<EntryRow>();
        std::vector<Ref<Entry>> entries;
        for (int i = 0; i < count; ++i) entries.push_back(make<Entry>(i));
        list->show(entries);
        frame();
        return list;
    }
    // The numbers of the visible rows, from top to bottom.
    std::vector<int> seen(DisplayObject& list) {
        std::vector<int> numbers;
        loop.advance(500);  // rows that have moved take no touches for a moment
        for (double y = 10; y < list.get_height(); y += 5) {
            auto* hit = stage.hitTest({50, y});
            while (hit && !dynamic_cast<EntryRow*>(hit)) hit = hit->get_parent();
            const int number = hit ? static_cast<EntryRow*>(hit)->number : -1;
            if (numbers.empty() || numbers.back() != number) numbers.push_back(number);
        }
        return numbers;
    }
    Diary diary;
    struct Ears : Listener {
        explicit Ears(Diary& diary) : diary(diary) {}
        void onTriggered(Ref<Counted> item) { diary.write("tap " + std::to_string(static_cast<Entry&>(*item).number)); }
        void onChange() { diary.write("change"); }
        Diary& diary;
    } ears{diary};
};

TEST_F(ListTest, MakesRowsForWhatIsSeenAndUsesThemAgain) {
    auto* list = addList(100000);
    EXPECT_THAT(seen(*list), ElementsAre(0, 1, 2, 3, 4, 5));
    EXPECT_EQ(list->get_maxVerticalScrollPosition(), 100000 * 50 - 300);
    EXPECT_EQ(EntryRow::early, 0);
    // At 4000010 the first row in view is 4000010 / 50 = 80000, cut by 10 at the top. A seventh
    // row therefore shows at the bottom.
    for (const double position : {25.0, 1000.0, 4000010.0}) {
        list->set_verticalScrollPosition(position);
        frame();
    }
    EXPECT_THAT(seen(*list), ElementsAre(80000, 80001, 80002, 80003, 80004, 80005, 80006));
    list->show(std::vector<Ref<Entry>>{make<Entry>(7)});
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(7, -1));
    // All the jumps and the new data together must do with fewer than twelve rows.
    EXPECT_LT(EntryRow::made, 12);
    list->set_dataProvider(nullptr);
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(-1));
}

TEST_F(ListTest, FollowsItsCollection) {
    auto* list = addList(3);
    auto& data = *list->get_dataProvider();
    const int drawn = EntryRow::drawn;
    // The items go from 0, 1, 2 to 10, 1, 2, 11. Rows that keep their item need no new drawing, so
    // at most two more are drawn.
    data.addItemAt(make<Entry>(10), 1);
    data.removeItemAt(0);
    data.addItem(make<Entry>(11));
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(10, 1, 2, 11, -1));
    EXPECT_LE(EntryRow::drawn, drawn + 2);

    // The list does not see a change inside an item. The row keeps its old number until
    // updateItemAt tells of it.
    static_cast<Entry&>(*data.getItemAt(1)).number = 99;
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(10, 1, 2, 11, -1));
    data.updateItemAt(1);
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(10, 99, 2, 11, -1));
    tap(50, 110);
    EXPECT_EQ(list->get_selectedIndex(), 2);

    const auto entry = as<Entry>(data.getItemAt(1));  // the row is put aside, and used again for the next item
    data.removeItemAt(1);
    // It is the same object at the same index, yet its row has to be drawn again, as the number
    // changed while the item was out of the collection.
    entry->number = 98;
    data.addItemAt(entry, 1);
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(10, 98, 2, 11, -1));
}

TEST_F(ListTest, RowsOfOtherHeightsDoNotMoveWhatIsSeen) {
    auto* list = addList(0);
    std::vector<Ref<Entry>> entries;
    for (int i = 0; i < 200; ++i) entries.push_back(make<Entry>(i, i % 2 ? 120 : 50));
    list->show(entries);
    frame();
    // Scrolls at once and just far enough: the row of 50 ends at the list's lower edge, 300. The
    // row of 120 above it starts at 130, and row 98 at 80.
    list->scrollToIndex(100, 0);
    EXPECT_EQ(list->rowAt(100)->toStage({0, 50}).y, 300);
    EXPECT_EQ(list->rowAt(99)->get_height(), 120);

    // When the list is dragged up, rows that were never visible come in from above.
    touch(TouchPhase::began, 100, 50);
    double before = list->rowAt(98)->toStage({0, 0}).y;
    for (int i = 1; i < 12; ++i) {
        touch(TouchPhase::moved, 100, 50 + 20 * i);
        frame(0.016);
        // Row 98 is pushed down by 20 in each step until it leaves the list and has no row any
        // more.
        if (!list->rowAt(98)) break;
        const double now = list->rowAt(98)->toStage({0, 0}).y;
        // The first two moves may lag or jump while the drag begins. After that the row has to
        // follow the finger exactly, even as rows of other heights come in above it.
        EXPECT_NEAR(now - before, 20, i > 2 ? 0.01 : 20);
        before = now;
    }
}

TEST_F(ListTest, ATapTellsTheItemAndThenSelectsTheRow) {
    auto* list = addList(10);
    stage.on(TRIGGERED, &ears, &Ears::onTriggered);
    list->on(CHANGE, &ears, &Ears::onChange);
    tap(50, 60);
    EXPECT_THAT(diary.take(), ElementsAre("tap 1", "change"));
    EXPECT_EQ(list->get_selectedIndex(), 1);
    tap(50, 110);
    EXPECT_THAT(diary.take(), ElementsAre("tap 2", "change"));
    EXPECT_FALSE(list->rowAt(1)->get_isSelected());
    // The row is already selected, so the tap is told but no change follows.
    tap(50, 110);
    EXPECT_THAT(diary.take(), ElementsAre("tap 2"));

    list->set_isSelectable(false);
    tap(50, 10);
    EXPECT_EQ(list->get_selectedIndex(), 2);
    EXPECT_FALSE(list->rowAt(0)->get_isSelected());
    // A list that takes no selection by tap can still be given one by code.
    list->set_selectedItem(list->get_dataProvider()->getItemAt(3).get());
    EXPECT_TRUE(list->rowAt(3)->get_isSelected());

    // The selection belongs to the item, not to the row that has shown it.
    diary.take();
    // The selected item moves from index 3 to 2 but stays selected, so no change is told. Only its
    // own removal, two lines below, clears the selection.
    list->get_dataProvider()->removeItemAt(0);
    EXPECT_EQ(list->get_selectedIndex(), 2);
    EXPECT_THAT(diary.take(), IsEmpty());
    list->get_dataProvider()->removeItemAt(2);
    EXPECT_EQ(list->get_selectedIndex(), -1);
    EXPECT_THAT(diary.take(), ElementsAre("change"));
}

struct Order : Counted {
    explicit Order(int id) : id(id) {}
    int id;
};

// A row whose right half is a button.
struct OrderRow : Row<Order> {
    static constexpr EventId<Ref<Order>> CANCEL{"cancelOrder"};
    OrderRow() {
        resize(200, 50);
        _cancel->place(100, 0);
        _cancel->resize(100, 50);
        // The item is asked for at the moment of the tap, so a row that is used again reports the
        // order it holds then.
        _cancel->on(TRIGGERED, this, [this] { bubble(CANCEL, get_item()); });
    }
    void show(const Order&) override {}
    Button* _cancel = add<Button>();
};

struct Aiming : ListTest {
    Aiming() {
        list->resize(200, 300);
        list->set_rowClass<OrderRow>();
        list->on(OrderRow::TAPPED, &diary, [this](Ref<Order> order) { write("tap", *order); });
        list->on(OrderRow::CANCEL, &diary, [this](Ref<Order> order) { write("cancel", *order); });
        read({1, 2, 3, 4});
        frame();
    }
    // Makes new Order objects on each call, so reading the same ids again is like a reload from a
    // server: equal orders, other pointers.
    void read(std::vector<int> ids) {
        std::vector<Ref<Order>> orders;
        for (const int id : ids) orders.push_back(make<Order>(id));
        list->show(orders);
    }
    void write(const std::string& what, const Order& order) { diary.write(what + " " + std::to_string(order.id)); }
    // The left half of the row gives "tap", the button in the right half "cancel".
    void tapBoth(double y) { tap(50, y), tap(150, y); }

    List* const list = stage.add<List>();
};

TEST_F(Aiming, ARowThatHasMovedTakesNoTapForAMoment) {
    read({2, 3, 4});
    tapBoth(10);  // until the next frame the row still shows the first order
    EXPECT_THAT(diary.take(), ElementsAre("tap 1", "cancel 1"));
    frame();
    tapBoth(10);
    // The row refuses taps at 0.4 seconds after its move and takes them at 0.6, so the pause ends
    // somewhere between.
    frame(0.4);
    tapBoth(10);
    EXPECT_THAT(diary.take(), IsEmpty());
    frame(0.2);
    tapBoth(10);
    EXPECT_THAT(diary.take(), ElementsAre("tap 2", "cancel 2"));

    // The orders become 2, 4, 5. The first row stays as it was and takes taps at once, while the
    // second has a new order and refuses them.
    list->get_dataProvider()->addItem(make<Order>(5));
    list->get_dataProvider()->removeItemAt(1);
    frame();
    tapBoth(10);
    tapBoth(60);
    EXPECT_THAT(diary.take(), ElementsAre("tap 2", "cancel 2")) << "only what lies below has moved";
}

TEST_F(Aiming, ATapOutlivesAReloadOfItsItem) {
    for (const double x : {50.0, 150.0}) {
        touch(TouchPhase::began, x, 60);
        // The finger is down on order 2 while the list is loaded again. The touch has to survive
        // although the Order object is another one, and the rows must not count as moved, since
        // the taps on the first row follow without a pause.
        read({1, 2, 3, 4});
        frame();
        touch(TouchPhase::ended, x, 60);
    }
    tapBoth(10);
    EXPECT_THAT(diary.take(), ElementsAre("tap 2", "cancel 2", "tap 1", "cancel 1"));
}

TEST_F(Aiming, ATouchEndsWhenItsRowGetsAnotherItem) {
    for (const double x : {50.0, 150.0}) {
        read({1, 2, 3});
        // A whole second lets the pause for moved rows run out, so the touch surely begins on
        // order 2.
        frame(1);
        touch(TouchPhase::began, x, 60);
        read({1, 3});
        // The pause is over here as well. If nothing is told now, it is because the touch itself
        // has ended, not because the row still refuses touches.
        frame(1);
        touch(TouchPhase::ended, x, 60);
    }
    EXPECT_THAT(diary.take(), IsEmpty());
}

TEST_F(ListTest, GroupsHaveHeadersFootersAndRowsOfTheirOwn) {
    struct Header : EntryRow {};
    struct Last : EntryRow {};
    auto* list = stage.add<GroupedList>();
    list->resize(200, 600);
    list->set_rowClass<EntryRow>();
    list->set_rowClass<Header>(GroupedList::RowKind::header);
    list->set_rowClass<Last>(GroupedList::RowKind::lastItem);
    // A header of 0 makes a group without one.
    const auto group = [](int header, std::vector<int> numbers) {
        std::vector<Ref<Entry>> items;
        for (const int number : numbers) items.push_back(make<Entry>(number));
        return make<ItemGroup>(header ? make<Entry>(header) : Ref<Entry>(), items);
    };
    const auto third = group(200, {3});
    // The second group has neither header nor items and gets no row, yet it counts as a group: the
    // item 3 is in row 4 but in group 2.
    auto data = make<GroupedCollection>(std::vector{group(100, {1, 2}), group(0, {}), third, group(0, {4, 5})});
    list->set_dataProvider(data);
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(100, 1, 2, 200, 3, 4, 5, -1));
    // The item index -1 stands for the group's header.
    EXPECT_TRUE(dynamic_cast<Header*>(list->rowOfLocation(2, -1)));
    EXPECT_TRUE(dynamic_cast<Last*>(list->rowOfLocation(0, 1)));
    EXPECT_EQ(list->rowAt(4)->get_groupIndex(), 2);

    static_cast<Entry&>(*data->getItemAt(3, 0)).number = 40;
    data->updateItemAt(3, 0);
    data->removeGroupAt(0);
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(200, 3, 40, 5, -1));

    // The children are exchanged behind the collection's back, so updateGroupAt has to tell of it.
    // The group is at index 1 since the first one was removed.
    third->children = {make<Entry>(6), make<Entry>(7), make<Entry>(8)};
    data->updateGroupAt(1);
    data->addGroupAt(group(300, {9}), 0);
    frame();
    EXPECT_THAT(seen(*list), ElementsAre(300, 9, 200, 6, 7, 8, 40, 5, -1));
    EXPECT_TRUE(dynamic_cast<Last*>(list->rowOfLocation(2, 2)));
    // Row 6 comes after 300, 9, 200, 6, 7 and 8. It shows the item 40, first of the fourth group.
    EXPECT_EQ(list->rowAt(6)->get_groupIndex(), 3);
    EXPECT_EQ(list->rowAt(6)->get_itemIndex(), 0);
}

// Changes and scrolls a list at random and compares it with its collection after most steps. Rows
// must show the current items, touch one another without gaps and cover the whole view.
TEST_F(ListTest, ShowsWhatItHoldsWhateverHappens) {
    auto* list = addList(30);
    auto& data = *list->get_dataProvider();
    unsigned random = 7;
    // A small generator with a fixed start, so a failure comes back at the same step. It gives 0
    // to below - 1, and 0 for an empty range, so that the index for an empty collection is 0.
    const auto next = [&](int below) {
        return below > 0 ? int((random = random * 1103515245 + 12345) >> 16) % below : 0;
    };
    int number = 100;
    for (int step = 0; step < 600; ++step) {
        const int length = data.get_length();
        switch (next(6)) {
            case 0:
            case 1:
                data.addItemAt(make<Entry>(++number, 30 + next(90)), next(length + 1));
                break;
            case 2:
                if (length > 0) data.removeItemAt(next(length));
                break;
            case 3:
                if (length > 0) data.setItemAt(make<Entry>(++number, 30 + next(90)), next(length));
                break;
            case 4:
                list->set_verticalScrollPosition(next(int(list->get_maxVerticalScrollPosition()) + 1));
                break;
            case 5:
                // Scrolls either at once or over 0.05 seconds. The latter lasts for several frames
                // of 0.016, so later changes can fall into a running scroll.
                list->scrollToIndex(next(length), next(2) * 0.05);
                break;
        }
        // In about a third of the steps no frame runs, so that several changes pile up before the
        // next layout.
        if (next(3) == 0) continue;
        frame(0.016);
        std::optional<double> top, bottom;
        for (int i = 0; i < data.get_length(); ++i) {
            auto* const row = static_cast<EntryRow*>(list->rowAt(i));
            if (!row) continue;
            const auto& entry = static_cast<Entry&>(*data.getItemAt(i));
            ASSERT_EQ(row->number, entry.number) << "step " << step;
            ASSERT_EQ(row->get_height(), entry.height);
            if (!top) top = bottom = row->get_y();
            // Each row has to start where the last one ended. An item without a row between two
            // others would leave a gap and fail here.
            ASSERT_NEAR(row->get_y(), *bottom, 1e-6);
            bottom = row->get_y() + row->get_height();
        }
        const double position = list->get_verticalScrollPosition(), most = list->get_maxVerticalScrollPosition();
        ASSERT_LE(top.value_or(0), std::max(0.0, position) + 1e-6) << "step " << step;
        // The rows have to reach the lower edge of the view, 300 below the position. A position
        // past the end counts as the end, and when all fits without scrolling nothing is asked.
        const double needed = most > 0 ? std::min(position, most) + 300 : 0;
        ASSERT_GE(bottom.value_or(0) + 1e-6, needed)
            << "step " << step << " position " << position << " of " << most << ", " << data.get_length();
    }
    EXPECT_LT(EntryRow::made, 40);
}

TEST_F(ListTest, WithoutAHeightItIsAsHighAsItsRows) {
    auto* group = stage.add<LayoutGroup>(column({.across = Align::stretch}));
    group->set_width(300);
    auto* list = group->add<List>();
    auto* below = group->add<Quad>(10, 10);
    list->set_rowClass<EntryRow>();
    list->show(std::vector{make<Entry>(1), make<Entry>(2, 80), make<Entry>(3)});
    frame();
    EXPECT_EQ(list->get_height(), 180);
    EXPECT_EQ(list->rowAt(2)->get_width(), 300);
    EXPECT_EQ(below->get_y(), 180);
    // The heights were 50 + 80 + 50 = 180. Without the middle item 100 are left, and under a limit
    // of 70 the other 30 have to be scrolled.
    list->get_dataProvider()->removeItemAt(1);
    frame();
    EXPECT_EQ(below->get_y(), 100);
    list->set_maxHeight(70);
    frame();
    EXPECT_EQ(below->get_y(), 70);
    EXPECT_EQ(list->get_maxVerticalScrollPosition(), 30);
}

TEST_F(ListTest, TilesArePagedOneAtATime) {
    auto* list = addList(40);
    list->set_layout(tiles({.columns = 1, .rows = 1, .isPaged = true, .align = Align::center}));
    list->set_snapsToPages(true);
    frame();
    EXPECT_EQ(list->get_maxHorizontalScrollPosition(), 39 * 200);
    EXPECT_EQ(list->get_maxVerticalScrollPosition(), 0);
    list->scrollToPageIndex(20, 0, 0);
    frame();
    // The row is 100 wide and centered on a page of 200, so it starts at 50. Five pages further on
    // no row has been made.
    EXPECT_EQ(list->rowAt(20)->toStage({0, 0}).x, 50);
    EXPECT_EQ(list->rowAt(25), nullptr);
}

TEST_F(ListTest, OtherLayoutsMakeARowForEachItem) {
    auto* list = addList(20);
    list->set_layout(flow());
    frame();
    // Two rows of 100 fit side by side in 200, so 20 items take ten lines, or 500. The last row
    // exists although it lies below the view of 300.
    EXPECT_EQ(list->rowAt(19)->get_y(), 9 * 50);
    EXPECT_EQ(list->get_maxVerticalScrollPosition(), 200);
}

TEST_F(ListTest, TypedRowsAreAsLargeAsTheirPartsAndTellTheirItem) {
    struct Tile : Row<Entry> {
        Tile() : Row(row({.gap = 10, .padding = 5})) { button->resize(30, 30); }
        void show(const Entry& entry) override { picture->resize(50, entry.height); }
        Quad* picture = add<Quad>(1, 1);
        Button* button = add<Button>();
    };
    auto* list = stage.add<List>();
    list->resize(250, 300);
    list->set_layout(tiles());
    list->set_rowClass<Tile>();
    list->show(std::vector{make<Entry>(0), make<Entry>(1), make<Entry>(2)});
    std::vector<int> tapped;
    list->on(Tile::TAPPED, list, [&](Ref<Entry> entry) { tapped.push_back(entry->number); });
    frame();
    // The width is 5 + 50 + 10 + 30 + 5 = 100 and the height 5 + 50 + 5 = 60, so two tiles fit
    // beside each other in 250.
    EXPECT_EQ(list->rowAt(1)->localBounds(), Rect(0, 0, 100, 60));

    tap(120, 20);
    tap(20, 80);
    tap(80, 20);  // hits the button
    EXPECT_THAT(tapped, ElementsAre(1, 2));
}

TEST_F(ListTest, AThrowHoldsTheHighFrameRate) {
    addList(100);
    drag({50, 250}, {50, 50});
    release(50, 50);
    // Half a second after the release the list is still gliding, which keeps the high rate. It
    // drops once the throw has come to rest.
    frame(0.5);
    EXPECT_EQ(stage.get_frameRate(), Stage::BRISK_RATE);
    for (int i = 0; i < 2; ++i) frame(5);
    EXPECT_EQ(stage.get_frameRate(), Stage::CALM_RATE);
}

}  // namespace korvadia
