/*
 * Runs the display tree in time: one timer in State serves both ticks, which move the clock and
 * `onFrame`, and frames, which validate and draw. plan() sets that timer for whichever is due
 * first, and is called again whenever something changes, wakes or speeds up the clock, or asks for
 * a frame. Changes climb from a view through its parents by noteChange(); views entering and
 * leaving are told in a fixed order that allows for listeners changing the tree meanwhile.
 */
#include "stage/Stage.h"

#include <GLES3/gl3.h>
#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "core/Loop.h"
#include "core/ViewLife.h"
#include "device/DeviceProfile.h"
#include "device/Window.h"
#include "stage/Gpu.h"
#include "stage/KeptPicture.h"
#include "stage/Painter.h"
#include "stage/Texture.h"
#include "stage/TouchInput.h"

namespace korvadia {

namespace {

// The newest stage. Each remembers the one before it in State::older, which takes over again when
// the newest ends.
Stage* latestStage = nullptr;

constexpr double swapMargin = 2;  // ms; showing a frame waits for the display

}  // namespace

// What the stage keeps out of its header. Times are in milliseconds of the loop's clock, while
// ticks hand on seconds. As a Listener it takes the window's signals and the timer's call.
struct Stage::State : Listener {
    State(Stage& stage, Window& window) : stage(stage), window(window) { clock.state = this; }

    void plan();
    void wakeTicks();
    void quicken();
    double sinceTick() const { return isRunning ? (loop.processTime() - lastTick) / 1000 : 0; }
    void onTimer();
    void tick(double seconds);
    void present();
    void show();
    void draw(bool isLastKept = false, const Rect& wanted = {});
    Matrix toWindow() const;

    void onExposed();
    void onContextLost();
    void onActivity();

    Stage& stage;
    Stage* older = nullptr;
    Window& window;
    Gpu gpu;
    struct : AnimationClock {
        void woken() override { state->wakeTicks(); }
        void quickened() override { state->quicken(); }
        double sinceAdvance() const override { return state->sinceTick(); }
        State* state;
    } clock;
    Loop& loop = Loop::current();
    double width = window.width(), height = window.height();
    Rect viewport{0, 0, width, height}, windowArea = viewport;
    Color background = 0;
    Ref<DisplayObject> cover;
    std::vector<ViewLife*> lives;

    Timer timer{this, &State::onTimer};
    bool isRunning = false;
    bool isChanged = true;  // something looks different from what was drawn last
    bool isWanted = false;  // a frame is due before the next tick
    bool isShown = false;   // the window has what was drawn last
    bool ticksRest = false;
    bool paintsOnDemand = false;
    // `lastFrame` starts a second before zero, so the first frame needn't wait out the display's
    // refresh interval.
    double lastTick = 0, nextTick = 0, lastFrame = -1000, plannedFor = 0;
    int drawnFrames = 0;

    TouchInput input{stage, window};
};

Stage::Stage(Window& window) : _state(std::make_unique<State>(*this, window)) {
    hold();  // its maker owns the stage; a Ref to a touched view must not delete it
    _stage = this;
    _state->older = std::exchange(latestStage, this);
    window.exposed.add(_state.get(), &State::onExposed);
    window.contextLost.add(_state.get(), &State::onContextLost);
    window.activated.add(_state.get(), &State::onActivity);
    window.deactivated.add(_state.get(), &State::onActivity);
}

Stage::~Stage() {
    // The views go while `_state` and `latestStage` still stand, since leaving uses the touch
    // input and the list of lives.
    set_cover(nullptr);
    Container::removeChildren(true);
    if (latestStage == this) latestStage = _state->older;
}

Stage* Stage::latest() { return latestStage; }

Stage& Stage::current() {
    if (!latestStage) throw std::logic_error("There is no stage");
    return *latestStage;
}

double Stage::get_stageWidth() const { return _state->width; }
double Stage::get_stageHeight() const { return _state->height; }

void Stage::setSize(double width, double height, const Rect& viewport) {
    _state->width = width;
    _state->height = height;
    _state->viewport = viewport;
    // The next frame must be drawn in full, as nothing in the window is in its right place any
    // more.
    _state->isShown = false;
    const Point from = fromWindow({0, 0});
    const Point to = fromWindow({double(_state->window.width()), double(_state->window.height())});
    const double left = std::floor(from.x), top = std::floor(from.y);
    // Rounded outwards to whole units. With a scale of 1.2 and the viewport 20 pixels from the
    // left of a window 1000 wide, the area runs from -16.67 to 816.67, so from -17 to 817.
    _state->windowArea = {left, top, std::ceil(to.x - 1e-6) - left, std::ceil(to.y - 1e-6) - top};
    changed();
    resized.dispatch();
}

Rect Stage::get_windowArea() const { return _state->windowArea; }
double Stage::get_contentScale() const { return _state->viewport.width / _state->width; }
Rect Stage::inWindow(const Rect& area) const { return _state->toWindow().bounds(area); }
Point Stage::fromWindow(Point at) const { return _state->toWindow().inverted() * at; }

int Stage::get_frameRate() const { return _state->clock.isBrisk() ? BRISK_RATE : CALM_RATE; }

void Stage::set_background(Color color) {
    _state->background = color;
    changed();
}

void Stage::set_cover(Ref<DisplayObject> cover) {
    // The cover is given its stage directly, without enter() or leave(), so neither lives nor
    // listeners are told.
    if (_state->cover) _state->cover->_stage = nullptr;
    _state->cover = std::move(cover);
    if (_state->cover) _state->cover->_stage = this;
    changed();
}

DisplayObject* Stage::get_cover() const { return _state->cover.get(); }
void Stage::set_paintsOnDemand(bool onDemand) { _state->paintsOnDemand = onDemand; }

AnimationClock& Stage::clock() { return _state->clock; }
bool Stage::isRunning() const { return _state->isRunning; }

void Stage::start() {
    State& state = *_state;
    if (state.isRunning) return;
    state.isRunning = true;
    // The first tick is due at once and counts hardly any time, however long the stage stood
    // still.
    state.lastTick = state.nextTick = state.loop.processTime();
    state.plan();
}

void Stage::stop() {
    _state->isRunning = false;
    // Android drops what the window shows, and doesn't say so when it is back.
    _state->isShown = false;
    // Makes plan() ask for a frame as soon as the stage starts again.
    _state->isChanged = true;
    _state->timer.stop();
}

int Stage::get_drawnFrames() const { return _state->drawnFrames; }
int Stage::get_drawCalls() const { return _state->gpu.drawCalls; }

// Frames

void Stage::requestFrame() {
    _state->isWanted = true;
    _state->plan();
}

void Stage::noteChange(DisplayObject* inside) {
    // A frame is already due, but kept pictures would still have to learn that they are outdated.
    if (_state->isChanged && KeptPicture::count == 0) return;
    for (auto* view = inside; view; view = view->_parent) {
        view->pictureChanged();
        // What changes inside a hidden view can't be seen, so its parents' pictures stay valid and
        // no frame is needed.
        if (!view->_visible || view->_alpha <= 0) return;
    }
    if (_state->isChanged) return;
    _state->isChanged = true;
    _state->plan();
}

void Stage::State::plan() {
    if (!isRunning) return;
    ticksRest = clock.isResting() && !stage.onFrame.isHeard();
    // At 60 frames a second, a frame drawn at 1000 allows the next at 1000 + 16.7 - 2 = 1014.7.
    // The swap then waits for the display.
    const double soonest = lastFrame + 1000 / window.refreshRate() - (window.isHeadless() ? 0 : swapMargin);
    // Without ticks or changes nothing is due, and the timer stops until something calls plan()
    // again.
    double due = ticksRest ? INFINITY : nextTick;
    if (isChanged || isWanted) due = std::min(due, soonest);
    if (due == INFINITY) return timer.stop();
    if (timer.isRunning() && due == plannedFor) return;
    plannedFor = due;
    timer.start(std::max(0.0, due - loop.processTime()));
}

// Begins the ticks again. The time without them does not count.
void Stage::State::wakeTicks() {
    if (ticksRest) {
        lastTick = loop.processTime();
        nextTick = lastTick + 1000.0 / BRISK_RATE;
        ticksRest = false;
    }
    plan();
}

void Stage::State::quicken() {
    // At the calm rate the next tick may be 83 ms away; this brings it to within 17 ms, and never
    // puts it off.
    nextTick = std::min(nextTick, loop.processTime() + 1000.0 / BRISK_RATE);
    plan();
}

// plan() alone decides whether the ticks rest, so a new listener has to make it look again.
void Stage::FrameSignal::heard() { _stage._state->wakeTicks(); }

void Stage::State::onTimer() {
    const double now = loop.processTime();
    lastFrame = now;
    // The timer may also fire just for a change. Then `lastTick` stays, and the next tick counts
    // the whole time.
    const bool isTick = !ticksRest && now >= nextTick;
    const double passed = now - lastTick;
    if (isTick) {
        const double interval = 1000.0 / stage.get_frameRate();
        lastTick = now;
        // Keeps the beat after a small delay, but doesn't catch up on missed ticks. With an
        // interval of 16.7 and a tick due at 100, one at 103 is followed by 116.7; one at 200 is
        // followed by 208.3.
        nextTick = std::max(nextTick + interval, now + interval / 2);
    }
    plan();  // an error must not end the frames
    if (isTick) tick(passed / 1000);
    present();
    // Plans again, for the tick and the drawing may have changed what is due.
    plan();
}

void Stage::step(double seconds) {
    _state->tick(seconds);
    _state->present();
}

void Stage::State::tick(double seconds) {
    clock.advance(seconds);
    stage.onFrame.dispatch(seconds);
}

void Stage::State::present() {
    // Cleared before `validate`, so that a listener's request for another frame is kept.
    isWanted = false;
    stage.validate.dispatch();
    // Validating may itself change views, so this is asked afterwards. The flag is cleared before
    // drawing, so that a change during it brings another frame.
    if (std::exchange(isChanged, false)) show();
}

void Stage::State::show() {
    ++drawnFrames;
    if (paintsOnDemand) return;
    // Only a software renderer whose window keeps its frame may build on the last picture, and
    // only if the window still shows it.
    draw(std::exchange(isShown, true) && gpu.isSoftware() && window.keepsFrame());
    window.swap();
    if (window.isHeadless()) glFinish();  // without a display nothing waits for the renderer, and frames would pile up
}

Matrix Stage::State::toWindow() const {
    return {viewport.width / width, 0, 0, viewport.height / height, viewport.x, viewport.y};
}

void Stage::State::draw(bool isLastKept, const Rect& wanted) {
    gpu.wanted = wanted;
    gpu.beginFrame(window.width(), window.height(), background, isLastKept);
    Painter painter(gpu, toWindow());
    // The cover comes second and so lies above the whole stage.
    painter.object(stage);
    if (cover) painter.object(*cover);
    gpu.endFrame();
}

void Stage::State::onExposed() {
    isShown = false;
    isChanged = true;
    if (isRunning)
        plan();
    else
        show();  // the same picture as before
}

void Stage::State::onContextLost() {
    // The GPU's own things come back first, so that listeners can make their pictures again before
    // the next frame is asked for.
    gpu.restore();
    stage.contextCreated.dispatch();
    stage.changed();
}

// iOS ends an app that uses the GPU in the background.
void Stage::State::onActivity() {
    gpu.set_isResting(!window.isActive() && DeviceProfile::current().manufacturer.find("iOS") != std::string::npos);
}

Color Stage::pixelAt(int x, int y) {
    _state->draw();
    std::uint8_t pixel[4];
    // OpenGL counts rows from the bottom: in a window 600 high, row 0 is read at 599.
    glReadPixels(x, _state->window.height() - 1 - y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
    return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
}

std::vector<Color> Stage::readPixels() {
    const Rect window{0, 0, double(_state->window.width()), double(_state->window.height())};
    // The extra pixel on each side makes up for rounding in the conversion to stage units and
    // back; what lies outside the window is cut off again.
    return readPixels(_state->toWindow().inverted().bounds(window.grownBy(1)));
}

std::vector<Color> Stage::readPixels(const Rect& area) {
    const Window& window = _state->window;
    const Rect part = inWindow(area).intersected({0, 0, double(window.width()), double(window.height())});
    const int width = static_cast<int>(std::ceil(part.width)), height = static_cast<int>(std::ceil(part.height));
    _state->draw(false, {std::floor(part.x), std::floor(part.y), double(width), double(height)});
    // Only a part was drawn, so the next frame can't build on this one.
    _state->isShown = false;
    std::vector<std::uint32_t> read(std::size_t(width) * height);
    glReadPixels(static_cast<int>(part.x), window.height() - static_cast<int>(part.y) - height, width, height, GL_RGBA,
                 GL_UNSIGNED_BYTE, read.data());
    std::vector<Color> pixels;
    pixels.reserve(read.size());
    for (int y = height - 1; y >= 0; --y)  // the lowest row comes first
        for (int x = 0; x < width; ++x) {
            // Red is in the lowest byte here but above green and blue in a Color: 0xff332211
            // becomes 0x112233.
            const std::uint32_t pixel = read[std::size_t(y) * width + x];
            pixels.push_back((pixel & 0xff) << 16 | (pixel & 0xff00) | (pixel >> 16 & 0xff));
        }
    return pixels;
}

void Stage::savePicture(const std::string& path) {
    const int width = _state->window.width(), height = _state->window.height();
    auto pixels = readPixels();
    // Cairo doesn't copy the pixels, so they must outlive the surface. Its RGB24 takes 32 bits a
    // pixel and ignores the top 8.
    auto* const surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data()),
                                                              CAIRO_FORMAT_RGB24, width, height, width * 4);
    // An error in making the surface shows up here as well, so one check is enough.
    const auto status = cairo_surface_write_to_png(surface, path.c_str());
    cairo_surface_destroy(surface);
    if (status != CAIRO_STATUS_SUCCESS) throw std::runtime_error("Can't write the picture " + path);
}

// Entering and leaving

void Stage::addLife(ViewLife* life) { _state->lives.push_back(life); }
void Stage::removeLife(ViewLife* life) { std::erase(_state->lives, life); }

void Stage::eachLife(void (ViewLife::*tell)(EventSource&), DisplayObject& view) {
    if (!latestStage) return;
    auto& lives = latestStage->_state->lives;
    // Goes by index because a life may add another while it is told, which can move the list; the
    // new one is told, too.
    for (std::size_t i = 0; i < lives.size(); ++i) (lives[i]->*tell)(view);
}

// Children that listeners add meanwhile have entered by addChild.
void Stage::enter(DisplayObject& view) {
    // Keeps the view alive even if a listener removes it. Each later step asks for `_stage` again,
    // as the view may have left by then.
    const Ref<DisplayObject> kept = &view;
    view._stage = this;
    eachLife(&ViewLife::entering, view);
    if (view._stage) view.onEnterStage();
    if (view._stage) view.raise(ADDED_TO_STAGE);
    if (auto* container = view.asContainer()) {
        const auto& children = container->_children;
        for (std::size_t i = 0; view._stage && i < children.size();) {
            const DisplayObject* const child = children[i].get();
            if (!child->_stage) enter(*children[i]);
            // If a listener has moved or removed the child, the index no longer fits, so the
            // search begins again at 0. Children that have entered are passed over by their
            // `_stage`.
            const bool isInPlace = i < children.size() && children[i] == child;
            i = isInPlace ? i + 1 : 0;
        }
    }
    if (view._stage) eachLife(&ViewLife::entered, view);
}

void Stage::tellLeaving(DisplayObject& view) {
    if (!view._stage) return;
    // The parent hears of it before its children, while all of them still have their stage.
    view.onLeaveStage();
    view.raise(REMOVED_FROM_STAGE);
    if (auto* container = view.asContainer()) {
        // A copy, since listeners may change the children.
        const auto children = container->_children;
        for (auto& child : children) tellLeaving(*child);
    }
}

void Stage::collect(DisplayObject& view, std::vector<Ref<DisplayObject>>& all) {
    all.push_back(&view);
    if (auto* container = view.asContainer())
        for (auto& child : container->_children) collect(*child, all);
}

void Stage::leave(DisplayObject& view, bool dispose) {
    Container* const parent = view._parent;
    tellLeaving(view);
    if (view._parent != parent) return;  // a listener has already removed the view

    // Gathered only now, so that it holds what the listeners have left of the branch. The
    // references keep the views alive until the last call below.
    std::vector<Ref<DisplayObject>> all;
    collect(view, all);
    parent->detach(view);
    for (auto& left : all) left->_stage = nullptr;
    // Has to follow the loop above: the touch input can only tell the views that left once they
    // have no stage.
    _state->input.forgetThoseThatLeft();
    if (dispose) view.dispose();
    for (auto& left : all) eachLife(&ViewLife::left, *left);
}

// Touches

Rect Stage::localBounds() const { return {0, 0, _state->width, _state->height}; }

DisplayObject* Stage::hitTest(Point local, bool forTouch) {
    // The bars beside the viewport count as well. Where no child is hit, the stage itself is, so a
    // touch in the window has a target.
    if (!_state->windowArea.contains(local)) return nullptr;
    // Giving the stage as the target keeps the touch from the new page's views.
    if (forTouch && _state->input.isStillMeantForLastPage(local)) return this;
    DisplayObject* const hit = Container::hitTest(local, forTouch);
    return hit ? hit : this;
}

std::span<const Touch> Stage::touches() const { return _state->input.touches(); }
void Stage::pageTurned() { _state->input.pageTurned(); }

void Stage::touch(int id, TouchPhase phase, Point position, double time) {
    const Finger finger{id, phase, position};
    touch({&finger, 1}, time);
}

void Stage::touch(std::span<const Finger> fingers, double time, bool shift, bool control) {
    _state->input.touch(fingers, time, shift, control);
}

}  // namespace korvadia
