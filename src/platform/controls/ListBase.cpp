/*
 * Shows a long list with few views: Rows, the content that scrolls, fills the visible range and
 * reuses views that leave it. Subclasses supply the data through countRows(), placeAt(), read()
 * and factoryFor(), and report changes once the data has changed. Insertions and removals shift
 * indices, sizes and selection at once and leave the refilling to the next draw. Before rows
 * change, noteWhatIsSeen() records what stands where, so that hitTest() can hold back a tap aimed
 * at an earlier item.
 */
#include "controls/ListBase.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "controls/ViewPort.h"
#include "core/Complaint.h"
#include "core/Loop.h"
#include "stage/Stage.h"
#include "stage/Touch.h"

namespace korvadia {

namespace {

constexpr double SETTLING_TIME = 500;  // ms after a change in which a finger may still aim at the old row

}  // namespace

// A view is either in _shown or hidden in _spare. It is kept with the factory that made it, as it
// can only stand in for a row of the same factory.
class ListBase::Rows : public ViewPort {
public:
    explicit Rows(ListBase& list) : _list(list) {}

    struct Row {
        Ref<ItemRenderer> view;
        Factory<ItemRenderer> factory;
        int index = 0;
        bool isOld = false;       // the row still shows an earlier item
        bool isOutdated = false;  // and the item may have changed since

        // Index and view must change together: onRowChange() finds the row by the index that its
        // view holds.
        void move(ListBase& list, int by) {
            index += by;
            list.tellPlace(*view, index);
        }
    };

    void dataChanged() {
        _isDataNew = true;
        invalidate(DATA);
        _list.invalidate(LAYOUT);
    }
    Row* find(int index) {
        const auto row = std::ranges::find(_shown, index, &Row::index);
        return row == _shown.end() ? nullptr : &*row;
    }
    std::vector<Row>& shown() { return _shown; }
    void setAside(std::size_t at);

protected:
    void draw() override;

private:
    void measureTypical();
    void fill(IndexRange range);
    Row take(const Factory<ItemRenderer>& factory);

    ListBase& _list;
    std::vector<Row> _shown;  // by index
    std::vector<Row> _spare;  // hidden, but still in the tree
    bool _isDataNew = false;
};

void ListBase::Rows::draw() {
    if (!isInvalid(DATA | SIZE | LAYOUT)) return;
    const While placing(_isPlacing);
    const int count = _list.countRows();
    // visibleIndices() rests on estimated sizes, so the typical one has to be known first.
    if (_layout->get_isVirtual() && count > 0) measureTypical();

    // The row that keeps its place while rows above it turn out to be of another size than estimated.
    std::optional<Row> seen;
    Point seenAt;
    // After new data no row is held in place, as its index may belong to another item.
    if (!std::exchange(_isDataNew, false) && !_shown.empty()) {
        const auto inView = std::ranges::find_if(_shown, [this](auto& row) {
            return row.view->get_y() >= get_view().y && row.view->get_x() >= get_view().x;
        });
        // A copy, because fill() changes _shown. If no row begins within the view, as with one
        // tall row, the last one serves.
        seen = inView == _shown.end() ? _shown.back() : *inView;
        seenAt = {seen->view->get_x(), seen->view->get_y()};
    }

    LayoutResult result;
    IndexRange range = _layout->visibleIndices(count, get_view());
    // Measuring can bring more rows into view. Rows estimated at 100 fill a view of 300 with
    // three; if they measure 50, the next pass adds those below. The range only grows, so passes
    // cannot swing between two ranges, and ten is the limit.
    for (int pass = 0; pass < 10; ++pass) {
        fill(range);
        std::vector<DisplayObject*> views;
        views.reserve(_shown.size());
        for (auto& row : _shown) views.push_back(row.view.get());
        result = _layout->layout({views, range.begin, count}, get_bounds());
        const IndexRange now = _layout->visibleIndices(count, get_view());
        if (now.begin >= range.begin && now.end <= range.end) break;
        range = {std::min(now.begin, range.begin), std::max(now.end, range.end)};
    }
    takeSize(result.width, result.height);
    const auto* const still = seen ? find(seen->index) : nullptr;
    if (!still || still->view != seen->view || !_list.isScrolling()) return;
    // If the row stood at 500 and now stands at 530, the content is shifted by 30, so that the row
    // does not seem to jump.
    const Point shift = Point{still->view->get_x(), still->view->get_y()} - seenAt;
    if (shift != Point{}) _list.shiftContent(shift.x, shift.y);
}

// Measures only while the typical size is zero. The minimum height of 1 ends that state, else each
// draw would measure again. Needs at least one row.
void ListBase::Rows::measureTypical() {
    if (_layout->get_typicalItem() != Point{}) return;
    const int index = std::min(_list.typicalIndex(), _list.countRows() - 1);
    fill({index, index + 1});
    ItemRenderer& row = *_shown.front().view;
    LayoutItem item(row);
    const LayoutBounds bounds = get_bounds();
    // Stretched rows are measured at the breadth they will get, as a text's height depends on its
    // width.
    if (_layout->stretchesItems() && !std::isnan(_layout->isHorizontal() ? bounds.height : bounds.width))
        _layout->isHorizontal() ? item.fitHeight(bounds.height) : item.fitWidth(bounds.width);
    _layout->set_typicalItem({item.width(), std::max(1.0, item.height())});
}

// The view stays a child, so it is hidden and left out of the layout. rowUpdated() reaches only
// shown rows, hence isOutdated. Erasing moves the later rows up: loops that call this walk from
// the end.
void ListBase::Rows::setAside(std::size_t at) {
    Row row = std::move(_shown[at]);
    _shown.erase(_shown.begin() + at);
    row.view->set_visible(false);
    row.view->set_includeInLayout(false);
    row.isOutdated = true;
    _spare.push_back(std::move(row));
}

ListBase::Rows::Row ListBase::Rows::take(const Factory<ItemRenderer>& factory) {
    const auto spare = std::ranges::find(_spare, factory, &Row::factory);
    if (spare != _spare.end()) {
        Row row = std::move(*spare);
        _spare.erase(spare);
        row.view->set_visible(true);
        row.view->set_includeInLayout(true);
        return row;
    }
    if (!factory) throw std::logic_error("The list has no class for this kind of row");
    Row row{factory(), factory};
    addChild(row.view);
    // Listens once, when the view is made; a spare view keeps its listener.
    row.view->on(CHANGE, &_list, &ListBase::onRowChange);
    return row;
}

// Leaves exactly the rows of the range, in order. Going from rows 3 to 6 to rows 5 to 8 sets 3 and
// 4 aside and can reuse their views for 7 and 8, if the factories match. A row marked old also
// goes when its item now needs another factory.
void ListBase::Rows::fill(IndexRange range) {
    for (std::size_t i = _shown.size(); i-- > 0;) {
        const Row& row = _shown[i];
        const bool isWanted = row.index >= range.begin && row.index < range.end &&
                              (!row.isOld || row.factory == _list.factoryFor(_list.placeAt(row.index)));
        if (!isWanted) setAside(i);
    }
    std::size_t at = 0;
    for (int index = range.begin; index < range.end; ++index, ++at) {
        // _shown is sorted and holds nothing outside the range, so another index here means that
        // this row is missing.
        if (at == _shown.size() || _shown[at].index != index) {
            Row row = take(_list.factoryFor(_list.placeAt(index)));
            row.index = index;
            row.isOld = true;
            _shown.insert(_shown.begin() + at, std::move(row));
        }
        if (!std::exchange(_shown[at].isOld, false)) continue;
        const Ref<ItemRenderer> view = _shown[at].view;
        _list.assign(*view, index, std::exchange(_shown[at].isOutdated, false));
    }
    // With 12 rows shown, up to 20 spare views are kept; beyond that the ones set aside last go.
    while (_spare.size() > _shown.size() + 8) {
        const Row row = std::move(_spare.back());
        _spare.pop_back();
        removeChild(row.view.get(), true);
    }
}

ListBase::ListBase(std::string styleName) : Scroller(std::move(styleName)) {
    auto rows = make<Rows>(*this);
    _rows = rows.get();
    set_viewPort(std::move(rows));
    set_layout(column({.across = Align::stretch}));
    // when the player scrolls, every row is where he has moved it
    on(BEGIN_INTERACTION, this, [this] { _seen.clear(); });
}

const Ref<Layout>& ListBase::get_layout() const { return _rows->get_layout(); }

void ListBase::set_layout(Ref<Layout> layout) {
    if (layout->canBeVirtual()) layout->set_isVirtual(true);
    _rows->set_layout(std::move(layout));
}

ItemRenderer* ListBase::rowAt(int layoutIndex) const {
    const auto* row = _rows->find(layoutIndex);
    return row ? row->view.get() : nullptr;
}

// The guard keeps onRowChange() from taking set_isSelected() for the player's choice. endTaps()
// must come before set_data(), while the row still holds its former item to compare with. The
// place is set first, so that it is right when the row gets its data.
void ListBase::assign(ItemRenderer& row, int layoutIndex, bool isUpdate) {
    const While assigning(_isAssigning);
    const Ref<Counted> item = read(placeAt(layoutIndex));
    if (!row.isAbout(item.get())) endTaps(row);
    if (isUpdate) row.set_data(nullptr);  // else the row would ignore an item that it already holds
    row.set_owner(this);
    tellPlace(row, layoutIndex);
    row.set_data(item);
    row.set_isSelected(layoutIndex == _selectedRow);
}

void ListBase::tellPlace(ItemRenderer& row, int layoutIndex) {
    const Place place = placeAt(layoutIndex);
    row.set_index(place.index);
    row.set_groupIndex(place.group);
    row.set_itemIndex(place.index);
    row.set_layoutIndex(layoutIndex);
}

// Size

void ListBase::draw() {
    keepWithinStage();
    Scroller::draw();
    // The flag lets one check wait at a time, and stays set after a complaint, so the list
    // complains once.
    if (!Critic::current || !isTooLong() || std::exchange(_isTooLong, true)) return;
    // in a later turn, when the layouts round the list have set its size
    Loop::current().post([kept = Ref<ListBase>(this)] {
        kept->_isTooLong = kept->isTooLong();
        if (kept->_isTooLong) complain("A list that is longer than the stage has no height");
    });
}

// The limit follows the stage. With a stage of 800 an unlimited list gets 800; when the stage
// grows to 1000, the maximum still equals _stageLimit and becomes 1000. A maximum of 300 set
// elsewhere is left alone.
void ListBase::keepWithinStage() {
    if (!get_stage() || !get_layout()->get_isVirtual() || get_layout()->isHorizontal()) return;
    const double stage = get_stage()->get_stageHeight();
    if (get_maxHeight() > stage || get_maxHeight() == _stageLimit) set_maxHeight(_stageLimit = stage);
}

bool ListBase::isTooLong() const {
    return get_stage() && std::isnan(get_givenHeight()) && get_maxHeight() == _stageLimit &&
           get_maxVerticalScrollPosition() > 0;
}

// Data

void ListBase::rowsReplaced() {
    noteWhatIsSeen();
    // The huge count drops all known sizes. The selection is not touched here; that is up to the
    // caller.
    get_layout()->itemsChanged(0, 1 << 30, 0);
    for (auto& row : _rows->shown()) row.isOld = row.isOutdated = true;
    _rows->dataChanged();
}

void ListBase::rowsInserted(int layoutIndex, int count) {
    noteWhatIsSeen();
    get_layout()->itemsChanged(layoutIndex, 0, count);
    for (auto& row : _rows->shown())
        if (row.index >= layoutIndex) row.move(*this, count);
    // The same item stays selected, so selectionChanged() is not called: with row 4 selected, two
    // new rows at 3 make it 6.
    if (_selectedRow >= layoutIndex) _selectedRow += count;
    _rows->dataChanged();
}

void ListBase::rowsRemoved(int layoutIndex, int count) {
    noteWhatIsSeen();
    get_layout()->itemsChanged(layoutIndex, count, 0);
    auto& shown = _rows->shown();
    // Removing two rows at 3 sets 3 and 4 aside and turns row 7 into 5.
    for (std::size_t i = shown.size(); i-- > 0;) {
        if (shown[i].index >= layoutIndex + count)
            shown[i].move(*this, -count);
        else if (shown[i].index >= layoutIndex)
            _rows->setAside(i);
    }
    if (_selectedRow >= layoutIndex + count)
        _selectedRow -= count;
    else if (_selectedRow >= layoutIndex)
        selectRow(-1);
    _rows->dataChanged();
}

void ListBase::rowUpdated(int layoutIndex) {
    auto* const row = _rows->find(layoutIndex);
    // fill() will read this row anyway; the flag makes it pass isUpdate. A row without a view is
    // read when it comes into view.
    if (row && row->isOld) row->isOutdated = true;
    if (!row || row->isOld) return;
    noteWhatIsSeen();
    const Ref<ItemRenderer> view = row->view;
    assign(*view, layoutIndex, true);
    _rows->invalidate(LAYOUT);
}

// A jump is corrected, as the sizes of rows out of sight are estimates; a gliding scroll is not.
void ListBase::scrollToRow(int layoutIndex, std::optional<double> seconds) {
    if (layoutIndex < 0 || layoutIndex >= countRows()) return;
    noteWhatIsSeen();
    validate();
    _rows->validate();
    validate();
    for (int pass = 0; pass < 5; ++pass) {
        Point to;
        if (get_layout()->get_isVirtual()) {
            to = get_layout()->scrollPositionFor(layoutIndex, countRows(), get_view());
        } else {
            const ItemRenderer& row = *rowAt(layoutIndex);
            const Rect view = get_view();
            to = {std::min(row.get_x(), std::max(view.x, row.get_x() + row.get_width() - view.width)),
                  std::min(row.get_y(), std::max(view.y, row.get_y() + row.get_height() - view.height))};
        }
        if (to == Point{get_view().x, get_view().y}) return;
        scrollToPosition(to.x, to.y, seconds);
        // Only an explicit 0 is a jump that gets corrected in further passes.
        if (!seconds || *seconds > 0) return;
        _rows->validate();
        validate();
    }
}

int ListBase::firstInView(int from) {
    if (!get_stage()) return -1;
    validate();
    const int first = std::max(from, get_layout()->visibleIndices(countRows(), get_view()).begin);
    return first < countRows() ? first : -1;
}

double ListBase::placeInView(int index) const {
    const auto* const row = rowAt(index);
    // For a row without a view, the infinite y makes a LinearLayout answer with the row's
    // beginning, whatever its size.
    const double top = row ? row->get_y() : get_layout()->scrollPositionFor(index, countRows(), {0, INFINITY, 0, 0}).y;
    return top - get_view().y;
}

// Looks again after the layout, as rows that come into view may be of another height than estimated.
void ListBase::returnToPlace(int index, double place) {
    for (int pass = 0; pass < 5; ++pass) {
        invalidate(LAYOUT);
        validate();
        const double at = get_view().y, most = std::max(at, get_maxVerticalScrollPosition());
        // A row that was 20 below the top and is now 80 below moves the view by 60. A view that is
        // already beyond an end is not pulled back.
        const double by = std::clamp(at + placeInView(index) - place, std::min(at, 0.0), most) - at;
        if (by == 0) return;
        shiftContent(0, by);
    }
}

// Taps

void ListBase::noteWhatIsSeen() {
    if (!isVisibleOnStage()) return;
    const int frame = get_stage()->get_drawnFrames();
    const double now = Loop::current().processTime();
    // Until the next frame is drawn the player still sees what the first record holds, so later
    // changes only prolong it.
    if (!_seen.empty() && _seen.back().frame == frame) {
        _seen.back().until = now;
        return;
    }
    std::erase_if(_seen, [&](auto& seen) { return seen.until <= now - SETTLING_TIME; });
    Seen seen{frame, now, {}};  // the rows' places are kept in the stage's coordinates, as the list may move, too
    for (auto& row : _rows->shown()) seen.rows.emplace_back(row.view->boundsIn(nullptr), row.view->get_data());
    _seen.push_back(std::move(seen));
}

bool ListBase::wasOther(const ItemRenderer& row, Point at) const {
    // A change at 1000 holds back touches until 1500, at places where a row about something else
    // stood.
    const double since = Loop::current().processTime() - SETTLING_TIME;
    return std::ranges::any_of(_seen, [&](auto& seen) {
        return seen.until > since && std::ranges::any_of(seen.rows, [&](auto& former) {
                   return former.first.contains(at) && !row.isAbout(former.second.get());
               });
    });
}

// A row that showed another item a moment ago takes no touch: the list does, and can scroll with it.
DisplayObject* ListBase::hitTest(Point local, bool forTouch) {
    DisplayObject* const hit = Scroller::hitTest(local, forTouch);
    if (!hit || !forTouch || _seen.empty()) return hit;
    for (auto& row : _rows->shown())
        if (row.view->contains(hit)) return wasOther(*row.view, toStage(local)) ? this : hit;
    return hit;
}

// Ends the touches that are on this row without a tap.
void ListBase::endTaps(ItemRenderer& row) {
    if (!get_stage()) return;
    for (const Touch& touch : get_stage()->touches())
        if (row.contains(touch.target.get())) takeTouch(touch, row.get_parent());
}

// Selection

bool ListBase::selectRow(int layoutIndex) {
    // Rows out of view need nothing here: assign() sets their mark when they are filled.
    if (_selectedRow == layoutIndex) return false;
    const int old = std::exchange(_selectedRow, layoutIndex);
    {
        const While assigning(_isAssigning);
        if (auto* row = rowAt(old)) row->set_isSelected(false);
        if (auto* row = rowAt(layoutIndex)) row->set_isSelected(true);
    }
    selectionChanged();
    return true;
}

void ListBase::onRowChange(Event& event) {
    if (_isAssigning) return;
    auto& row = static_cast<ItemRenderer&>(*event.target);
    const int index = row.get_layoutIndex();
    if (rowAt(index) != &row) return;  // the row is not in use
    if (!row.get_isSelected()) {
        if (index == _selectedRow) selectRow(-1);
    } else if (_isSelectable) {
        selectRow(index);
    } else if (index != _selectedRow) {
        // The player may not select, so the row's mark is taken back, under the guard so that this
        // change is not handled in turn.
        const While assigning(_isAssigning);
        row.set_isSelected(false);
    }
}

}  // namespace korvadia
