#pragma once

#include "messages/ViewStates.h"

namespace korvadia {

// What the login screen does first.
struct LoginNavigationTarget : NavigationTarget {
    bool shouldPerformAutologin = false;          // with the stored credentials
    bool shouldRedirectToWorldSelection = false;  // the same, but the player chooses the world

    // The way to the login screen.
    static Ref<NavigationChain> chain(bool performAutologin = false, bool redirectToWorldSelection = false);
};

}  // namespace korvadia
