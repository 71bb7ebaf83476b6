/*
 * Builds the guidance for a quest by letting each step function append what it knows, and then
 * adds the four rescue steps that getNextStep falls back on.
 */
#include "shell/guidance/TutorialGuidanceDictionary.h"

#include "foundation/Wiring.h"
#include "models/quests/TutorialQuest.h"
#include "shell/guidance/TutorialGuidanceService.h"
#include "ui/Kit.h"

namespace korvadia {

Ref<TutorialGuidance> TutorialGuidanceDictionary::getGuidanceForQuest(const Ref<TutorialQuest>& quest) {
    auto guidance = make<TutorialGuidance>(*_injector, quest);
    for (const auto addSteps : {addAttackSpotSteps, addBuildingSteps, addVillageSteps})
        addSteps(*guidance, quest->staticData->questKey);
    // get_isFinished reads the last step, so a guidance without steps must not leave here.
    if (guidance->steps.empty()) return nullptr;
    // Uses makeStep and not addStep: a rescue step is never fulfilled, so as the last one in the
    // list it would keep the guidance from finishing while the quest runs.
    const auto rescue = [&](std::string hint, std::string_view target, std::string_view arrowDirection = {}) {
        return guidance->makeStep<TutorialGuidanceStep>(std::move(hint), target, arrowDirection);
    };
    guidance->switchToMap = rescue(_gettext("Now take a look at your island."), GuideViewNames::MAIN_MENU);
    guidance->switchToTown = rescue(_gettext("Enter your city to manage it."), GuideViewNames::MAIN_MENU);
    guidance->closeRingMenu =
        rescue(_gettext("Close this ring menu."), GuideViewNames::RING_MENU_CLOSE_BUTTON, GuideProperties::TOP);
    guidance->closeOverlayScreen =
        rescue(_gettext("Close this overlay screen."), GuideViewNames::SCREEN_CLOSE_BUTTON, GuideProperties::BOTTOM);
    return guidance;
}

void wireGuidanceService(Wiring& wiring) {
    wiring.utility<TutorialGuidanceDictionary>();
    wiring.service<TutorialGuidanceService>();
}

}  // namespace korvadia
