#pragma once

#include "shell/guidance/TutorialGuidance.h"

namespace korvadia {

// Knows the way through each guided quest.
class TutorialGuidanceDictionary {
public:
    Ref<TutorialGuidance> getGuidanceForQuest(const Ref<TutorialQuest>& quest);  // none: he finds it by himself

private:
    Inject<Injector> _injector;
};

// Each adds the steps of this quest if it is one of its own.
void addAttackSpotSteps(TutorialGuidance& guidance, std::string_view quest);
void addBuildingSteps(TutorialGuidance& guidance, std::string_view quest);
void addVillageSteps(TutorialGuidance& guidance, std::string_view quest);

}  // namespace korvadia
