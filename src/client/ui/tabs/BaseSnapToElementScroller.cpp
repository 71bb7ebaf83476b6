/*
 * Lays out elements side by side in a horizontal scroller and keeps the selected one in the
 * middle. Drags and wheel turns move the scroller; when it rests, onRest() finds the element in
 * the middle and either selects it or only centres it again. Selecting marks the element, scrolls
 * to it and raises SELECTED_ELEMENT. Changes to elements invalidate the layout, and draw() then
 * places them all anew. _isSteering and _isLeaving keep the strip's own scrolling and its leaving
 * of the stage from selecting.
 */
#include "ui/tabs/BaseSnapToElementScroller.h"

#include <algorithm>

#include "controls/Scroller.h"
#include "stage/Touch.h"
#include "ui/Kit.h"

namespace korvadia {

void BaseSnapElement::set_data(Value data) {
    _data = std::move(data);
    invalidate(DATA);
}

// Data comes first and layout last, so that the layout sees the new content and style. Without
// data updateData() is not called.
void BaseSnapElement::draw() {
    if (isInvalid(DATA) && !_data.isNone()) updateData();
    if (isInvalid(STYLES)) updateStyles();
    const While placing(_isPlacing);
    updateLayout();
    // Puts the pivot in the middle of the width, which makes x the element's middle. The whole
    // number keeps it off half pixels.
    set_pivot(std::trunc(get_width() / 2), 0);
}

BaseSnapToElementIndicator::BaseSnapToElementIndicator() : LayoutGroup(make<AnchorLayout>()) {
    auto* const line = add<AssetLoadedScale3Image>("subscreen_h_line");
    auto* const pointer = add<AssetLoadedImage>("tabbar_indicator");
    pointer->anchor().top(0).centerX();
    line->anchor().top(0, pointer).sides(0);
    set_touchable(false);
}

// Tells the strip when an element was added or has changed its size.
class BaseSnapToElementScroller::Layer : public Container {
public:
    explicit Layer(Control& strip) : _strip(strip) {}

private:
    void onChildrenChanged() override { _strip.invalidate(LAYOUT); }
    void childLayoutChanged(DisplayObject&) override { _strip.invalidate(LAYOUT); }
    Control& _strip;
};

class BaseSnapToElementScroller::Strip : public Scroller {
public:
    explicit Strip(BaseSnapToElementScroller& owner) : _owner(owner) {}

private:
    void onWheel(const Wheel& wheel, Event& event) override {
        // A stopped event doesn't reach a scroller further out; at the end of the strip the wheel
        // is left to it.
        if (_owner.onWheel(wheel)) event.stop();
    }
    BaseSnapToElementScroller& _owner;
};

BaseSnapToElementScroller::BaseSnapToElementScroller() : _scroller(add<Strip>(*this)) {
    auto content = make<ViewPort>();
    _elements = content->add<Layer>(*this);
    _others = content->add<Container>();
    content->allow(Flaw::cut | Flaw::unreachable);
    _scroller->set_viewPort(content);
    _scroller->set_horizontalScrollPolicy(Scroller::Policy::on);
    _scroller->set_verticalScrollPolicy(Scroller::Policy::off);
    _scroller->set_scrollBars(Scroller::Bars::none);
    // Elements may show beyond the scroller's bounds; an owner that wants them cut off has to
    // clip, as TabBar does.
    _scroller->set_clipsContent(false);
    _scroller->on(Scroller::SCROLL_COMPLETE, this, &BaseSnapToElementScroller::onRest);
}

void BaseSnapToElementScroller::addSnapElement(Ref<BaseSnapElement> element) {
    _elements->addChild(std::move(element));
    // Placed at once and not only at the next draw, since callers such as SnapShelf::addItem()
    // read its x right after this.
    placeElement(get_numElements() - 1);
}

void BaseSnapToElementScroller::removeSnapElements() {
    // Cleared before the elements go, so that nothing reached during the removal works with a
    // removed element.
    _selectedElement = _wheelGoal = nullptr;
    _elements->removeChildren(true);
    _others->removeChildren(true);
}

void BaseSnapToElementScroller::addSnapIndicator(Ref<Control> indicator) {
    if (_indicator) _indicator->removeFromParent(true);
    _indicator = indicator.get();
    // Index 0 puts the indicator behind the scroller.
    addChildAt(std::move(indicator), 0);
    invalidate(SIZE);
}

int BaseSnapToElementScroller::get_heightWithoutIndicator() const {
    return static_cast<int>(_indicator ? _scroller->get_height() : get_height());
}

// Places

void BaseSnapToElementScroller::placeElement(int index) {
    BaseSnapElement& element = *elementAt(index);
    if (element.get_stage()) element.validate();
    const BaseSnapElement* const before = index ? elementAt(index - 1) : nullptr;
    // Middles are half of both widths plus the gap apart: after an element at 200 that is 100
    // wide, one of 60 with a gap of 10 stands at 290. The first stands in the middle of the strip,
    // at scroll position 0. Each place depends on the one before, so elements must be placed in
    // ascending order.
    element.set_x(std::trunc(before ? before->get_x() + (before->get_width() + element.get_width()) / 2 + _xGap
                                    : get_snapPosition()));
}

void BaseSnapToElementScroller::updateLayoutOfElements() {
    const int count = get_numElements();
    const double oldLast = count ? elementAt(count - 1)->get_x() : 0;
    const double oldSelected = _selectedElement ? _selectedElement->get_x() : 0;
    double height = 0;
    for (int index = 0; index < count; ++index) {
        placeElement(index);
        height = std::max(height, elementAt(index)->get_y() + elementAt(index)->get_height());
    }
    // The other views have no place of their own to compute, so they move as far as the last
    // element did. If the strip becomes 100 wider, all elements and these views move by 50.
    const double shift = count ? elementAt(count - 1)->get_x() - oldLast : 0;
    for (int i = 0; i < _others->numChildren(); ++i) _others->childAt(i)->set_x(_others->childAt(i)->get_x() + shift);
    // Leaves just enough room to bring the last element to the middle: with a strip of 400 and the
    // last element at 500, the content is 700 wide and scrolls up to 300.
    _scroller->get_viewPort()->resize((count ? positionOf(*elementAt(count - 1)) : 0) + std::trunc(get_width()),
                                      height);
    // The selected element has moved, so the scroller follows without a tween to keep it in the
    // middle.
    if (_selectedElement && _selectedElement->get_x() != oldSelected) scrollTo(*_selectedElement, 0);
}

void BaseSnapToElementScroller::draw() {
    _scroller->set_width(std::trunc(get_width()));
    _scroller->set_padding({_paddingTop, 0, _paddingBottom, 0});
    updateLayoutOfElements();
    _scroller->validate();
    double height = _scroller->get_height();
    if (_indicator) {
        _indicator->set_width(_scroller->get_width());
        _indicator->set_y(std::trunc(height));
        height += LayoutItem(*_indicator).height();
    }
    takeSize(0, std::trunc(height));
}

double BaseSnapToElementScroller::positionOf(const BaseSnapElement& element) const {
    return element.get_x() - std::trunc(get_snapPosition());
}

// Selection

BaseSnapElement* BaseSnapToElementScroller::getSnapElement(double position) const {
    for (int index = 0; index < get_numElements(); ++index) {
        BaseSnapElement* const element = elementAt(index);
        // An element reaches to half the gap past its right edge: at 200, with a width of 100 and
        // a gap of 10, up to 255. Positions before the first or after the last element give that
        // element; only an empty strip gives null.
        const double endX = std::floor(element->get_x() + (element->get_width() + _xGap) / 2 + 0.5);
        if (position + get_snapPosition() <= endX || index == get_numElements() - 1) return element;
    }
    return nullptr;
}

void BaseSnapToElementScroller::mark(BaseSnapElement& element) {
    // The old element is deselected first, so marking the selected one again leaves it selected.
    if (auto* const old = std::exchange(_selectedElement, &element)) old->set_isSelected(false);
    element.set_isSelected(true);
}

void BaseSnapToElementScroller::updateSelectedElement(BaseSnapElement& element, double seconds) {
    mark(element);
    // The target depends on the element's x, so a pending layout has to be done before scrolling.
    if (get_stage()) validate();
    scrollTo(element, seconds);
    raise(SELECTED_ELEMENT, element);
}

void BaseSnapToElementScroller::scrollTo(const BaseSnapElement& element, double seconds) {
    if (!get_stage()) return;
    // Stopping a running movement can report its end at once; the flag keeps onRest() from
    // selecting in the middle of this call.
    const While steering(_isSteering);
    _scroller->stopScrolling();
    _scroller->scrollToPosition(positionOf(element), 0, seconds);
}

// Moves by one element for each notch, and selects the element where the movement ends.
bool BaseSnapToElementScroller::onWheel(const Wheel& wheel) {
    // Counts from the goal of a running turn, so quick notches add up instead of starting again at
    // the selected element.
    const BaseSnapElement* const from = _wheelGoal ? _wheelGoal : _selectedElement;
    const double notches = wheel.x != 0 ? wheel.x : wheel.y;
    if (!from || notches == 0) return false;
    // Parts of a notch are collected: three turns of 0.4 give one step and leave 0.2. A turn the
    // other way drops the rest.
    _wheelRest = notches + (_wheelRest * notches > 0 ? _wheelRest : 0);
    const int steps = static_cast<int>(_wheelRest), last = get_numElements() - 1;
    _wheelRest -= steps;
    const int index = _elements->childIndex(from), goal = std::clamp(index + steps, 0, last);
    // A part of a notch counts as handled although nothing moves yet. A whole step that is stopped
    // by the end of the strip does not.
    if (goal == index) return steps == 0;
    _wheelGoal = elementAt(goal);
    _scroller->scrollToPosition(positionOf(*_wheelGoal), 0, TWEEN_DURATION);
    return true;
}

void BaseSnapToElementScroller::onRest() {
    // Cleared even if the rest of the method is skipped, since the movement to this goal is over.
    _wheelGoal = nullptr;
    BaseSnapElement* const element = getSnapElement(_scroller->get_horizontalScrollPosition());
    if (_isSteering || _isLeaving || !element) return;
    if (element == _selectedElement)
        scrollTo(*element, TWEEN_DURATION);
    else
        updateSelectedElement(*element);
}

void BaseSnapToElementScroller::onEnterStage() {
    _isLeaving = false;
    Control::onEnterStage();
}

// A throw that ends as the strip leaves the stage selects nothing.
void BaseSnapToElementScroller::onLeaveStage() {
    // Set before the base runs, because leaving can end a throw and so call onRest().
    _isLeaving = true;
    Control::onLeaveStage();
}

}  // namespace korvadia
