#pragma once

#include <vector>

#include "core/Injector.h"
#include "shell/guidance/TutorialGuidanceStep.h"

namespace korvadia {

// The steps through one quest. The last step is the quest's goal.
class TutorialGuidance : public Counted {
public:
    TutorialGuidance(Injector& injector, Ref<TutorialQuest> quest) : injector(injector), _quest(std::move(quest)) {}

    template <class Step, class... Values>
    Ref<Step> makeStep(std::optional<std::string> hint, Values&&... values) {
        const Ref<Step> step = injector.make<Step>(std::forward<Values>(values)...);
        step->hint = std::move(hint);
        step->activeQuest = _quest;
        return step;
    }
    template <class Step, class... Values>
    void addStep(std::optional<std::string> hint, Values&&... values) {
        steps.push_back(makeStep<Step>(std::move(hint), std::forward<Values>(values)...));
    }

    bool get_isFinished() const;
    bool get_isRewardDue() const;
    // The next step for this view: the first open step that can be done there, or otherwise one that leads on to
    // another view. Null: there is nothing to do.
    Ref<TutorialGuidanceStep> getNextStep(std::string_view view, bool isRingMenuOpen) const;

    Injector& injector;
    std::vector<Ref<TutorialGuidanceStep>> steps;
    Ref<TutorialGuidanceStep> switchToMap, switchToTown, closeRingMenu, closeOverlayScreen;
    bool isLastGuidance = false;

private:
    Ref<TutorialGuidanceStep> getRescueStep(std::string_view wanted, std::string_view view) const;

    Ref<TutorialQuest> _quest;
};

}  // namespace korvadia
