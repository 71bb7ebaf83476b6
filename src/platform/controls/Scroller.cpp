/*
 * Turns touches, wheel notches and calls from code into a position for each of two axes, and
 * places the content at the negative of both. An axis rests, glides along an ease or springs back
 * from beyond an end, and one Movement on the stage's clock advances the two. Scrolling leads to
 * moved(), which updates the pages, places the content and raises SCROLL, while start() and
 * completeIfAtRest() enclose it in one start and one complete. draw() measures the view and the
 * content in turns and pulls positions back that no longer fit.
 */
#include "controls/Scroller.h"

#include <algorithm>
#include <cmath>

#include "controls/Density.h"
#include "stage/Stage.h"
#include "stage/Touch.h"

namespace korvadia {

namespace {

constexpr double DEFAULT_SECONDS = 0.5;  // for a scroll that code asks for without a time
constexpr double THROW_TIME = 500;       // ms; a throw goes as far as its first speed would lead in this time
constexpr double SLOWEST_THROW = 0.05;   // pixels a ms
constexpr double SPRING = 0.014;         // how fast the content returns from beyond its end
constexpr double OVERSHOOT = 0.2;        // of the view, at the most
constexpr double RESISTANCE = 0.4;       // beyond its end the content follows the finger by this part only
constexpr double SPEED_TIME = 80;        // ms; the speed is measured over this time before the finger lifts
constexpr double WHEEL_STEP = 0.12;      // of the view, a notch
constexpr double BAR_FADE = 0.3;         // seconds

}  // namespace

// The clock's link to the scroller. The pointer is a plain one, which the scroller's destructor
// clears through end(), so a movement still on the clock then counts as finished.
class Scroller::Movement : public Animated {
public:
    explicit Movement(Scroller& scroller) : _scroller(&scroller) {}
    void advance(double seconds) override {
        // The reference keeps the scroller alive during the step, as a listener may drop the last
        // other one. The clock counts in seconds, the axes in ms.
        if (_scroller) Ref<Scroller>(_scroller)->advance(seconds * 1000);
    }
    bool isFinished() const override { return !_scroller || !_scroller->isMoving(); }
    bool isBrisk() const override { return !isFinished(); }
    void end() { _scroller = nullptr; }

private:
    Scroller* _scroller;
};

// What is seen; holds the view port.
class Scroller::Opening : public Container {
public:
    explicit Opening(Scroller& scroller) : _scroller(scroller) {}

private:
    void childLayoutChanged(DisplayObject&) override { _scroller.contentResized(); }
    Scroller& _scroller;
};

Scroller::Scroller(std::string styleName) : Control(std::move(styleName)), _movement(make<Movement>(*this)) {
    auto window = make<Opening>(*this);
    _window = window.get();
    Container::addChildAt(std::move(window), 0);
}

Scroller::~Scroller() { _movement->end(); }

void Scroller::initialize() {
    on(TOUCH, this, &Scroller::onTouch);
    on(WHEEL, this, &Scroller::onWheel);
}

void Scroller::set_viewPort(Ref<DisplayObject> viewPort) {
    if (_viewPort == viewPort) return;
    if (_viewPort) _viewPort->removeFromParent();
    _viewPort = std::move(viewPort);
    if (_viewPort) _window->addChild(_viewPort);
    invalidate(SIZE);
}

// Names the base class, so that an override which sends children to the content is passed by. The
// end of the own list is the top.
void Scroller::addRawChild(Ref<DisplayObject> child) {
    Container::addChildAt(std::move(child), static_cast<int>(ownChildren().size()));
}

void Scroller::contentResized() {
    // Changes that come from measuring itself are passed over, or each pass would ask for the
    // next.
    if (!_isMeasuring) invalidate(SIZE | LAYOUT);
}

// Places

int Scroller::Axis::lastPage() const { return view > 0 ? std::max(0, int(std::ceil(most / view - 1e-6))) : 0; }

// With a view of 100 and 250 to scroll, the last page is ceil(2.5) = 3, and position 250 gives
// floor(2.5 + 0.5) = 3. Position 240 still belongs to page 2.
int Scroller::Axis::nearestPage(double at) const {
    return view > 0 ? std::clamp(int(std::floor(at / view + 0.5)), 0, lastPage()) : 0;
}

// Keeps the position within a content that has become smaller. True: the position has changed.
bool Scroller::Axis::keepWithin() {
    const double before = position;
    if (motion == SPRINGS) {
        // The position shifts along with the bound, so the spring keeps its distance. With bound
        // 500 and position 530, a new end at 400 gives 400 and 430.
        position += limited(bound) - bound;
        bound = limited(bound);
    } else if (!isDragged && isOutside()) {
        // A dragged axis may stay outside, since letGo() sends it back later.
        position = limited(position);
        motion = RESTS;
    }
    return position != before;
}

void Scroller::setPosition(Axis& axis, double position) {
    if (axis.position == position || std::isnan(position)) return;
    // A glide or spring under way on this axis gives way to the new position; completeIfAtRest()
    // below closes the scroll if that was its last movement.
    axis.motion = Axis::RESTS;
    axis.position = position;
    invalidate(LAYOUT);
    moved();
    completeIfAtRest();
}

void Scroller::moved() {
    // Comes before the event, so that a listener to SCROLL reads the new page.
    _across.pageIndex = _across.nearestPage(_across.position);
    _down.pageIndex = _down.nearestPage(_down.position);
    placeContent();
    raise(SCROLL);
}

Rect Scroller::get_view() const { return {_across.position, _down.position, _across.view, _down.view}; }

// How the content's size follows the scroller's. If the scroller has a size of its own, the content is at least as
// large. It is exactly as large if it can't be scrolled, or its layout does not grow in this direction. While scrolling
// is switched off, a content that was scrolled keeps its size.
ViewPort::Fit Scroller::fitFor(const Axis& axis, const ViewPort& viewPort) const {
    const bool isAcross = &axis == &_across;
    if (std::isnan(isAcross ? get_givenWidth() : get_givenHeight())) return ViewPort::Fit::free;
    const auto& layout = viewPort.get_layout();
    // For example, a vertical list with a given size and the automatic policy gets exactly the
    // scroller's width and at least its height.
    const bool isFixed = axis.policy == Policy::off
                             ? axis.position == 0
                             : axis.policy != Policy::on && layout && layout->isHorizontal() != isAcross;
    return isFixed ? ViewPort::Fit::exact : ViewPort::Fit::atLeast;
}

void Scroller::placeContent() {
    if (!_viewPort) return;
    // Only the place is rounded here; a position set by code keeps its fraction.
    _viewPort->place(-snapped(_across.position), -snapped(_down.position));
    // A ViewPort also learns which part is seen and how to fit its size. Anything else is just
    // moved.
    if (auto* viewPort = dynamic_cast<ViewPort*>(_viewPort.get()))
        viewPort->show(get_view(), fitFor(_across, *viewPort), fitFor(_down, *viewPort));
    refreshBars();
}

void Scroller::shiftContent(double across, double down) {
    // A drag computes from touchPosition and a glide from both its ends, so these shift too, or
    // the next step would undo the change. No SCROLL is raised.
    for (auto [axis, by] : {std::pair{&_across, across}, std::pair{&_down, down}}) {
        axis->position += by;
        axis->touchPosition += by;
        axis->from += by;
        axis->to += by;
    }
    placeContent();
}

void Scroller::draw() {
    if (!isInvalid(SIZE | STYLES | LAYOUT)) return;
    measure();
    if (isInvalid(SIZE | STYLES)) layoutBars();
    bubble(MEASURED);
}

// Measures in several rounds, as the content may depend on what is seen of it, and that on the content's size.
void Scroller::measure() {
    const While measuring(_isMeasuring);
    const double padX = _padding.left + _padding.right, padY = _padding.top + _padding.bottom;
    const Point before{_across.position, _down.position};
    // Each round takes the view from the scroller's size, places the content for it, sizes the
    // scroller by the content and finds the ends. It is done when neither a position nor the size
    // has changed, and stops after four rounds, so that sizes which keep changing each other can't
    // hold it for ever.
    for (int pass = 0; pass < 4; ++pass) {
        _across.view = std::max(0.0, get_width() - padX);
        _down.view = std::max(0.0, get_height() - padY);
        placeContent();
        const Point content =
            _viewPort ? Point{LayoutItem(*_viewPort).width(), LayoutItem(*_viewPort).height()} : Point{};
        const Point old{get_width(), get_height()};
        takeSize(content.x + padX, content.y + padY);
        // The size is read again, as takeSize() may have changed it. A content 900 wide in a
        // scroller 400 wide, with a padding of 10 on both sides, leaves 900 - 380 = 520 to scroll.
        _across.most = std::max(0.0, content.x - std::max(0.0, get_width() - padX));
        _down.most = std::max(0.0, content.y - std::max(0.0, get_height() - padY));
        bool isLimited = false;
        for (auto* axis : {&_across, &_down}) isLimited |= axis->keepWithin();
        if (!isLimited && old == Point{get_width(), get_height()}) break;
    }
    _window->place(_padding.left, _padding.top);
    // The window starts inside the padding, so a clip that reaches the scroller's edges starts at
    // minus the padding.
    const Rect seen = _isPaddingInside ? Rect{-_padding.left, -_padding.top, get_width(), get_height()}
                                       : Rect{0, 0, _across.view, _down.view};
    _window->set_clip(_clipsContent ? std::optional(seen) : std::nullopt);
    _across.pageIndex = _across.nearestPage(_across.position);
    _down.pageIndex = _down.nearestPage(_down.position);
    // SCROLL is raised only if the limits have moved a position; otherwise just the bars follow
    // the new sizes.
    if (before == Point{_across.position, _down.position}) return refreshBars();
    moved();
    completeIfAtRest();
}

// Scrolling by code

void Scroller::scrollToPosition(double horizontal, double vertical, std::optional<double> seconds) {
    // Brings the ends up to date, by which the goals are limited.
    validate();
    // A goal beyond the end counts as the end: at 500 of 500, a call for 900 changes nothing and
    // raises no event.
    const auto isGoal = [](Axis& axis, double to) { return !std::isnan(to) && axis.limited(to) != axis.position; };
    const bool across = isGoal(_across, horizontal), down = isGoal(_down, vertical);
    if (!across && !down) return;
    start();
    if (across) glide(_across, horizontal, seconds.value_or(DEFAULT_SECONDS), ease::cubicOut);
    if (down) glide(_down, vertical, seconds.value_or(DEFAULT_SECONDS), ease::cubicOut);
    // A jump is over within glide(), which raises nothing, so its SCROLL comes from here. A glide
    // raises it in advance().
    if (!isMoving()) moved();
    completeIfAtRest();
}

void Scroller::scrollToPageIndex(int horizontal, int vertical, std::optional<double> seconds) {
    validate();
    scrollToPosition(horizontal * _across.view, vertical * _down.view, seconds);
}

void Scroller::stopScrolling() {
    _across.motion = _down.motion = Axis::RESTS;
    if (_across.isDragged || _down.isDragged) {
        _across.isDragged = _down.isDragged = false;
        // Must be cleared before completeIfAtRest(), which waits as long as a finger is held.
        _touchId = -1;
        raise(END_INTERACTION);
    }
    // A content stopped beyond its end is brought back by keepWithin() in the next pass.
    if (_across.isOutside() || _down.isOutside()) invalidate(LAYOUT);
    completeIfAtRest();
}

void Scroller::setPolicy(Axis& axis, Policy policy) {
    if (!change(axis.policy, policy, SIZE)) return;
    if (policy == Policy::off && (axis.isDragged || axis.motion != Axis::RESTS)) stopScrolling();
}

void Scroller::start() {
    // A drag that becomes a throw, or a further notch of the wheel, belongs to the scroll under
    // way.
    if (_isScrolling) return;
    _isScrolling = true;
    fadeBars(1);
    raise(SCROLL_START);
}

void Scroller::completeIfAtRest() {
    if (!_isScrolling || isMoving() || _touchId >= 0) return;
    // Falls before the event, so that a listener can start the next scroll from it.
    _isScrolling = false;
    fadeBars(0);
    raise(SCROLL_COMPLETE);
}

// Motion

void Scroller::glide(Axis& axis, double to, double seconds, Ease ease) {
    axis.to = axis.limited(to);
    if (seconds <= 0) {
        axis.motion = Axis::RESTS;
        axis.position = axis.to;
        return;
    }
    axis.motion = Axis::GLIDES;
    axis.from = axis.position;
    axis.time = 0;
    axis.duration = seconds * 1000;
    axis.ease = ease;
    // Without a stage there is no clock to run the glide, so it jumps to its goal.
    if (get_stage())
        get_stage()->clock().add(_movement);
    else
        axis.position = axis.to, axis.motion = Axis::RESTS;
}

// Moves the view back within the content, beginning with this speed.
void Scroller::settle(Axis& axis, double speed) {
    // Stores the state at the start, from which advance() computes each place anew. The path thus
    // does not depend on the length of the steps.
    axis.motion = Axis::SPRINGS;
    axis.bound = axis.limited(axis.position);
    axis.away = axis.position - axis.bound;
    // A fast throw goes beyond the end by no more than a part of the view.
    const double most = OVERSHOOT * axis.view * SPRING * std::exp(1);
    // A spring that leaves its bound at speed v gets as far as v / (SPRING * e). For a view of 500
    // the limit is 0.2 * 500 = 100 pixels, which takes about 3.8 pixels a ms.
    axis.awaySpeed = std::clamp(speed, -most, most);
    axis.time = 0;
    if (get_stage()) get_stage()->clock().add(_movement);
}

void Scroller::advance(double ms) {
    const bool across = advance(_across, ms), down = advance(_down, ms);
    // Both axes have moved by now, so one SCROLL serves for the two.
    if (across || down) moved();
    completeIfAtRest();
}

bool Scroller::advance(Axis& axis, double ms) {
    if (axis.motion == Axis::RESTS || ms <= 0) return false;
    const double before = axis.position;
    axis.time += ms;
    if (axis.motion == Axis::GLIDES) {
        const double part = std::min(1.0, axis.time / axis.duration);
        // The last step takes the goal itself, without rounding.
        axis.position = part < 1 ? snapped(axis.from + (axis.to - axis.from) * axis.ease(part)) : axis.to;
        if (part == 1) axis.motion = Axis::RESTS;
        // A throw may aim beyond the end. Once past it, the spring takes over at the speed of this
        // step: 32 pixels in 16 ms hand on 2 pixels a ms.
        if (axis.isOutside()) settle(axis, (axis.position - before) / ms);
    } else {
        const double t = axis.time, x = axis.away, v = axis.awaySpeed;
        // A spring damped just enough not to swing through. From 50 pixels away and at rest, 100
        // ms later it is (50 + 0.7 * 100) * exp(-1.4), about 30 pixels away.
        const double away = (x + (v + SPRING * x) * t) * std::exp(-SPRING * t);
        axis.position = snapped(axis.bound + away);
        // Being near is not enough, as a spring that sets out from the bound is near it in its
        // first steps too. After 1 / SPRING, about 71 ms, its farthest point is behind it.
        if (std::abs(away) < 0.5 && t > 1 / SPRING) {
            axis.position = axis.bound;
            axis.motion = Axis::RESTS;
        }
    }
    return axis.position != before;
}

void Scroller::throwAxis(Axis& axis) {
    const double speed = std::clamp(axis.speed, -_maxThrowSpeed, _maxThrowSpeed);
    if (axis.isOutside()) return settle(axis, 0);
    if (_snapsToPages && axis.view > 0) {
        int page = axis.nearestPage(axis.position);
        // From inches a second to pixels a ms: 5 inches at 160 pixels an inch make 0.8.
        const double fast = _minPageThrowVelocity * pixelsPerInch() / 1000;
        // A fast throw goes to the next page edge on its way, a slow one to the nearest page. At
        // 130 with pages of 100, forwards gives floor(1.3) + 1 = 2, backwards ceil(1.3) - 1 = 1.
        if (std::abs(speed) >= fast)
            page =
                int(speed > 0 ? std::floor(axis.position / axis.view) + 1 : std::ceil(axis.position / axis.view) - 1);
        if (axis.limited(page * axis.view) != axis.position)
            glide(axis, page * axis.view, _pageThrowDuration, ease::cubicOut);
        return;
    }
    if (std::abs(speed) < SLOWEST_THROW) return;
    // The movement begins as fast as the finger was, whatever the ease.
    const double distance = speed * THROW_TIME, firstSpeed = ease::cubicOut(0.001) / 0.001;
    glide(axis, axis.position, THROW_TIME * firstSpeed / 1000, ease::cubicOut);
    // Set after glide(), which would limit it. The goal may lie beyond the end, so that the
    // content arrives there with speed left for the spring.
    axis.to = axis.position + distance;
}

// Touches

void Scroller::onTouch(const Touches& touches) {
    // One finger is followed at a time; others are passed over until it is gone.
    if (_touchId < 0) {
        if (const Touch* touch = touches.on(*this, TouchPhase::began); touch && get_isEnabled()) catchTouch(*touch);
        return;
    }
    const Touch* const touch = touches.withId(_touchId);
    if (!touch) return;
    if (touch->phase == TouchPhase::moved) drag(*touch);
    if (!touch->isGone()) return;
    // Samples come only from moves in a drag, so an old last one means that the finger has rested.
    // With a single sample letGo() finds no time passed and a speed of 0.
    if (touch->phase == TouchPhase::cancelled || touch->time > _samples.back().time + SPEED_TIME)
        _samples.resize(1);  // held still: no throw
    letGo();
}

void Scroller::catchTouch(const Touch& touch) {
    _touchId = touch.id;
    const Point at = touch.in(*this);
    for (auto* axis : {&_across, &_down}) axis->touch = coordinate(*axis, at);
    // From here on there is at least one sample, as onTouch() and letGo() read the first and the
    // last unasked.
    _samples.assign(1, {touch.time, at});
    if (!isMoving()) return;
    // The scroll stays open while the finger is down; letGo() carries it on or completes it.
    _across.motion = _down.motion = Axis::RESTS;
    takeTouch(touch);  // a touch that stops a moving content is no tap
}

void Scroller::drag(const Touch& touch) {
    const Point at = touch.in(*this);
    const bool wasDragged = _across.isDragged || _down.isDragged;
    const auto wayIn = [&](const Axis& axis) { return std::abs(coordinate(axis, at) - axis.touch); };
    for (auto* axis : {&_across, &_down}) {
        // Each axis joins the drag by itself, once the finger has gone far enough along it.
        if (axis->isDragged || !axis->canScroll() || wayIn(*axis) < dragDistance()) continue;
        const Axis& other = axis == &_down ? _across : _down;
        if (!other.canScroll() && wayIn(other) > wayIn(*axis)) {
            takeTouch(touch, this);  // what lies round this scroller may scroll in the other direction
            continue;
        }
        axis->isDragged = true;
        // Counts from here, or the content would jump by the way that was needed to begin the
        // drag.
        axis->touch = coordinate(*axis, at);
        axis->touchPosition = axis->position;
    }
    if (!_across.isDragged && !_down.isDragged) return;
    // The first sample goes as long as the second is old enough too. Of the times 0, 50, 100 and
    // 150 ms, 0 is dropped and 50 stays, so the speed covers the whole SPEED_TIME.
    _samples.push_back({touch.time, at});
    while (_samples.size() > 2 && _samples[1].time < touch.time - SPEED_TIME) _samples.erase(_samples.begin());
    if (!wasDragged) {
        takeTouch(touch);
        raise(BEGIN_INTERACTION);
        start();
    }
    bool isMoved = false;
    for (auto* axis : {&_across, &_down}) {
        if (!axis->isDragged) continue;
        double to = axis->touchPosition + axis->touch - coordinate(*axis, at);
        // Only the part beyond the end is shortened: with the end at 500, a drag to 550 shows 500
        // + 50 * 0.4 = 520.
        to = snapped(axis->limited(to) + (to - axis->limited(to)) * RESISTANCE);
        isMoved |= std::exchange(axis->position, to) != to;
    }
    if (isMoved) moved();
}

void Scroller::letGo() {
    const Sample first = _samples.front(), last = _samples.back();
    const double passed = last.time - first.time;
    const bool isDrag = _across.isDragged || _down.isDragged;
    _touchId = -1;
    for (auto* axis : {&_across, &_down}) {
        // First minus last, as the position grows when the finger moves back: from 300 to 220 in
        // 40 ms gives a speed of 2.
        const double way = coordinate(*axis, first.at) - coordinate(*axis, last.at);
        axis->speed = axis->isDragged && passed > 0 ? way / passed : 0;
        axis->isDragged = false;
    }
    if (isDrag) raise(END_INTERACTION);
    // Also serves a touch that only stopped the content, which may now lie beyond an end or
    // between two pages. An axis that a listener has just set in motion is left alone.
    for (auto* axis : {&_across, &_down})
        if (_isScrolling && axis->motion == Axis::RESTS) throwAxis(*axis);
    completeIfAtRest();
}

void Scroller::touchTaken(int touchId) {
    if (touchId != _touchId) return;
    // A single sample means no speed, so a drag that something else takes over ends without a
    // throw.
    _samples.assign(1, {});
    letGo();
}

void Scroller::onLeaveStage() {
    stopScrolling();
    // stopScrolling() forgets the finger only if it was dragging; one that merely rests would hold
    // back the complete.
    _touchId = -1;
    completeIfAtRest();
    Control::onLeaveStage();
}

// Each notch of the wheel moves on from where the last one will end.
void Scroller::onWheel(const Wheel& wheel, Event& event) {
    if (!get_isEnabled()) return;
    const auto turn = [&](Axis& axis, double notches) {
        // The notch is used up, so that nothing outside scrolls meanwhile.
        if (_snapsToPages && notches != 0 && axis.motion == Axis::GLIDES) return true;  // a page at a time
        const double from = axis.motion == Axis::GLIDES ? axis.to : axis.position;
        // In a view of 500 a notch is 60 pixels; during a glide to 160 the next one leads to 220.
        const double step = _snapsToPages ? std::copysign(axis.view, notches) : notches * WHEEL_STEP * axis.view;
        const double to = axis.limited(from + step);
        // At the end the notch is not used, and the event goes on to what lies outside.
        if (notches == 0 || !axis.canScroll() || to == from) return false;
        start();
        glide(axis, to, 0.2, ease::cubicOut);
        return true;
    };
    const bool isOnlyAcross = !_down.canScroll();
    // A wheel that turns only up and down also moves a content that scrolls only across.
    const double across = isOnlyAcross && wheel.x == 0 ? wheel.y : wheel.x;
    const bool isAcross = turn(_across, across), isDown = turn(_down, isOnlyAcross ? 0 : wheel.y);
    if (isAcross || isDown) event.stop();
}

// Scroll bars

void Scroller::layoutBars() {
    for (auto* axis : {&_across, &_down}) {
        const bool isVertical = axis == &_down;
        const bool isWanted = _bars != Bars::none && axis->policy != Policy::off && axis->most > 0;
        if (!isWanted) {
            if (axis->bar) axis->bar->set_visible(false);
            continue;
        }
        if (!axis->bar) {
            axis->bar = make<ScrollBar>(isVertical);
            axis->bar->set_alpha(_bars == Bars::fixed ? 1 : 0);
            addRawChild(axis->bar);
        }
        ScrollBar& bar = *axis->bar;
        bar.set_visible(true);
        isVertical ? bar.set_height(axis->view) : bar.set_width(axis->view);
        // The bar's thickness must be known before it is placed along the far edge.
        bar.validate();
        if (isVertical)
            bar.place(get_width() - _padding.right - bar.get_width(), _padding.top);
        else
            bar.place(_padding.left, get_height() - _padding.bottom - bar.get_height());
    }
    refreshBars();
}

void Scroller::refreshBars() {
    for (auto* axis : {&_across, &_down}) {
        // With 600 to scroll and a view of 400, position 300 shows as begin 0.3 and part 0.4.
        const double whole = axis->most + axis->view;
        if (axis->bar && whole > 0) axis->bar->show(axis->position / whole, axis->view / whole);
    }
}

void Scroller::fadeBars(double alpha) {
    if (_bars != Bars::floating || !get_stage()) return;
    for (auto* axis : {&_across, &_down}) {
        if (!axis->bar) continue;
        auto& clock = get_stage()->clock();
        // Ends a fade still running, or two tweens would set the same alpha.
        clock.removeAll(axis->bar.get());
        auto tween = make<Tween>(axis->bar.get(), BAR_FADE);
        tween->fade(alpha);
        clock.add(tween);
    }
}

}  // namespace korvadia
