#pragma once

#include "messages/ViewStates.h"

namespace korvadia {

// Opens the advisors' screen at one of them.
struct SelectedAdvisorNavigationTarget : NavigationTarget {
    static Ref<NavigationChain> chain(std::string_view advisorType) {
        auto target = make<SelectedAdvisorNavigationTarget>();
        target->selectedAdvisorId = advisorType;
        return make<NavigationChain>(ViewStates::ADVISORS, target);
    }

    std::string selectedAdvisorId;  // empty: the first
};

}  // namespace korvadia
