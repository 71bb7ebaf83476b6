#pragma once

#include "core/Callable.h"

namespace korvadia {

class NavigationChain;
struct NavigationVO;

// A screen that a chain walks through. It gets the chain at its own target, and takes the next if it holds more
// screens.
class INavigationScreen {
public:
    virtual ~INavigationScreen() = default;
    virtual void navigate(const Ref<NavigationChain>& chain) = 0;
};

// A holder, or one of its screens. It gets the navigation that has opened it before it enters the tree.
class IInitialDataExpecter {
public:
    virtual ~IInitialDataExpecter() = default;
    virtual void set_navVo(Ref<NavigationVO> navVo) = 0;
};

// A screen that the player may not want to leave, where he has written something.
class IAsksBeforeLeaving {
public:
    virtual ~IAsksBeforeLeaving() = default;
    virtual void leave(const Callable<>& way) = 0;  // taken at once, or when he has agreed
};

// A view that the back key leaves in more than one step.
class IBackStepper {
public:
    virtual ~IBackStepper() = default;
    virtual bool stepBack() = 0;  // false when the next step leaves it
};

// An element of the HUD that follows the player. While a holder is open, the chain is OVERLAY_WITH_OLD_UI.
class IMultiViewstateable {
public:
    virtual ~IMultiViewstateable() = default;
    virtual void onSwitchViewState(const NavigationChain& currentView) = 0;
};

// A view that stands while the language changes.
class ILocalizable {
public:
    virtual ~ILocalizable() = default;
    virtual void onChangeLanguage() = 0;
};

}  // namespace korvadia
