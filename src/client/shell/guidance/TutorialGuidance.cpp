/*
 * Works out whether a quest's guidance has ended and which step comes next for the open view, from
 * the steps' own state and without keeping any progress itself.
 */
#include "shell/guidance/TutorialGuidance.h"

#include <algorithm>

#include "models/quests/TutorialQuest.h"

namespace korvadia {

bool TutorialGuidance::get_isFinished() const {
    // The list must not be empty here. getGuidanceForQuest hands out no guidance without steps.
    return !_quest->get_isRunning() || steps.back()->get_isRequirementFulfilled();
}

bool TutorialGuidance::get_isRewardDue() const { return _quest->get_isSatisfied(); }

Ref<TutorialGuidanceStep> TutorialGuidance::getNextStep(std::string_view view, bool isRingMenuOpen) const {
    const auto isOpen = [](const auto& step) { return !step->get_isRequirementFulfilled(); };
    const auto isPossible = [&](const auto& step) {
        return (step->isViewAffiliationMatching(view) || step->get_isPlayerFree()) && isOpen(step);
    };
    const auto possible = std::ranges::find_if(steps, isPossible);
    // If no step can be done here, the first open one sets the direction: in town with only map
    // steps open, possible is end() and getRescueStep gives switchToMap.
    const auto next = possible != steps.end() ? possible : std::ranges::find_if(steps, isOpen);
    if (next == steps.end()) return nullptr;
    if (isRingMenuOpen && (*next)->get_isCloseRingMenuRescueStepNeeded()) return closeRingMenu;
    return next == possible ? *next : getRescueStep((*next)->get_viewAffiliation(), view);
}

// Other pairs give null, such as a screen step wanted while the map is open. The guide then has
// nothing to show.
Ref<TutorialGuidanceStep> TutorialGuidance::getRescueStep(std::string_view wanted, std::string_view view) const {
    if (view == VIEW_AFFILIATION_SCREEN) return closeOverlayScreen;
    if (view == VIEW_AFFILIATION_TOWN && wanted == VIEW_AFFILIATION_MAP) return switchToMap;
    if (view == VIEW_AFFILIATION_MAP && wanted == VIEW_AFFILIATION_TOWN) return switchToTown;
    return nullptr;
}

}  // namespace korvadia
