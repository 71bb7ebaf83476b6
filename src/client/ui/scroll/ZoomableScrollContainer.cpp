/*
 * Expresses pinching, wheel zoom, jumps and resizing as one operation, put, which sets a zoom and
 * brings a point of the content to a point of the container. Panning and throwing are left to
 * Scroller and are reported through SCROLL. contentAt converts a container point with the present
 * zoom, so it has to be read before put changes that zoom; scrolledFor goes the other way and
 * yields a scroll position within the edges.
 */
#include "ui/scroll/ZoomableScrollContainer.h"

#include "stage/Touch.h"

namespace korvadia {

namespace {

constexpr double MOVE_SECONDS = 0.3;
constexpr double ZOOM_OF_A_NOTCH = 1.2;
constexpr double WHEEL_REST = 200;  // ms

}  // namespace

ZoomableScrollContainer::ZoomableScrollContainer(Ref<DisplayObject> viewport, int scrollWidth, int scrollHeight,
                                                 int visibleWidth, int visibleHeight)
    : _viewport(std::move(viewport)), _size(scrollWidth, scrollHeight), _visible(visibleWidth, visibleHeight) {
    auto room = make<ViewPort>();
    _viewport->set_includeInLayout(false);
    room->addChild(_viewport);
    room->allow(Flaw::cut | Flaw::unreachable);
    set_viewPort(room);
    resize(visibleWidth, visibleHeight);
    set_clipsContent(false);
    set_scrollBars(Bars::none);
    set_snapsToPixels(false);
    set_maxThrowSpeed(15);
    set_pageThrowDuration(1);
    // put sets the two positions one after the other. Reporting in between would pair the new
    // position of one axis with the old one of the other, so put reports once at its end.
    on(SCROLL, this, [this] {
        if (!_isPutting) report(false);
    });
    on(SCROLL_START, this, [this] { onScrollStartSignal.dispatch(); });
    on(SCROLL_COMPLETE, this, [this] { onScrollCompleteSignal.dispatch(); });
}

// Keeps the zoom a little above the one at which the whole content fits, as the content could not be moved there.
void ZoomableScrollContainer::set_minZoom(double zoom) {
    // With a content 2000 wide in a container 1000 wide, 0.5 becomes 0.51. The comparison is exact
    // and uses the size at the time of the call, so the zoom has to come from the same division.
    const bool fits = zoom == get_width() / _size.x || zoom == get_height() / _size.y;
    _minZoom = fits ? zoom + 0.01 : zoom;
}

void ZoomableScrollContainer::begin() {
    _visible = {get_width(), get_height()};
    // A start position goes to the middle of the container; without one, the content's top left
    // corner goes to the container's.
    put(_startPosition.value_or(Point()), _startPosition ? _visible * 0.5 : Point(), limited(_startZoom));
}

void ZoomableScrollContainer::draw() {
    if (isFirstPass()) begin();
    if (const Point visible{get_width(), get_height()}; visible != _visible) {
        // The old middle needs the old size, so it is read before _visible is replaced. On the
        // first pass begin has already stored the present size, and this branch is skipped.
        const Point middle = contentAt(_visible * 0.5);
        _visible = visible;
        put(middle, visible * 0.5, _zoom);
    }
    Scroller::draw();
}

void ZoomableScrollContainer::dispose() {
    for (SignalList* signal : std::initializer_list<SignalList*>{&onChange, &onScrollStartSignal,
                                                                 &onScrollCompleteSignal, &onZoomCompleteSignal})
        signal->removeAll();
    Scroller::dispose();
}

// Places

Point ZoomableScrollContainer::contentAt(Point local) const {
    // At zoom 0.5, scrolled by 100 and with the content placed at 0, a local x of 50 gives (100 +
    // 50) / 0.5 = 300. The content's own place matters when put has centred it in a larger room.
    return (get_scrolled() + local - Point(_viewport->get_x(), _viewport->get_y())) * (1 / _zoom);
}

Point ZoomableScrollContainer::get_currentScrollPosition() const {
    // A content 2000 wide at zoom 0.5 in a container 600 wide can start at 800 at most. For a
    // content smaller than the container this bound is negative, and the outer maximum turns it
    // into 0; std::clamp does not permit such bounds.
    const Point at = get_scrolled() * (1 / _zoom), most = _size - _visible * (1 / _zoom);
    return {std::max(0.0, std::min(at.x, most.x)), std::max(0.0, std::min(at.y, most.y))};
}

Point ZoomableScrollContainer::scrolledFor(Point content, Point local) const {
    const Point wanted = content * _zoom - local, most = _size * _zoom - _visible;
    return {std::max(0.0, std::min(wanted.x, most.x)), std::max(0.0, std::min(wanted.y, most.y))};
}

bool ZoomableScrollContainer::isCentredOn(Point content) const {
    // As the goal is limited by the edges, a point near a border counts as centred once the
    // scroller stands at that border.
    return (scrolledFor(content, _visible * 0.5) - get_scrolled()).length() < 1;
}

// Moves a point of the content to a point of the container, as far as the content's edges allow.
void ZoomableScrollContainer::put(Point content, Point local, double zoom, bool isZooming) {
    {
        const While putting(_isPutting);
        // The zoom is stored first because scrolledFor below reads it.
        _zoom = zoom;
        // The room is never smaller than the container: a content that measures 400 at this zoom
        // in a container of 600 gets a room of 600 and lies at 100.
        const Point size = _size * zoom, room{std::max(size.x, _visible.x), std::max(size.y, _visible.y)};
        _viewport->set_scale(zoom);
        _viewport->place((room.x - size.x) / 2, (room.y - size.y) / 2);
        get_viewPort()->resize(room.x, room.y);
        const Point scrolled = scrolledFor(content, local);
        set_horizontalScrollPosition(scrolled.x);
        set_verticalScrollPosition(scrolled.y);
    }
    // The report comes after the block, when zoom, place and both positions agree and SCROLL is
    // reported again.
    report(isZooming);
}

void ZoomableScrollContainer::report(bool isZooming) {
    const Point position = get_currentScrollPosition();
    // The new position is stored before the listeners run, so a move made by one of them is
    // measured from here.
    onChange.dispatch(position, _zoom, isZooming, position - std::exchange(_reported, position));
}

void ZoomableScrollContainer::moveTargetPointToPosition(double x, double y, Position position, bool animate) {
    // Lets a pending first draw run begin now; otherwise it would later replace this move with the
    // start position.
    validate();
    const Point local = position == POSITION_CENTER ? _visible * 0.5 : Point();
    const Point goal = scrolledFor({x, y}, local);
    // Nothing would scroll and so nothing would complete, hence the signal is sent by hand,
    // whether or not animate is set.
    if ((goal - get_scrolled()).length() < 1e-6)
        onScrollCompleteSignal.dispatch();
    else if (animate)
        scrollToPosition(goal.x, goal.y, MOVE_SECONDS);
    else
        put({x, y}, local, _zoom);
}

void ZoomableScrollContainer::setFixedZoomAroundPoint(double zoom, Point zoomPoint) {
    validate();
    put(contentAt(zoomPoint), zoomPoint, limited(zoom));
}

void ZoomableScrollContainer::multiplyZoomFactorAroundPoint(double factor, Point zoomPoint) {
    validate();
    setFixedZoomAroundPoint(_zoom * factor, zoomPoint);
}

// Fingers and wheel

void ZoomableScrollContainer::onTouch(const Touches& touches) {
    // During a pinch Scroller gets no touches, so that it does not pan against put.
    if (!_pinch && get_isEnabled()) beginPinch(touches);
    if (_pinch)
        followPinch(touches);
    else
        Scroller::onTouch(touches);
}

void ZoomableScrollContainer::beginPinch(const Touches& touches) {
    Pinch pinch;
    std::size_t count = 0;
    for (const Touch& touch : touches.all())
        if (count < pinch.size() && !touch.isGone() && contains(touch.target.get()))
            pinch[count++] = {touch.id, touch.in(*this)};
    // Only the first two fingers that are down inside the container count. With fewer, the touches
    // go on to Scroller.
    if (count < pinch.size()) return;
    _pinch = pinch;
    for (const Finger& finger : pinch) touchTaken(finger.id);
    // A throw or animation still running would pull the content away from the fingers.
    stopScrolling();
}

void ZoomableScrollContainer::followPinch(const Touches& touches) {
    const auto down = [&](const Finger& finger) {
        const Touch* const touch = touches.withId(finger.id);
        if (touch) takeTouch(*touch);
        return touch && !touch->isGone() ? touch : nullptr;
    };
    auto& [one, other] = *_pinch;
    const Touch *const first = down(one), *const second = down(other);
    // If both fingers are gone, null is passed and no panning follows.
    if (!first || !second) return endPinch(first ? first : second, touches.time);

    const Point a = first->in(*this), b = second->in(*this);
    const Point oldA = std::exchange(one.at, a), oldB = std::exchange(other.at, b);
    // Events in which neither finger has moved, such as those of a third one, cause no report.
    if (a == oldA && b == oldB) return;
    const double span = (a - b).length(), oldSpan = (oldA - oldB).length();
    const bool isZooming = span > 0 && oldSpan > 0 && std::abs(span - oldSpan) > 1e-6;
    // The content under the old middle goes to the new middle, so fingers moving in parallel only
    // pan. If their distance grows from 100 to 150 at zoom 1, the zoom becomes 1.5, within the
    // limits. A distance of 0 leaves the zoom alone, as the ratio would be useless.
    put(contentAt((oldA + oldB) * 0.5), (a + b) * 0.5, isZooming ? limited(_zoom * span / oldSpan) : _zoom, isZooming);
}

// The finger that remains goes on panning.
void ZoomableScrollContainer::endPinch(const Touch* remaining, double time) {
    _pinch.reset();
    if (remaining) {
        // Scroller has not followed this finger during the pinch, so it gets a copy marked as just
        // begun and pans from the present place.
        Touch anew = *remaining;
        anew.phase = TouchPhase::began;
        Scroller::onTouch(Touches({&anew, 1}, time));
    }
    onZoomCompleteSignal.dispatch();
}

void ZoomableScrollContainer::onLeaveStage() {
    _pinch.reset();
    _wheelRest.stop();
    Scroller::onLeaveStage();
}

void ZoomableScrollContainer::onWheel(const Wheel& wheel, Event& event) {
    if (!get_isEnabled() || wheel.y == 0) return;
    event.stop();
    stopScrolling();
    const Point at = toLocal(wheel.position);
    // A wheel.y of -2 multiplies the zoom by 1.44, and 2 divides it by as much. The content under
    // the pointer stays there as far as the edges allow.
    put(contentAt(at), at, limited(_zoom * std::pow(ZOOM_OF_A_NOTCH, -wheel.y)), true);
    // A wheel has no end of its own to report, so the timer raises onZoomCompleteSignal.
    _wheelRest.start(WHEEL_REST);
}

}  // namespace korvadia
