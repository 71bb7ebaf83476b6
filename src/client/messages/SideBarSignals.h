#pragma once

#include "core/SignalMap.h"

namespace korvadia {

// Whether the icon of a timed event is in the side bar.
class ToggleEventIconSignal : public Signal<bool> {};
class HappeningIconClickedSignal : public Signal<> {};

class SideBarIconSignalMap : public ASignalMap {
public:
    // All icons with a glow begin its animation anew, together.
    static constexpr EventId<> PLAY_GLOW_ANIMATION{
        "com.dravenholt.korvadia.signal.SideBarIconSignalMap.PLAY_GLOW_ANIMATION"};
};

}  // namespace korvadia
