#pragma once

#include "messages/ViewStates.h"

namespace korvadia {

// What the login screen does first.
struct LoginNavigationTarget : NavigationTarget {
    bool shouldPerformAutologin = false;          // with the stored credentials
    bool shouldRedirectToWorldSelection = false;  // logs in with them, too, but lets the player choose the world

    // Makes the chain that leads to the login screen.
    static Ref<NavigationChain> chain(bool performAutologin = false, bool redirectToWorldSelection = false);
};

}  // namespace korvadia
