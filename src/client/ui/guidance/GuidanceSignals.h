#pragma once

#include <string_view>

#include "core/Signal.h"

namespace korvadia {

inline constexpr std::string_view VIEW_AFFILIATION_SCREEN = "VIEW_AFFILIATION_SCREEN",
                                  VIEW_AFFILIATION_MAP = "VIEW_AFFILIATION_MAP",
                                  VIEW_AFFILIATION_TOWN = "VIEW_AFFILIATION_TOWN";

// Another view has opened. Carries the group to which it belongs.
class ViewstateChangedSignal : public Signal<std::string_view> {};
// The last guidance is completed, or the player has hidden the guides.
class TutorialGuidanceFinishedSignal : public Signal<> {};

}  // namespace korvadia
