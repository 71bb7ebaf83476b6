#pragma once

#include "core/Callable.h"

namespace korvadia {

class NavigationChain;
struct NavigationVO;

// A screen on the way of a navigation chain. It gets the chain when that has reached the screen, and if it holds
// further screens, it takes the next target.
class INavigationScreen {
public:
    virtual ~INavigationScreen() = default;
    virtual void navigate(const Ref<NavigationChain>& chain) = 0;
};

// A holder, or a screen in one. Before it enters the display tree, it gets the navigation that has opened it.
class IInitialDataExpecter {
public:
    virtual ~IInitialDataExpecter() = default;
    virtual void set_navVo(Ref<NavigationVO> navVo) = 0;
};

// A screen that asks before the player leaves it, as he has written something there.
class IAsksBeforeLeaving {
public:
    virtual ~IAsksBeforeLeaving() = default;
    virtual void leave(const Callable<>& way) = 0;  // calls `way` at once, or when the player has agreed
};

// A view that the back key leaves in several steps.
class IBackStepper {
public:
    virtual ~IBackStepper() = default;
    virtual bool stepBack() = 0;  // false: the next step leaves the view
};

// An element of the HUD that hears of each change of view. While a holder is open, the chain is OVERLAY_WITH_OLD_UI.
class IMultiViewstateable {
public:
    virtual ~IMultiViewstateable() = default;
    virtual void onSwitchViewState(const NavigationChain& currentView) = 0;
};

// A view that stays on the stage when the language changes, and then renews its texts.
class ILocalizable {
public:
    virtual ~ILocalizable() = default;
    virtual void onChangeLanguage() = 0;
};

}  // namespace korvadia
