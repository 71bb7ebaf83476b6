/*
 * Opens and closes pop-up screens in one layer, one movement at a time. A push and a removal each
 * start an animation and leave the rest to a finalize method, which changes the stack, clears
 * _moving and then calls _onRest. In between, _moving holds the screen and makes further pushes
 * and removals return early.
 */
#include "shell/navigation/PopUpScreenManager.h"

#include "messages/SoundSignal.h"
#include "shell/navigation/ViewstateTransitionHelper.h"
#include "ui/frames/StageShade.h"
#include "widgets/popups/PopUpScreen.h"

namespace korvadia {

PopUpScreenManager::PopUpScreenManager(SoundSignal& sound, Container& layer, Callable<bool> onRest)
    : _sound(sound), _layer(layer), _onRest(std::move(onRest)) {}

PopUpScreenManager::~PopUpScreenManager() = default;

bool PopUpScreenManager::pushPopUpScreen(const Ref<PopUpScreen>& screen) {
    if (!isLoggedIntoWorld || _moving) return false;
    // Set before the screen is added, so that a push made while it is being added is refused and a
    // reset() in that time shows as a changed _moving.
    _moving = screen;
    if (_stack.empty())
        _layer.add<StageShade>(0.6);
    else if (!_stack.back()->get_shouldRemainOnStack())
        _stack.back()->set_visible(false);
    if (!_stack.empty()) _stack.back()->set_touchable(false);
    screen->set_touchable(false);  // until the screen has stopped moving
    _layer.addChild(screen);
    if (_moving != screen) return false;  // the player has left the world meanwhile
    ViewstateTransitionHelper::animatePopUpIn(*screen, {this, &PopUpScreenManager::finalizePushPopUpScreen});
    return true;
}

void PopUpScreenManager::finalizePushPopUpScreen() {
    if (!_stack.empty() && !_stack.back()->get_shouldRemainOnStack()) dropTop();
    if (!_stack.empty()) _stack.back()->set_visible(false);
    _moving->set_touchable(true);
    _stack.push_back(std::exchange(_moving, nullptr));
    _onRest(true);
}

void PopUpScreenManager::removeTopmostPopUpScreen() {
    if (_moving || _stack.empty()) return;
    _moving = _stack.back();
    _moving->set_touchable(false);
    _sound.dispatch({SoundNames::CLOSE});
    // The closing screen stays in the stack until its animation has ended, so the one to uncover
    // is second from the top: index 0 of two.
    if (_stack.size() > 1) _stack[_stack.size() - 2]->set_visible(true);
    ViewstateTransitionHelper::animatePopUpOut(*_moving, {this, &PopUpScreenManager::finalizeRemoveTopmostPopUpScreen});
}

void PopUpScreenManager::askTopmostToClose() {
    if (_moving) return;
    // Needs an open pop-up, which the back key's handler checks first.
    const auto top = _stack.back();
    if (top->get_touchable() && top->get_canClose()) top->closeUISignal.dispatch();
}

void PopUpScreenManager::finalizeRemoveTopmostPopUpScreen() {
    dropTop();
    _moving = nullptr;
    if (_stack.empty())
        _layer.removeChildren(true);
    else
        _stack.back()->set_touchable(true);
    _onRest(get_isPopupOpen());
}

void PopUpScreenManager::dropTop() {
    const auto top = _stack.back();
    _stack.pop_back();
    top->removeFromParent(true);
}

void PopUpScreenManager::reset() {
    // Cancelling drops the finalize callback, so _onRest is not called and the owner has to
    // restore its own state.
    if (const auto moving = std::exchange(_moving, nullptr)) ViewstateTransitionHelper::cancel(*moving);
    _stack.clear();
    _layer.removeChildren(true);
}

}  // namespace korvadia
