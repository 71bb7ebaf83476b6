/*
 * Keeps a control's size and pending changes, and redraws it only when something is marked.
 * Setters mark and enqueue; `validate`, called by the queue or by whoever needs the size now,
 * initializes the control once and runs `draw` until no marks are left. Each axis holds a wanted,
 * a stretched and a measured size, from which `settle` derives the real one. When that changes,
 * listeners hear `RESIZE`, and the surrounding layout is told unless it set the size itself.
 */
#include "controls/Control.h"

#include <algorithm>
#include <cmath>

#include "controls/ValidationQueue.h"
#include "core/ClassName.h"
#include "core/Complaint.h"
#include "stage/Touch.h"

namespace korvadia {

namespace {

// NaN never equals itself, so with plain `==` setting `NOT_SET` twice would count as a change each
// time.
bool isSame(double a, double b) { return a == b || (std::isnan(a) && std::isnan(b)); }

}  // namespace

Control::Control(std::string styleName) : _styleName(std::move(styleName)) {}

Control::~Control() {
    if (_isQueued) ValidationQueue::instance().remove(*this);
}

void Control::set_styleName(std::string tokens) {
    if (_themes && tokens != _styleName) complain("Style given too late: \"", tokens, "\" of ", classNameOf(*this));
    _styleName = std::move(tokens);
}

void Control::addStyle(std::string_view token) {
    if (token.empty() || hasStyle(token)) return;
    set_styleName((_styleName.empty() ? "" : _styleName + ' ') + std::string(token));
}

// Finds whole tokens only: for "big" in "bigger big" the hit at 0 is passed over, as a letter
// follows it, and 7 is returned.
std::size_t Control::findStyle(std::string_view token) const {
    if (token.empty()) return std::string::npos;
    for (auto at = _styleName.find(token); at != std::string::npos; at = _styleName.find(token, at + 1)) {
        const std::size_t end = at + token.size();
        if ((at > 0 && _styleName[at - 1] != ' ') || (end < _styleName.size() && _styleName[end] != ' ')) continue;
        if (Critic::current) Critic::current->styleWasRead(token);
        return at;
    }
    return std::string::npos;
}

// Nothing has to be drawn anew, but the queue's listeners have to hear of it: some use the room that a hidden control
// leaves.
void Control::set_visible(bool visible) {
    if (visible == get_visible()) return;
    Container::set_visible(visible);
    enqueue();
}

// The limits apply to a measured size only; a given one is taken as it is. If the limits
// contradict each other, `least` wins.
double Control::Extent::resolved() const {
    return std::isnan(given()) ? std::max(least, std::min(most, measured)) : given();
}

void Control::setExtent(Extent& extent, double size) {
    // Even an equal size goes on if a layout has stretched the control, because the owner's call
    // has to lift that stretch.
    if (isSame(extent.wanted, size) && std::isnan(extent.stretched)) return;
    extent.wanted = size;
    extent.stretched = NOT_SET;
    invalidate(SIZE);
    if (std::isnan(size)) return;  // measured in the next pass
    // A definite size holds at once, so `get_width` is right before the next pass.
    if (settle()) layoutChanged();
}

void Control::stretch(Extent& extent, std::optional<double> size) {
    if (isSame(extent.stretched, size.value_or(NOT_SET))) return;
    // the measured size may only be the one that a layout gave: then the group has to measure its own again
    const bool mayHaveForgotten = !size && extent.measured == extent.stretched;
    // A button with both sizes given, for one, stores them as its measured size. Once the stretch
    // is lifted, that number says nothing about its content, so it is marked even if the real size
    // stays equal.
    extent.stretched = size.value_or(NOT_SET);
    if (extent.resolved() == extent.real && !mayHaveForgotten) return;
    invalidate(SIZE);
    // The result is ignored: the layout that called knows the size, and telling it again would
    // start it anew.
    settle();
}

void Control::takeSize(double width, double height) {
    _width.measured = width;
    _height.measured = height;
    if (settle()) layoutChanged();
}

bool Control::settle() {
    const double width = _width.resolved(), height = _height.resolved();
    if (width == _width.real && height == _height.real) return false;
    // Both sizes are stored before `RESIZE`, so listeners never see one new and one old.
    _width.real = width;
    _height.real = height;
    changed();
    raise(RESIZE);
    return true;
}

void Control::invalidate(Marks marks) {
    // Marks are kept even if `enqueue` declines, for example off the stage; `onEnterStage` queues
    // the control for them later.
    _marks |= marks;
    enqueue();
}

void Control::invalidate(std::string_view ownMark) {
    if (std::find(_ownMarks.begin(), _ownMarks.end(), ownMark) == _ownMarks.end()) _ownMarks.emplace_back(ownMark);
    enqueue();
}

bool Control::isInvalid(std::string_view ownMark) const {
    return _drawn == ALL || std::find(_ownDrawn.begin(), _ownDrawn.end(), ownMark) != _ownDrawn.end();
}

void Control::enqueue() {
    // While drawing, new marks are left to the loop in `validate`.
    if (!_isQueued && !_isDrawing && _isInitialized && get_stage()) ValidationQueue::instance().add(*this);
}

void Control::initializeOnce() {
    if (_isInitialized || isDisposed()) return;
    // Set before the call, so that a `validate` from within `initialize` does not start it again.
    _isInitialized = true;
    try {
        initialize();
    } catch (...) {
        _isBroken = true;
        // The base's version hides the control without queueing it.
        Container::set_visible(false);
        throw;
    }
    raise(INITIALIZED);
}

void Control::onEnterStage() {
    Container::onEnterStage();
    // Has to precede `enqueue`, which refuses controls that are not initialized.
    initializeOnce();
    if (isMarked()) enqueue();
}

void Control::validate() {
    if (_isDrawing || _isBroken || isDisposed()) return;
    initializeOnce();
    // Read before the passes, which clear the marks and may replace the measured sizes.
    const bool hasNewContent = _marks & (DATA | STYLES | LAYOUT);
    const double oldWidth = _width.measured, oldHeight = _height.measured;
    // What `draw` itself marks is drawn at once, so that the size is exact afterwards.
    for (int pass = 0; isMarked() && pass < 8; ++pass) {
        // The marks move to `_drawn`, so `isInvalid` answers for this pass while those set by
        // `draw` gather for the next. After eight passes the rest goes back to the queue, which
        // keeps a control that always marks itself from looping forever.
        _drawn = std::exchange(_marks, 0);
        _ownDrawn.swap(_ownMarks);
        _ownMarks.clear();
        {
            const While drawing(_isDrawing);
            draw();
        }
        _drawn = 0;
        _ownDrawn.clear();
        _isFirstPass = false;
    }
    // Tells the group round this control if its own size may depend on this one's.
    const auto mayResizeGroup = [this](Extent Control::* extent, double before) {
        const Extent& own = this->*extent;
        // Stretched to 100, content growing from 120 to 130 overhangs as before and the group is
        // left alone; from 80 to 90 the search goes on. It climbs through stretched parents to the
        // first one without a given size, as that one measures itself by its content.
        const bool hangsOutAsBefore = std::min(before, own.measured) > own.stretched;
        if (hangsOutAsBefore || (own.measured == before && before != own.stretched)) return false;
        for (const Control* part = this; !std::isnan((part->*extent).stretched);) {
            part = dynamic_cast<const Control*>(part->get_parent());
            if (!part) return false;
            if (std::isnan((part->*extent).given())) return true;
        }
        return false;
    };
    if (settle() ||
        (hasNewContent && (mayResizeGroup(&Control::_width, oldWidth) || mayResizeGroup(&Control::_height, oldHeight))))
        layoutChanged();
    if (isMarked()) enqueue();
}

void Control::takeTouch(const Touch& touch, const DisplayObject* within) {
    // Held by a `Ref`, so the view outlives whatever its `touchTaken` does, and its parent can
    // still be read.
    Ref<DisplayObject> view = touch.target;
    while (view && view != within) {
        if (auto* control = dynamic_cast<Control*>(view.get()); control && control != this)
            control->touchTaken(touch.id);
        view = view->get_parent();
    }
}

void Control::setProperty(std::string_view name, const Value&) {
    complain("Unknown property: \"", name, "\" of ", classNameOf(*this));
}

bool Control::isTouchedAt(Point at) const {
    Rect area = _hitArea.value_or(Rect{0, 0, get_width(), get_height()});
    // Grows the area evenly round its centre: 30 wide with a minimum of 44 reaches from -7 to 37.
    // A side that is already large enough stays.
    const double moreWidth = std::max(0.0, _minTouch.x - area.width),
                 moreHeight = std::max(0.0, _minTouch.y - area.height);
    area = {area.x - moreWidth / 2, area.y - moreHeight / 2, area.width + moreWidth, area.height + moreHeight};
    return area.contains(at);
}

DisplayObject* Control::hitTest(Point local, bool forTouch) {
    if (forTouch && (!get_visible() || !get_touchable())) return nullptr;
    // Parts come first, even where they hang out of the control; its own area answers only if none
    // is hit.
    if (!_isQuickHitArea)
        if (auto* part = Container::hitTest(local, forTouch)) return part;
    return isTouchedAt(local) ? this : nullptr;
}

}  // namespace korvadia
