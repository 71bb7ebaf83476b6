/*
 * Swaps one screen for another, with an optional transition between them. `showScreen` makes the
 * screen, `replace` puts it on show beside the leaving one, and `onTransitionDone` removes the
 * latter and raises the closing events. Listeners may switch screens again at several points, so
 * each change has a number, and whatever finds its number outdated stops.
 */
#include "controls/ScreenNavigator.h"

#include <algorithm>
#include <stdexcept>

#include "stage/Stage.h"

namespace korvadia {

void ScreenNavigator::setScreenProperty(const std::string& id, std::string name, Value value) {
    const auto item = _items.find(id);
    // An unknown id is ignored. Adding a screen under the same id again replaces the entry, and
    // its properties are lost.
    if (item != _items.end()) item->second.properties.insert_or_assign(std::move(name), std::move(value));
}

Ref<DisplayObject> ScreenNavigator::makeScreen(const std::string& id) {
    const auto found = _items.find(id);
    if (found == _items.end()) throw std::invalid_argument("No screen has the id " + id);
    // A copy, so the entry may change while the factory or a property setter runs.
    const Item item = found->second;
    const auto screen = item.instance ? item.instance : item.factory();
    if (auto* one = dynamic_cast<Screen*>(screen.get())) {
        one->set_screenID(id);
        one->set_navigator(this);
    }
    if (auto* control = dynamic_cast<Control*>(screen.get()))
        for (auto& [name, value] : item.properties) control->setProperty(name, value);
    return screen;
}

DisplayObject* ScreenNavigator::showScreen(const std::string& id) {
    if (!_active || _activeID != id) {
        // This throws for an unknown id before anything is touched, so the old screen stays on
        // show.
        auto screen = makeScreen(id);
        replace(std::move(screen), id);
    }
    return _active.get();
}

void ScreenNavigator::clearScreen() {
    if (_active) replace(nullptr, {});
}

void ScreenNavigator::replace(Ref<DisplayObject> screen, std::string id) {
    // If a movement is still running, its old screen goes now, as `_leaving` has room for only
    // one.
    removeLeaving();
    const int number = ++_transitionNumber;
    _leaving = std::exchange(_active, std::move(screen));
    _activeID = std::move(id);
    // These references keep both screens alive through the calls below, even if a listener
    // replaces them.
    const Ref<DisplayObject> from = _leaving, to = _active;
    if (to) {
        fitScreen();
        addChild(to);
    }
    if (get_stage()) get_stage()->pageTurned();
    if (number == _transitionNumber) raise(TRANSITION_START);
    if (number != _transitionNumber) return;
    _isMoving = true;
    if (_transition)
        _transition(from.get(), to.get(), Callable<>(this, &ScreenNavigator::onTransitionDone, number));
    else
        onTransitionDone(number);
}

void ScreenNavigator::onTransitionDone(int number) {
    // The callback of a movement that was cut short can still arrive; it must not end the present
    // one.
    if (number != _transitionNumber) return;
    _isMoving = false;
    removeLeaving();
    if (!_active) return raise(CLEARED);
    raise(CHANGE);
    // A listener to CHANGE may have shown another screen, which then completes by itself.
    if (number == _transitionNumber) raise(TRANSITION_COMPLETE);
}

void ScreenNavigator::removeLeaving() {
    // Emptied first, so a nested call finds nothing left to remove.
    const auto screen = std::exchange(_leaving, nullptr);
    if (!screen) return;
    // Screens added as objects are only taken off, since they will be shown again; those from a
    // factory are disposed.
    const bool isKept = std::ranges::any_of(_items, [&](auto& item) { return item.second.instance == screen; });
    screen->removeFromParent(!isKept);
}

DisplayObject* ScreenNavigator::hitTest(Point local, bool forTouch) {
    DisplayObject* const hit = LayoutGroup::hitTest(local, forTouch);
    return hit && forTouch && _isMoving ? get_stage() : hit;
}

// Size

void ScreenNavigator::onEnterStage() {
    get_stage()->resized.add(this, &ScreenNavigator::onStageResized);
    fitScreen();
    LayoutGroup::onEnterStage();
}

void ScreenNavigator::draw() {
    if (!isInvalid(SIZE | LAYOUT)) return;
    fitScreen();
}

void ScreenNavigator::fitScreen() {
    // Before the navigator is on a stage, the latest one gives a provisional size; `onEnterStage`
    // fits again.
    const Stage* const stage = get_stage() ? get_stage() : Stage::latest();
    const Point whole = stage ? Point{stage->get_stageWidth(), stage->get_stageHeight()} : Point{};
    auto* const screen = dynamic_cast<Control*>(_active.get());
    if (!_sizesToContent) {
        takeSize(whole.x, whole.y);
        if (screen) screen->resize(get_width(), get_height());
        return;
    }
    if (!screen) return takeSize(0, 0);
    screen->set_maxWidth(get_maxWidth());
    screen->set_maxHeight(get_maxHeight());
    screen->resize(get_givenWidth(), get_givenHeight());
    // The screen must be laid out before its size is read below.
    if (screen->get_stage()) screen->validate();
    takeSize(screen->get_width(), screen->get_height());
}

void ScreenNavigator::dispose() {
    // Kept screens that are not on show are no children, so the base class would not reach them.
    for (auto& [id, item] : _items)
        if (item.instance) item.instance->dispose();
    LayoutGroup::dispose();
}

}  // namespace korvadia
