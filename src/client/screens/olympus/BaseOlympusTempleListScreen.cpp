/*
 * Lists temples page by page over a background that scrolls along with them. Temples, order and
 * filter are kept in the view; a change of any of them derives the shown temples anew, and the
 * list gets only the part that is loaded. The ground lies behind the list and follows its scroll
 * position, while its measured top comes back as the padding above the first row.
 */
#include "screens/olympus/BaseOlympusTempleListScreen.h"

#include <algorithm>

#include "models/olympus/OlympusTemples.h"
#include "screens/olympus/TempleBox.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/InfiniteListCollection.h"
#include "ui/lists/LoadingDisplay.h"
#include "ui/lists/PagedList.h"
#include "widgets/boxes/BannerBox.h"

namespace korvadia {

namespace {

class TempleRenderer : public BaseMultiSelectInfiniteItemRenderer<TempleVO> {
public:
    TempleRenderer()
        : BaseMultiSelectInfiniteItemRenderer(column({.padding = {0, 0, scaled(10), 0}, .across = Align::stretch})) {
        _loadingDisplayClass = Factory<LoadingDisplay>::of<KorvaLoadingDisplay>();
    }

private:
    void show(const TempleVO& temple) override { _box->set_temple(temple); }
    bool takesTaps() const override { return false; }

    TempleBox* _box = add<TempleBox>();
};

std::string oceanOf(const TempleVO& temple) { return OlympusTemples::getOceanId(temple.island_x, temple.island_y); }

// An empty list of ids sets no limit, so it lets every id pass.
bool contains(const TempleFilter::Ids& ids, const std::string& id) {
    return ids.empty() || std::ranges::count(ids, id);
}

// Shades the list's upper edge only when the box with the temples has reached it.
class TempleShades : public SimpleScrollerGradients {
public:
    TempleShades(const Scroller& list, const TempleGround& ground) : _list(list), _ground(ground) {}

private:
    void set_gradientVisible(Gradient::Edge edge, bool isVisible) override {
        const bool isInBox = edge != Gradient::TOP || _list.get_verticalScrollPosition() > _ground.get_top();
        SimpleScrollerGradients::set_gradientVisible(edge, isVisible && isInBox);
    }

    const Scroller& _list;
    const TempleGround& _ground;
};

}  // namespace

bool TempleFilter::passes(const TempleVO& temple) const {
    // A temple must pass all three kinds, but within one kind a single matching id is enough. With
    // one god chosen and the other lists empty, that god's temples pass on any ocean and for any
    // alliance.
    return contains(gods, temple.god) && contains(oceans, oceanOf(temple)) &&
           contains(alliances, std::to_string(temple.alliance_id));
}

TempleGround::TempleGround(const Ref<LayoutGroup>& head)
    : LayoutGroup(column({.gap = scaled(10), .padding = {scaled(30), 0, 0, 0}, .across = Align::stretch})) {
    addChild(head);
    box = add<BannerBox>("units_banner_purple");
    box->anchor().percentHeight(100);
    // This group gets no children here: its position tells draw where the rows have to begin
    // inside the box.
    _rows = box->add<LayoutGroup>();
}

void TempleGround::follow(const Scroller& list) {
    // The ground moves up by no more than _top, so that the box stays behind the rows once the
    // head is gone. With a _top of 200, a position of 350 gives 200 and one of -30 gives 0.
    _gone = std::clamp(list.get_verticalScrollPosition(), 0.0, _top);
    anchor().top(-_gone);
    if (_gone > 0) childAt(0)->allow(Flaw::cut);  // the head is cut on purpose, as it scrolls with the list
}

void TempleGround::draw() {
    LayoutGroup::draw();
    // The ground has been moved up by _gone, so the clip starts that far down and cuts what would
    // stick out above the page.
    set_clip(Rect{0, _gone, get_width(), get_height() - _gone});
    const double top = box->get_y() + _rows->get_y();
    // Signals only a new value; otherwise each draw would set the list's padding again.
    if (std::exchange(_top, top) != top) topChanged.dispatch();
}

BaseOlympusTempleListScreen::BaseOlympusTempleListScreen()
    : _parts(add<LayoutGroup>(
          column({.gap = scaled(10), .padding = {0, scaled(20), scaled(20), scaled(20)}, .across = Align::stretch}))) {
    _parts->anchor().fill();
    auto* const page = _parts->add<LayoutGroup>(make<AnchorLayout>());
    page->anchor().percentHeight(100);
    _ground = page->add<TempleGround>(_head);
    _ground->anchor().fill();
    _ground->topChanged.add(this, [this] { _rows->set_padding({_ground->get_top(), 0, 0, 0}); });
    _baseList = page->add<PagedList>();
    _baseList->anchor().fill().sides(scaled(15)).bottom(scaled(10));
    _baseList->set_layout(_rows);
    // The shades keep plain references to the list and the ground, so both have to live as long as
    // the shades are used.
    _baseList->set_gradients(make<TempleShades>(*_baseList, *_ground));
    _baseList->on(Scroller::SCROLL, this, [this] { _ground->follow(*_baseList); });
    _baseList->set_itemsPerPage(LIST_ITEMS_PER_PAGE);
    _baseList->set_rowClass<TempleRenderer>();
    _baseList->on(BaseList::LOAD_NEW_LIST_ELEMENTS, this, &BaseOlympusTempleListScreen::onLoadMoreListItems);
}

void BaseOlympusTempleListScreen::setTemplesData(Temples temples) {
    _temples = std::move(temples);
    if (_loaded == 0) return showFromTop();
    Temples shown = getShownTemples();
    // The total is taken before the cut, as the list is told the full count too. With 40 temples
    // and 30 loaded it gets the first 30; with only 20 left, min keeps resize from adding empty
    // entries.
    const int total = int(shown.size());
    shown.resize(std::min(total, _loaded));
    _baseList->refreshPages(shown, total);
}

void BaseOlympusTempleListScreen::sortTempleList(Order order) {
    _order = order;
    showFromTop();
}

void BaseOlympusTempleListScreen::set_filter(std::optional<TempleFilter> filter) {
    _filter = std::move(filter);
    showFromTop();
}

BaseOlympusTempleListScreen::Temples BaseOlympusTempleListScreen::getShownTemples() const {
    // Works on a copy, so _temples keeps what the filter leaves out and a later filter can bring
    // it back.
    Temples shown = _temples;
    if (_filter) std::erase_if(shown, [this](auto& temple) { return !_filter->passes(*temple); });
    const auto key = [this](const Ref<TempleVO>& temple) {
        // Within an ocean the name decides; for the other orders the first half is empty and the
        // name alone counts. Oceans compare as text, so "10" would come before "9".
        return std::pair(_order == BY_OCEAN ? oceanOf(*temple) : "", temple->get_name());
    };
    if (_order == ZA)
        std::ranges::stable_sort(shown, std::greater(), key);
    else
        std::ranges::stable_sort(shown, std::less(), key);
    return shown;
}

void BaseOlympusTempleListScreen::showFromTop() {
    const Temples shown = getShownTemples();
    _loaded = LIST_ITEMS_PER_PAGE;
    _baseList->showFirstPage({Temples(shown.begin(), shown.begin() + std::min<std::ptrdiff_t>(_loaded, shown.size())),
                              0, int(shown.size())});
}

void BaseOlympusTempleListScreen::onLoadMoreListItems(int offset) {
    const Temples shown = getShownTemples();
    _loaded = offset + LIST_ITEMS_PER_PAGE;
    // With offset 15 and 20 temples the page holds entries 15 to 19, and _loaded becomes 30. Both
    // ends are capped, so an offset past the end gives an empty page rather than a bad range.
    const auto from = shown.begin() + std::min<std::ptrdiff_t>(offset, shown.size());
    const auto to = shown.begin() + std::min<std::ptrdiff_t>(_loaded, shown.size());
    _baseList->showPage({Temples(from, to), offset, int(shown.size())});
}

}  // namespace korvadia
