/*
 * Drives the client's lists with a scripted player and checks paging, reading again, selecting,
 * editing and empty lists. Entries are numbered scrolls, so the content of a list can be compared
 * as a vector of numbers. Pages come either from the test itself, which adds them to an
 * InfiniteListCollection or hands them to a Pager, or from a PageLoader over a Library that stays
 * silent until answer() is called. That silence lets a test place failures, repeats and late
 * answers between two requests. The fixture's list must be set before scrollTo() or rowAt() is
 * used; showList() does it, and tests that build another list do it themselves.
 */
#include "core/JsonValue.h"
#include "messages/ErrorSignals.h"
#include "messages/LoadingUISignal.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/editbars/EditableList.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/forms/FormCheck.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseGroupedList.h"
#include "ui/lists/BaseList.h"
#include "ui/lists/InfiniteListCollection.h"
#include "ui/lists/PageLoader.h"
#include "ui/lists/PagedList.h"
#include "ui/lists/Pager.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

struct Scroll : ILoadingData {
    // The default of -1 stands for a scroll that has no number yet.
    explicit Scroll(int number = -1) : number(number) {}
    void update(Json rawData, const IPage&) override { number = rawData.integer(); }
    // Compares the number and not the object. Tests hand in new objects for entries already shown
    // and expect the selection and the place to be kept.
    bool isSameAs(const Scroll& other) const { return number == other.number; }
    int number;
};

// A row that may have two heights.
class ScrollRow : public BaseMultiSelectInfiniteItemRenderer<Scroll> {
public:
    ScrollRow() : BaseMultiSelectInfiniteItemRenderer(row({.gap = 20, .padding = 10})) {}
    FormCheck* get_checkbox() const { return _checkbox; }
    bool hasArrow() const { return _arrow->get_visible(); }

private:
    void updateEditable() override { _arrow->set_visible(!get_isEditable()); }
    void show(const Scroll& scroll) override {
        // The full stop makes the text unique: "Scroll 5." isn't part of "Scroll 55.", so a search
        // by text hits the right row.
        _text->set_text("Scroll " + std::to_string(scroll.number) + ".");
        // Every third scroll is 130 high, the others 80: 0 and 3 are tall, 1 and 2 are low.
        // Positions can't be worked out as index times height, which is what the tests on keeping
        // the place need.
        set_minHeight(scroll.number % 3 ? 80 : 130);
    }
    Label* _text = add<Label>();
    Quad* _arrow = add<Quad>(9, 9, 0);
};

// The end isn't included: scrolls(25, 50) gives 25 to 49, and two equal numbers give an empty
// page. The objects are new with each call.
std::vector<Ref<Scroll>> scrolls(int from, int to) {
    std::vector<Ref<Scroll>> all;
    for (int number = from; number < to; ++number) all.push_back(make<Scroll>(number));
    return all;
}

// A source of pages that answers when the test says so.
struct Library : IPageLoadingService {
    // Notes the beginning of the page and not the index itself, so 28 and 30 both appear as 20.
    void loadPageForIndex(int index) override { asked.push_back(index / 20 * 20); }
    // Answers the last request. Fewer rows than 20 make a page that is too short, and nothing is
    // cut off at total: the page of 40 brings 40 to 59 although there are only 57 entries. A
    // request must have been made before.
    void answer(int rows = 20) {
        std::string numbers;
        for (int i = 0; i < rows; ++i) numbers += (i ? "," : "") + std::to_string(asked.back() + i);
        const JsonValue page = JsonValue::parse("[" + numbers + "]");
        onPageLoadedSignal.dispatch(OffsetPage(asked.back(), page, total));
    }
    std::vector<int> asked;
    int total = 57;
};

class ListsTest : public GameTest {
protected:
    // Enters the game, so a test calls it once and doesn't enter by itself. items may be null,
    // which stands for a list whose content isn't known yet.
    void showList(Ref<ListCollection> items) {
        enter();
        list = show<LayoutGroup>()->add<BaseList>();
        list->resize(600, 900);
        list->set_rowClass<ScrollRow>();
        list->set_gradients(make<SimpleScrollerGradients>());
        list->set_dataProvider(items);
        // Each wish for a further page leaves its offset in asked, in the order of the taps.
        list->on(BaseList::LOAD_NEW_LIST_ELEMENTS, this, [this](int offset) { asked.push_back(offset); });
        rest();
    }
    // A collection that holds one page out of the middle: paged(30, 200, 60) has 60 to 89 of 200,
    // so entries are missing on both sides. Size, total and offset are set before the items go in.
    static Ref<InfiniteListCollection> paged(int perPage, int total, int offset) {
        const auto pages = make<InfiniteListCollection>();
        pages->set_itemsPerPage(perPage);
        pages->set_elementsTotal(total);
        pages->set_entryOffset(offset);
        pages->addItems(scrolls(offset, offset + perPage));
        return pages;
    }
    // Jumps without a movement; rest() then gives the list time to build the rows that are in
    // view.
    void scrollTo(int index) {
        list->scrollToIndex(index, 0);
        rest();
    }
    // The last row must be "More...", that is, entries must still be missing at the end.
    void askForMore() {
        scrollTo(list->get_dataProvider()->get_length() - 1);
        tap("More...");
    }
    // Anything that isn't a Scroll, such as the row "More...", appears as -2, which differs from
    // the -1 of a scroll without a number.
    static std::vector<int> numbersOf(const ListCollection& items) {
        std::vector<int> numbers;
        for (int i = 0; i < items.get_length(); ++i)
            numbers.push_back(as<Scroll>(items.peekItemAt(i)) ? as<Scroll>(items.peekItemAt(i))->number : -2);
        return numbers;
    }
    static std::vector<int> numbersUpTo(int end) { return numbersOf(ListCollection(scrolls(0, end))); }
    // The row must exist just now. A list has rows only around what is in view, so scroll there or
    // check list->rowAt() first.
    ScrollRow& rowAt(int index) { return static_cast<ScrollRow&>(*list->rowAt(index)); }

    BaseList* list = nullptr;
    std::vector<int> asked;
};

TEST_F(ListsTest, EveryPageComesOnceWhateverFailsOrIsAskedForTwice) {
    const auto pages = paged(25, 60, 0);
    showList(pages);
    // The 25 entries of the first page and the row "More...".
    EXPECT_EQ(pages->get_length(), 26);
    askForMore();  // the server sends no more rows
    askForMore();
    pages->addItems(scrolls(25, 50));
    // The same page a second time: it must not be added again, or the next request would not be
    // for 50.
    pages->addItems(scrolls(25, 50));
    askForMore();
    // A late copy of the second page arrives while the third is awaited. Its offset tells the two
    // apart, so it must not be taken for the entries from 50.
    pages->addItems(scrolls(25, 50), 25);
    pages->addItems(scrolls(50, 60), 50);
    EXPECT_THAT(asked, ElementsAre(25, 25, 50));
    EXPECT_EQ(numbersOf(*pages), numbersUpTo(60));
    scrollTo(59);
    see("Scroll 59.");
    EXPECT_FALSE(shows("More..."));
}

TEST_F(ListsTest, APageInFrontLeavesTheRowsWhereTheyAre) {
    const auto pages = paged(30, 200, 60);
    showList(pages);
    for (const int top : {60, 30}) {
        scrollTo(0);
        // Row 0 is "More...", so row 1 is the first entry, whose place must not change when 30
        // entries are put in above it.
        const double before = rowAt(1).boundsIn(nullptr).y;
        tap("More...");
        pages->addItems(scrolls(top - 30, top));
        // Setting the collection that is already shown, even twice, must not move the rows.
        list->set_dataProvider(pages);
        list->set_dataProvider(pages);
        rest();
        // In the first round "More..." stays on top and 60 moves from 1 to 31. In the second the
        // beginning is reached, that row goes away and 30 stands at 30.
        const int index = top == 60 ? 31 : 30;  // before the first page there is no row "More..."
        ASSERT_TRUE(list->rowAt(index));
        EXPECT_EQ(rowAt(index).get_item()->number, top);
        EXPECT_EQ(rowAt(index).boundsIn(nullptr).y, before);
    }
    EXPECT_THAT(asked, ElementsAre(30, 0));
}

TEST_F(ListsTest, APagerWaitsAsksAgainAndSearches) {
    // Gives the pager an owner that the injector can make. The Ref to it must be held as long as
    // the pager is used.
    struct Reader : Counted, Listener {
        Pager pager;
    };
    enter();
    auto* const pages = show<BaseOverlayFrameScreen>()->add<PagedList>();
    list = pages;
    pages->resize(600, 900);
    pages->set_rowClass<ScrollRow>();
    pages->set_emptyText("There are no scrolls.");
    const auto reader = game().get_injector().make<Reader>();
    Pager& pager = reader->pager;
    std::vector<std::string> wishes;
    Ref<Question> question;
    // Stands in for a request to the server: it notes the wish and keeps the current question, so
    // the test can answer or refuse it later.
    const auto call = [&](const std::string& name) {
        wishes.push_back(name);
        question = Question::current();
        question->send(false);
    };
    const auto wish = [&](std::string name) { return Callable<>(this, [=] { call(name); }); };
    const auto answer = [&](const ListPage& page) { question->tell(true, [&] { pager.show(page); }); };
    const auto fail = [&] { question->tell(false, [] {}); };
    // Returns the wishes since the last call and empties the vector, so that each check sees only
    // its own part.
    const auto takeWishes = [&] { return std::exchange(wishes, {}); };
    bool isWaiting = false;
    get<LoadingUISignal>().add(this, [&](bool isShown) { isWaiting = isShown; });
    const auto more = [&] {
        scrollTo(0);
        tap("More...");
    };

    pager.start(*pages, {this, [&](int offset) { call(std::to_string(offset)); }}, wish("own rank"));
    EXPECT_TRUE(isWaiting);
    // While the first answer is awaited the list must not claim to be empty, nor offer more.
    EXPECT_FALSE(shows("There are no scrolls.") || shows("More..."));
    fail();
    // Has to repeat the very wish that failed, here the one for the own rank and not one for an
    // offset.
    tap("Retry");
    EXPECT_THAT(takeWishes(), ElementsAre("own rank", "own rank"));

    const auto around = scrolls(60, 85);
    // This is scroll 75. With "More..." above it stands at index 16 and must come to lie near the
    // middle of the 900 high list; 130 is the height of a tall row.
    around[15]->selected = true;
    answer({around, 60, 200});
    EXPECT_FALSE(isWaiting);
    rest();
    ASSERT_TRUE(list->rowAt(16));
    EXPECT_NEAR(rowAt(16).boundsIn(list).center().y, 450, 130);
    // Walks up from the chosen row to the first one that isn't below the upper edge. It must begin
    // exactly at 0, not be cut off.
    int first = 16;
    while (list->rowAt(first - 1) && rowAt(first).boundsIn(list).y > 0) --first;
    EXPECT_EQ(rowAt(first).boundsIn(list).y, 0) << "the first row is whole";
    shot("paged-list");

    more();
    fail();
    more();
    EXPECT_TRUE(isWaiting);
    answer({scrolls(35, 60), 35, 200});
    pager.show({scrolls(35, 60), 35, 200});  // the same page arrives a second time
    EXPECT_THAT(takeWishes(), ElementsAre("35", "35"));
    // Two pages of 25 and a row "More..." at each end make 52. The repeated page would have made
    // it 77.
    EXPECT_EQ(pages->get_dataProvider()->get_length(), 52);

    // Row 30 is scroll 64, since row 1 is 35. After the second reading the list begins with 34, so
    // 64 is at 31 and must stand where it stood.
    const double place = rowAt(30).boundsIn(list).y;
    get<ReadAgainSignal>().dispatch();  // a failed order has all pages read again
    // This page brings 30 rows instead of 25, so the next wish is for 35 + 30 = 65. When that
    // fails, the next reading has to begin at 35 again.
    answer({scrolls(35, 65), 35, 190});
    fail();
    get<ReadAgainSignal>().dispatch();
    answer({scrolls(34, 59), 35, 190});
    answer({scrolls(59, 84), 60, 190});
    EXPECT_THAT(takeWishes(), ElementsAre("35", "65", "35", "60"));
    EXPECT_FALSE(isWaiting);
    EXPECT_EQ(pages->get_dataProvider()->get_length(), 52);
    EXPECT_EQ(rowAt(31).boundsIn(list).y, place) << "one more row stands above the seen one";

    get<ReadAgainSignal>().dispatch();
    // The total has sunk to 30, so nothing is left at 35 and the pager must ask further up. The 20
    // rows from 10 and the upper "More..." make 21.
    answer({scrolls(0, 0), 35, 30});
    answer({scrolls(10, 30), 10, 30});
    EXPECT_THAT(takeWishes(), ElementsAre("35", "10"));
    EXPECT_EQ(pages->get_dataProvider()->get_length(), 21)
        << "the list has become shorter than the pages that were shown";

    pager.search(wish("search"));
    // The old rows stay until the search is answered.
    see("Scroll 25.");
    // No rows but a total of 200 means that the search found nothing; no rows and a total of 0
    // further down means that the list itself is empty. The two have different texts.
    answer({scrolls(0, 0), 120, 200});
    see("Your search was unsuccessful.");
    get<ReadAgainSignal>().dispatch();
    answer({scrolls(0, 0), 0, 0});
    see("There are no scrolls.");
    EXPECT_THAT(takeWishes(), ElementsAre("search", "own rank"));

    pager.readAnew();
    const auto end = scrolls(175, 200);
    end.back()->selected = true;
    // With "More..." on top, the last of the 25 scrolls is at index 25. It is chosen and must be
    // seen whole in the lower list.
    pages->set_height(850);
    answer({end, 175, 200});
    rest();
    EXPECT_LE(rowAt(25).boundsIn(list).bottom(), 850) << "the last of all is whole, too";

    pager.readAnew();
    // The Ref keeps the list alive after it has lost its parent. Its question is still open, and
    // leaving must end the waiting all the same.
    const Ref<PagedList> left = pages;
    left->removeFromParent();
    EXPECT_FALSE(isWaiting);
}

TEST_F(ListsTest, TheEditBarMarksAndDeletesWhatIsChosen) {
    enter();
    auto* const letters =
        show<LayoutGroup>()->add<EditableList>(EditableList::Buttons{.canMark = true, .others = {""}});
    letters->resize(640, 900);
    PagedList& pages = letters->get_list();
    list = &pages;
    pages.set_rowClass<ScrollRow>();
    std::vector<std::string> told;
    // Makes a listener that writes down its name and the numbers of the chosen scrolls: "mark 1
    // 3", or just "mark" if none is chosen.
    const auto tellAs = [&](std::string name) {
        return [&told, name](const EditableList::Items& chosen) {
            told.push_back(name);
            for (auto& scroll : chosen) told.back() += " " + std::to_string(as<Scroll>(scroll)->number);
        };
    };
    letters->on(EditableList::MARK, this, tellAs("mark"));
    letters->on(EditableList::DELETE, this, tellAs("delete"));
    letters->on(EditableList::OTHER_BUTTON, this, [&](int index) { told.push_back("other " + std::to_string(index)); });
    // Raises the bar's event directly with the index of a button. It rests before and after, so
    // that earlier changes have settled and later ones are done.
    const auto press = [&](int index) {
        rest();
        letters->get_bar().raise(KorvaEditBar::TRIGGERED, index);
        rest();
    };

    pages.showFirstPage({scrolls(0, 25), 0, 30});
    // Index 4 is the first of the other buttons and is told as "other 0", counted from its own
    // group.
    press(4);
    tap("Edit");
    for (const int index : {1, 3}) tap(rowAt(index).get_checkbox());
    shot("editable-list");
    pages.showPage({scrolls(25, 30), 25, 30});  // the new row "More..." doesn't remove the ticks
    scrollTo(29);
    EXPECT_TRUE(rowAt(29).get_isEditable());
    scrollTo(0);
    // Buttons 2 and 3 tell of marking and deleting with the ticks 1 and 3. After button 1 has been
    // pressed twice no tick is left, so the next "mark" comes without numbers.
    press(2);
    press(3);
    press(1);
    press(1);
    press(2);
    tap(rowAt(2).get_checkbox());
    // The event for deleting takes nothing away; only this call does. With scroll 2 gone, 3 moves
    // to index 2, and the edit mode must end by itself.
    pages.remove(pages.get_selectedBaseItems());
    rest();
    EXPECT_FALSE(letters->get_bar().get_isInEditMode());
    EXPECT_FALSE(rowAt(0).get_isEditable());
    EXPECT_EQ(numbersOf(*pages.get_dataProvider())[2], 3);
    EXPECT_THAT(told, ElementsAre("other 0", "mark 1 3", "delete 1 3", "mark"));
}

TEST_F(ListsTest, WhereAListGoesOnStandsNoPartOfARow) {
    // Five of eight entries, so index 5 is the row "More...". It must never show an arrow, while
    // entry 4 shows one whenever the list isn't being edited.
    showList(paged(5, 8, 0));
    see("More...");
    for (const bool areEditable : {false, true, false}) {
        list->set_itemsAreEditable(areEditable);
        rest();
        EXPECT_EQ(rowAt(4).hasArrow(), !areEditable);
        EXPECT_FALSE(rowAt(5).hasArrow());
    }
}

// The server's list has 100 entries, and some of the first page have been deleted.
TEST_F(ListsTest, NoRowIsOutOfReachWhereverTheFirstPageBegins) {
    // first is the offset of the first page, and deleted the number of entries taken out at its
    // beginning.
    struct Case {
        int first, deleted;
    };
    for (const auto [first, deleted] : {Case{0, 0}, {10, 0}, {45, 0}, {60, 0}, {95, 0}, {0, 3}, {30, 30}}) {
        SCOPED_TRACE(testing::Message() << first << " " << deleted);
        std::vector<int> all = numbersUpTo(100);
        // Serves up to 30 entries from the list as it is now, cut at both ends: from 95 it gives
        // 95 to 99, and from -20 it gives 0 to 9.
        const auto read = [&](int offset) {
            std::vector<Ref<Scroll>> page;
            for (int i = std::max(0, offset); i < std::min<int>(all.size(), offset + 30); ++i)
                page.push_back(make<Scroll>(all[i]));
            return page;
        };
        const auto pages = make<InfiniteListCollection>();
        pages->set_itemsPerPage(30);
        pages->set_elementsTotal(100);
        pages->set_entryOffset(first);
        pages->addItems(read(first));
        // If the page doesn't begin at 0, index 0 is the row "More...", so the first real entry is
        // at 1.
        for (int i = 0; i < deleted; ++i) pages->removeItemAt(first > 0);
        all.erase(all.begin() + first, all.begin() + first + deleted);
        // Ten requests are more than 100 entries in pages of 30 need. The limit keeps the loop
        // from running forever if a loading row never goes away.
        for (int tap = 0; tap < 10; ++tap) {
            const auto before = as<AbstractItemRendererLoadingVO>(pages->peekItemAt(0));
            const auto after = as<AbstractItemRendererLoadingVO>(pages->peekItemAt(pages->get_length() - 1));
            if (!before && !after) break;
            // Takes the row in front as long as there is one, then the one at the end. The offset
            // comes from the collection, which has to allow for the deleted entries.
            const int offset = pages->askFor((before ? before : after)->loadType);
            pages->addItems(read(offset), offset);
        }
        EXPECT_EQ(numbersOf(*pages), all);
    }
}

TEST_F(ListsTest, TicksStayWithTheirItemsWhileRowsAreUsedAgain) {
    showList(make<ListCollection>(scrolls(0, 100)));
    std::vector<int> told, opened;
    list->on(MultiSelectRow::CHECKBOX_CHANGED, this, [&](auto item) { told.push_back(as<Scroll>(item)->number); });
    list->on(ScrollRow::TAPPED, this, [&](Ref<Scroll> scroll) { opened.push_back(scroll->number); });
    const auto ticked = [&] { return numbersOf(ListCollection(list->get_selectedBaseItems())); };

    tap("Scroll 2.");
    tap("Scroll 5.");
    // Outside the edit mode a second tap replaces the first choice, so only 5 is left.
    EXPECT_THAT(ticked(), ElementsAre(5));
    list->set_itemsAreEditable(true);
    rest();
    told.clear();
    for (const int index : {1, 3, 4}) tap(rowAt(index).get_checkbox());
    // In edit mode a tap beside the checkbox neither opens the scroll nor ticks it. The earlier
    // choice of 5 has been dropped as well.
    tap("Scroll 6.");
    // Jumps far away and back so that rows are given to other entries. A tick kept in the row and
    // not with the item would turn up at a wrong scroll.
    for (const int index : {50, 99, 7, 0}) scrollTo(index);
    EXPECT_THAT(ticked(), ElementsAre(1, 3, 4));
    EXPECT_THAT(told, ElementsAre(1, 3, 4));
    EXPECT_THAT(opened, ElementsAre(2, 5));
    for (int index = 0; index < 6; ++index)
        EXPECT_EQ(rowAt(index).get_checkbox()->get_isSelected(), index == 1 || index == 3 || index == 4) << index;

    list->set_itemsAreSelected(true);
    rest();
    // Covers entries that have no row at the moment, too.
    EXPECT_EQ(ticked().size(), 100u);
    EXPECT_TRUE(rowAt(0).get_checkbox()->get_isSelected());
    EXPECT_THAT(told, testing::Contains(0));

    pass(1);
    // A list at rest must not ask for new frames.
    const int drawn = stage().get_drawnFrames();
    pass(0.9);
    EXPECT_EQ(stage().get_drawnFrames(), drawn);
}

TEST_F(ListsTest, AListThatIsReadAnewStaysUnderThePlayersEyes) {
    showList(make<ListCollection>(scrolls(0, 100)));
    tap("Scroll 5.");
    scrollTo(60);
    const double before = rowAt(55).boundsIn(nullptr).y;
    int changes = 0;
    list->on(CHANGE, this, [&] { ++changes; });

    // The new list is 200, then 3 to 39, then 41 to 89, all of them new objects. Scroll 55 moves
    // from index 55 to 1 + 37 + 14 = 52, and the rows above it change their total height.
    auto anew = scrolls(3, 40);
    for (auto& scroll : scrolls(41, 90)) anew.push_back(scroll);
    anew.insert(anew.begin(), make<Scroll>(200));
    list->refresh(anew);
    rest();
    EXPECT_EQ(numbersOf(*list->get_dataProvider()), numbersOf(ListCollection(anew)));
    ASSERT_TRUE(list->rowAt(52));
    EXPECT_EQ(rowAt(52).get_item()->number, 55);
    EXPECT_EQ(rowAt(52).boundsIn(nullptr).y, before);
    ASSERT_TRUE(list->get_selectedItem());
    EXPECT_EQ(as<Scroll>(list->get_selectedItem())->number, 5);
    EXPECT_THAT(numbersOf(ListCollection(list->get_selectedBaseItems())), ElementsAre(5));
    // The chosen scroll 5 is still in the list, so nobody may be told of a change, although its
    // object is a different one.
    EXPECT_EQ(changes, 0);

    // Now 5 is missing: the choice is lost, and that is told once.
    list->refresh(scrolls(6, 90));
    EXPECT_EQ(changes, 1);
    // Two rows are lower than the list, so the old position would lie beyond the end and must go
    // back to 0.
    list->refresh(scrolls(80, 82));
    rest();
    EXPECT_EQ(list->get_verticalScrollPosition(), 0);
    see("Scroll 80.");
}

TEST_F(ListsTest, AListWithoutItemsSaysSoOnceItIsKnown) {
    showList(nullptr);
    // Once with a fixed height and once with one that follows from the content; the text must
    // appear in both.
    for (const double height : {900.0, NOT_SET}) {
        list->set_height(height);
        list->set_emptyText("There are no scrolls in this library, and nobody knows who has taken them.");
        // No collection means that the content isn't known yet, so the text stays hidden. An empty
        // collection means that there is nothing, and then it is shown.
        list->set_dataProvider(nullptr);
        rest();
        EXPECT_FALSE(shows("no scrolls"));
        list->refresh(scrolls(0, 0));
        see("no scrolls");
        checkPicture();
        list->refresh(scrolls(0, 2));
        seeNo("no scrolls");
        see("Scroll 1.");
    }
}

TEST_F(ListsTest, ATapOnARowWhosePageHasFailedAsksForItAgainAndOpensNothing) {
    const auto library = make<Library>();
    PageLoader loader(library, ILoadingDataFactory::of<Scroll>(), 1);
    showList(loader.get_dataProvider());
    std::vector<int> opened;
    // Both events write into one vector: -1 for TRIGGERED and the number for TAPPED. Only the tap
    // on the loaded row may leave a trace, in this order.
    list->on(TRIGGERED, this, [&] { opened.push_back(-1); });
    list->on(ScrollRow::TAPPED, this, [&](Ref<Scroll> scroll) { opened.push_back(scroll->number); });
    tap(list->rowAt(0));
    EXPECT_THAT(library->asked, ElementsAre(0));
    library->onPageFailedSignal.dispatch();
    // The page has failed, so this tap must ask for it a second time instead of choosing the row.
    tap(list->rowAt(0));
    EXPECT_THAT(library->asked, ElementsAre(0, 0));
    EXPECT_EQ(list->get_selectedIndex(), -1);
    library->answer();
    tap("Scroll 0.");
    EXPECT_THAT(opened, ElementsAre(-1, 0));
}

TEST_F(ListsTest, ALazyListFetchesWhatIsLookedAtAndAsksAgainAfterAFailure) {
    const auto library = make<Library>();
    // The loader begins with a length of 1; the real total of 57 comes with the first page.
    PageLoader loader(library, ILoadingDataFactory::of<Scroll>(), 1);
    showList(loader.get_dataProvider());
    library->answer();
    rest();
    // Choosing all takes in entries whose pages haven't come, and must not fetch those pages.
    list->set_itemsAreSelected(true);
    EXPECT_EQ(list->get_selectedBaseItems().size(), 57u);
    list->updateListElements();
    rest();
    EXPECT_THAT(library->asked, ElementsAre(0));

    scrollTo(28);
    library->onPageFailedSignal.dispatch();
    // Scroll 30 lies on the same page as 28, so the failed page of 20 is asked for again.
    scrollTo(30);
    library->answer();
    scrollTo(56);
    library->answer();  // brings three rows more than expected
    scrollTo(56);
    see("Scroll 56.");
    EXPECT_THAT(library->asked, ElementsAre(0, 20, 20, 40));
    EXPECT_EQ(numbersOf(*loader.get_dataProvider()), numbersUpTo(57));
}

TEST_F(ListsTest, ALostLookForNewsLeavesThePagesThatThePlayerAsksForAlone) {
    const auto library = make<Library>();
    PageLoader loader(library, ILoadingDataFactory::of<Scroll>(), 1);
    showList(loader.get_dataProvider());
    library->answer();
    // Looks at the last page, which begins at 40, while the player scrolls to one that begins at
    // 20. Only when the look has failed is 20 asked for.
    loader.lookForMore();
    scrollTo(28);
    library->onPageFailedSignal.dispatch();
    EXPECT_THAT(library->asked, ElementsAre(0, 40, 20));
    EXPECT_FALSE(library->isUnasked);
    // After the player's page has come, the loader takes up the lost look and asks for 40 again.
    library->answer();
    EXPECT_THAT(library->asked, ElementsAre(0, 40, 20, 40));
    library->onPageFailedSignal.dispatch();
    EXPECT_EQ(library->asked.size(), 4u) << "not before the next minute";
    // Called directly, so the test needn't wait for the time to pass.
    loader.lookAgain();
    EXPECT_EQ(library->asked.size(), 5u);
}

TEST_F(ListsTest, ALoaderGivesUpOnRowsThatDoNotComeAndMayEndBeforeItsAnswer) {
    const auto library = make<Library>();
    auto loader = make<PageLoader>(library, ILoadingDataFactory::of<Scroll>(), 100);
    const auto items = loader->get_dataProvider();
    // Five wishes, but only one request goes out, for the page of 0, which also covers 10 and 2.
    // The others wait for the answer.
    for (const int index : {10, 10, 2, 90, 45}) items->getItemAt(index);
    library->answer(5);
    EXPECT_THAT(library->asked, ElementsAre(0, 40));  // the page of 10 has failed, and the one of 90 is out of view
    // The answer carries the total, so the length shrinks from the assumed 100 to 57.
    EXPECT_EQ(items->get_length(), 57);

    // The collection outlives its loader through its own Ref. The late answer must then reach
    // nobody: 45 goes on loading, and no further page is asked for.
    loader = nullptr;
    library->answer();
    EXPECT_TRUE(as<Scroll>(items->getItemAt(45))->isLoading);
    EXPECT_EQ(library->asked.size(), 2u);
}

TEST_F(ListsTest, APageThatTheServerRefusesIsAskedForAgain) {
    // Unlike Library it makes a real call to the server, and requests counts how often. The
    // failure must get through onApiRequestFail() to the loader.
    struct Reports : BasePageLoadingService {
        void loadPageForIndex(int) override {
            ++requests;
            apiService->doApiCall(ApiRequest("ApiUpdateDummy", "read")
                                      .withoutNotifications()
                                      .onFailure(this, &Reports::onApiRequestFail));
        }
        int requests = 0;
    };
    enter();
    const auto service = game().get_injector().make<Reports>();
    PageLoader loader(service, ILoadingDataFactory::of<Scroll>(), 1);
    play("fault refuse ApiUpdateDummy.read");
    for (int read = 0; read < 2; ++read) {
        // The first refusal has to free the page. If it still counted as on its way, the second
        // wish would send nothing and requests would stay at 1.
        loader.get_dataProvider()->getItemAt(0);
        pass(1);
    }
    EXPECT_EQ(service->requests, 2);
}

TEST_F(ListsTest, TheHeaderOfAGroupTakesNoTap) {
    enter();
    auto* const groups = show<LayoutGroup>()->add<BaseGroupedList>();
    groups->resize(640, 600);
    groups->set_rowClass<ScrollRow>();
    groups->set_rowClass<BaseGroupHeaderOrFooterRenderer>(GroupedList::RowKind::header);
    const auto items = scrolls(0, 2);
    groups->set_dataProvider(make<GroupedCollection>(std::vector{make<ItemGroup>(make<GroupTitleVo>("Laws"), items)}));
    int taps = 0;
    groups->on(TRIGGERED, this, [&] { ++taps; });
    rest();
    // The index -1 is the header of the group; the entries begin at 0.
    tap(groups->rowOfLocation(0, -1));
    // The item is changed in place, so the row learns of its new number only through
    // updateListElements().
    items[1]->number = 7;
    groups->updateListElements();
    tap("Scroll 7.");
    // Only the tap on the entry counts; the one on the header must not raise TRIGGERED.
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(groups->rowOfLocation(0, 1)->get_isSelected());
}

}  // namespace

}  // namespace korvadia
