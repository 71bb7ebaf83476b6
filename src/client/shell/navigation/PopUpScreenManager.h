#pragma once

#include <vector>

#include "core/Callable.h"

namespace korvadia {

class Container;
class PopUpScreen;
class SoundSignal;

// The stack of pop-up screens, over a shade. A new one takes the place of the one on top, unless that asks to stay.
// While one comes or goes, further requests are dropped.
class PopUpScreenManager : public Listener {
public:
    PopUpScreenManager(SoundSignal& sound, Container& layer, Callable<bool> onRest);
    ~PopUpScreenManager() override;

    bool pushPopUpScreen(const Ref<PopUpScreen>& screen);  // false: it is refused
    void removeTopmostPopUpScreen();
    void askTopmostToClose();  // as the player does by its ×, if it has one
    bool get_isPopupOpen() const { return !_stack.empty() || _moving; }
    void reset();

    bool isLoggedIntoWorld = false;  // outside a world, all are refused

private:
    void finalizePushPopUpScreen();
    void finalizeRemoveTopmostPopUpScreen();
    void dropTop();

    SoundSignal& _sound;
    Container& _layer;
    Callable<bool> _onRest;  // nothing moves any more; whether one is open
    std::vector<Ref<PopUpScreen>> _stack;
    Ref<PopUpScreen> _moving;
};

}  // namespace korvadia
