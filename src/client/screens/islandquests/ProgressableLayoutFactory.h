#pragma once

#include "core/Ref.h"

namespace korvadia {

class BaseProgressableActionLayout;
class BaseProgressableDescriptionLayout;
struct IslandQuestProgressable;

// Makes the layouts for a side by the type of its challenge. An unknown type throws.
struct ProgressableLayoutFactory {
    static Ref<BaseProgressableDescriptionLayout> createDescriptionLayout(const Ref<IslandQuestProgressable>& side,
                                                                          bool hasActiveEffect = false);
    static Ref<BaseProgressableActionLayout> createActionLayout(const Ref<IslandQuestProgressable>& side);
};

}  // namespace korvadia
