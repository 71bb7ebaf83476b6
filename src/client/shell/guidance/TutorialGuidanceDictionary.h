#pragma once

#include "shell/guidance/TutorialGuidance.h"

namespace korvadia {

// Knows the way through each guided quest.
class TutorialGuidanceDictionary {
public:
    // null: the player finds the way without a guide
    Ref<TutorialGuidance> getGuidanceForQuest(const Ref<TutorialQuest>& quest);

private:
    Inject<Injector> _injector;
};

// Each of these functions adds the steps of this quest if it knows the quest.
void addAttackSpotSteps(TutorialGuidance& guidance, std::string_view quest);
void addBuildingSteps(TutorialGuidance& guidance, std::string_view quest);
void addVillageSteps(TutorialGuidance& guidance, std::string_view quest);

}  // namespace korvadia
