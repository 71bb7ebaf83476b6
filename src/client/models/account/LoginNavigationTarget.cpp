#include "models/account/LoginNavigationTarget.h"

namespace korvadia {

Ref<NavigationChain> LoginNavigationTarget::chain(bool performAutologin, bool redirectToWorldSelection) {
    const auto target = make<LoginNavigationTarget>();
    target->shouldPerformAutologin = performAutologin;
    target->shouldRedirectToWorldSelection = redirectToWorldSelection;
    auto chain = make<NavigationChain>();
    chain->push(ViewStates::mainNavigator()).push(target).start();
    return chain;
}

}  // namespace korvadia
