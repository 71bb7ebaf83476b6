/*
 * Builds a navigation chain that leads to the login screen and carries the two start options along
 * in a target object.
 */
#include "models/account/LoginNavigationTarget.h"

namespace korvadia {

Ref<NavigationChain> LoginNavigationTarget::chain(bool performAutologin, bool redirectToWorldSelection) {
    const auto target = make<LoginNavigationTarget>();
    target->shouldPerformAutologin = performAutologin;
    target->shouldRedirectToWorldSelection = redirectToWorldSelection;
    return make<NavigationChain>(ViewStates::LOGIN, target);
}

}  // namespace korvadia
