#pragma once

#include <vector>

#include "core/Callable.h"

namespace korvadia {

class Container;
class PopUpScreen;
class SoundSignal;

// The stack of pop-up screens, over a shade. A new screen replaces the top one, unless the top one asks to stay. While
// a screen opens or closes, further requests are dropped.
class PopUpScreenManager : public Listener {
public:
    PopUpScreenManager(SoundSignal& sound, Container& layer, Callable<bool> onRest);
    ~PopUpScreenManager() override;

    bool pushPopUpScreen(const Ref<PopUpScreen>& screen);  // false: the screen is refused
    void removeTopmostPopUpScreen();
    void askTopmostToClose();  // does what a tap on the screen's × does, if it has one
    bool get_isPopupOpen() const { return !_stack.empty() || _moving; }
    void reset();

    bool isLoggedIntoWorld = false;  // outside a world, all are refused

private:
    void finalizePushPopUpScreen();
    void finalizeRemoveTopmostPopUpScreen();
    void dropTop();

    SoundSignal& _sound;
    Container& _layer;
    Callable<bool> _onRest;  // called when no screen moves any more, with whether one is open
    std::vector<Ref<PopUpScreen>> _stack;
    Ref<PopUpScreen> _moving;
};

}  // namespace korvadia
