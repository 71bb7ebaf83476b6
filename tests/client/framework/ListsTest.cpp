#include "core/JsonValue.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/forms/FormCheck.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseGroupedList.h"
#include "ui/lists/BaseList.h"
#include "ui/lists/InfiniteListCollection.h"
#include "ui/lists/LoadingDisplay.h"
#include "ui/lists/PageLoader.h"

namespace korvadia {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Scroll : ILoadingData {
    explicit Scroll(int number = -1) : number(number) {}
    void update(Json rawData, const IPage&) override { number = rawData.integer(); }
    int number;
};

// Of two heights.
class ScrollRow : public BaseMultiSelectInfiniteItemRenderer<Scroll> {
public:
    ScrollRow() : BaseMultiSelectInfiniteItemRenderer(row({.gap = 20, .padding = 10})) {}
    FormCheck* get_checkbox() const { return _checkbox; }

private:
    void show(const Scroll& scroll) override {
        _text->set_text("Scroll " + std::to_string(scroll.number) + ".");
        set_minHeight(scroll.number % 3 ? 80 : 130);
    }
    Label* _text = add<Label>();
};

std::vector<Ref<Scroll>> scrolls(int from, int to) {
    std::vector<Ref<Scroll>> all;
    for (int number = from; number < to; ++number) all.push_back(make<Scroll>(number));
    return all;
}

// Answers when it is told to.
struct Library : IPageLoadingService {
    void loadPageForIndex(int index) override { asked.push_back(index / 20 * 20); }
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
    void showList(Ref<ListCollection> items) {
        enter();
        list = show<LayoutGroup>()->add<BaseList>();
        list->resize(600, 900);
        list->set_rowClass<ScrollRow>();
        list->set_gradients(make<SimpleScrollerGradients>());
        list->set_dataProvider(items);
        list->on(BaseList::LOAD_NEW_LIST_ELEMENTS, this, [this](int offset) { asked.push_back(offset); });
        rest();
    }
    static Ref<InfiniteListCollection> paged(int perPage, int total, int offset) {
        const auto pages = make<InfiniteListCollection>();
        pages->set_itemsPerPage(perPage);
        pages->set_elementsTotal(total);
        pages->set_entryOffset(offset);
        pages->addItems(scrolls(offset, offset + perPage));
        return pages;
    }
    void scrollTo(int index) {
        list->scrollToIndex(index, 0);
        rest();
    }
    void askForMore() {
        scrollTo(list->get_dataProvider()->get_length() - 1);
        tap("More...");
    }
    static std::vector<int> numbersOf(const ListCollection& items) {
        std::vector<int> numbers;
        for (int i = 0; i < items.get_length(); ++i)
            numbers.push_back(as<Scroll>(items.peekItemAt(i)) ? as<Scroll>(items.peekItemAt(i))->number : -2);
        return numbers;
    }
    static std::vector<int> numbersUpTo(int end) { return numbersOf(ListCollection(scrolls(0, end))); }
    ScrollRow& rowAt(int index) { return static_cast<ScrollRow&>(*list->rowAt(index)); }

    BaseList* list = nullptr;
    std::vector<int> asked;
};

TEST_F(ListsTest, EveryPageComesOnceWhateverFailsOrIsAskedForTwice) {
    const auto pages = paged(25, 60, 0);
    showList(pages);
    EXPECT_EQ(pages->get_length(), 26);
    askForMore();  // and nothing comes
    askForMore();
    pages->addItems(scrolls(25, 50));
    pages->addItems(scrolls(25, 50));
    askForMore();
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
        const double before = rowAt(1).boundsIn(nullptr).y;
        tap("More...");
        pages->addItems(scrolls(top - 30, top));
        list->set_dataProvider(pages);
        list->set_dataProvider(pages);
        rest();
        const int index = top == 60 ? 31 : 30;  // the first page needs no "More..."
        ASSERT_TRUE(list->rowAt(index));
        EXPECT_EQ(rowAt(index).get_item()->number, top);
        EXPECT_EQ(rowAt(index).boundsIn(nullptr).y, before);
    }
    EXPECT_THAT(asked, ElementsAre(30, 0));
}

TEST_F(ListsTest, AListThatHasAllButRunOutOffersNoMore) {
    const auto pages = paged(2, 10, 0);
    pages->removeItemAt(0);
    EXPECT_THAT(numbersOf(*pages), ElementsAre(1));
}

TEST_F(ListsTest, TicksStayWithTheirItemsWhileRowsAreUsedAgain) {
    showList(make<ListCollection>(scrolls(0, 100)));
    std::vector<int> told, opened;
    list->on(MultiSelectRow::CHECKBOX_CHANGED, this, [&](auto item) { told.push_back(as<Scroll>(item)->number); });
    list->on(ScrollRow::TAPPED, this, [&](Ref<Scroll> scroll) { opened.push_back(scroll->number); });
    const auto ticked = [&] { return numbersOf(ListCollection(list->get_selectedBaseItems())); };

    tap("Scroll 2.");
    tap("Scroll 5.");
    EXPECT_THAT(ticked(), ElementsAre(5));
    list->set_itemsAreEditable(true);
    rest();
    told.clear();
    for (const int index : {1, 3, 4}) tap(rowAt(index).get_checkbox());
    tap("Scroll 6.");
    for (const int index : {50, 99, 7, 0}) scrollTo(index);
    EXPECT_THAT(ticked(), ElementsAre(1, 3, 4));
    EXPECT_THAT(told, ElementsAre(1, 3, 4));
    EXPECT_THAT(opened, ElementsAre(2, 5));
    for (int index = 0; index < 6; ++index)
        EXPECT_EQ(rowAt(index).get_checkbox()->get_isSelected(), index == 1 || index == 3 || index == 4) << index;

    list->set_itemsAreSelected(true);
    rest();
    EXPECT_EQ(ticked().size(), 100u);
    EXPECT_TRUE(rowAt(0).get_checkbox()->get_isSelected());
    EXPECT_THAT(told, testing::Contains(0));

    pass(1);
    const int drawn = stage().get_drawnFrames();
    pass(0.9);
    EXPECT_EQ(stage().get_drawnFrames(), drawn);
}

TEST_F(ListsTest, ALazyListFetchesWhatIsLookedAtAndAsksAgainAfterAFailure) {
    const auto library = make<Library>();
    PageLoader loader(library, ILoadingDataFactory::of<Scroll>(), 1);
    showList(loader.get_dataProvider());
    library->answer();
    rest();
    list->set_itemsAreSelected(true);
    EXPECT_EQ(list->get_selectedBaseItems().size(), 57u);
    list->updateListElements();
    rest();
    EXPECT_THAT(library->asked, ElementsAre(0));

    scrollTo(28);
    library->onPageFailedSignal.dispatch();
    scrollTo(30);
    library->answer();
    scrollTo(56);
    library->answer();  // three rows too many
    scrollTo(56);
    see("Scroll 56.");
    EXPECT_THAT(library->asked, ElementsAre(0, 20, 20, 40));
    EXPECT_EQ(numbersOf(*loader.get_dataProvider()), numbersUpTo(57));
}

TEST_F(ListsTest, ALoaderGivesUpOnRowsThatDoNotComeAndMayEndBeforeItsAnswer) {
    const auto library = make<Library>();
    auto loader = make<PageLoader>(library, ILoadingDataFactory::of<Scroll>(), 100);
    const auto items = loader->get_dataProvider();
    for (const int index : {10, 10, 2, 90, 45}) items->getItemAt(index);
    library->answer(5);
    EXPECT_THAT(library->asked, ElementsAre(0, 40));  // 10 did not come, and 90 is gone
    EXPECT_EQ(items->get_length(), 57);

    loader = nullptr;
    library->answer();
    EXPECT_TRUE(as<Scroll>(items->getItemAt(45))->isLoading);
    EXPECT_EQ(library->asked.size(), 2u);
}

TEST_F(ListsTest, APageThatTheServerRefusesIsAskedForAgain) {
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
    tap(groups->rowOfLocation(0, -1));
    items[1]->number = 7;
    groups->updateListElements();
    tap("Scroll 7.");
    EXPECT_EQ(taps, 1);
    EXPECT_EQ(groups->get_selectedItem(), items[1].get());
}

}  // namespace

}  // namespace korvadia
