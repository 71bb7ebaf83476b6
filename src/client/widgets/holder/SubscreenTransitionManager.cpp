/*
 * Takes over the navigator's screen changes and slides both screens when one of them is a detail
 * screen. A single tween moves the new screen, and its updates pull the old one along at a fixed
 * distance.
 */
#include "widgets/holder/SubscreenTransitionManager.h"

#include "stage/Stage.h"
#include "widgets/holder/BaseDetailScreen.h"

namespace korvadia {

SubscreenTransitionManager::SubscreenTransitionManager(ScreenNavigator& navigator) : _navigator(navigator) {
    navigator.set_transition({this, &SubscreenTransitionManager::onTransition});
}

void SubscreenTransitionManager::onTransition(DisplayObject* oldScreen, DisplayObject* newScreen,
                                              Callable<> onComplete) {
    AnimationClock& clock = Stage::current().clock();
    clock.remove(std::exchange(_slide, nullptr).get());
    const bool opens = dynamic_cast<BaseDetailScreen*>(newScreen), closes = dynamic_cast<BaseDetailScreen*>(oldScreen);
    // The exchange stands first, so the flag is used up by this change even if nothing would have
    // slid.
    if (std::exchange(skipNextTransition, false) || !oldScreen || !newScreen || !(opens || closes)) {
        if (newScreen) newScreen->set_x(0);
        return onComplete();
    }
    // A screen that was still sliding in turns round where it is.
    const double apart = opens ? _navigator.get_width() : -_navigator.get_width();
    // With a width of 800, an opening screen starts at 800 while the old one goes from 0 to -800.
    // Closing mirrors this.
    newScreen->set_x(oldScreen->get_x() + apart);
    _slide = make<Tween>(newScreen, duration, ease);
    _slide->move(0, newScreen->get_y());
    _slide->delay = delay;
    _slide->onUpdate = {this, [from = Ref(oldScreen), to = WeakView(newScreen), apart] {
                            if (to.get()) from->set_x(to.get()->get_x() - apart);
                        }};
    _slide->onComplete = {this, [this, onComplete] {
                              _slide = nullptr;
                              if (!_navigator.isDisposed()) onComplete();
                          }};
    clock.add(_slide);
}

}  // namespace korvadia
