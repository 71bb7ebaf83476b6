#pragma once

#include <string_view>

#include "core/Signal.h"

namespace korvadia {

// Another view is to be seen. Carries its affiliation.
class ViewstateChangedSignal : public Signal<std::string_view> {};
class BackButtonProcessedSignal : public Signal<> {};
// The construction screen has closed itself after an order.
class OverlayScreenClosedSignal : public Signal<> {};
// The last guidance is completed, or the player has hidden the guides.
class TutorialGuidanceFinishedSignal : public Signal<> {};

}  // namespace korvadia
