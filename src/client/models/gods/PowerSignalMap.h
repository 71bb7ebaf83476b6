/*
 * Declares two events about powers: one hands over the loaded data, the other reports a cast and
 * carries nothing.
 */
#pragma once

#include "core/Ref.h"
#include "core/SignalMap.h"

namespace korvadia {

struct AvailablePowerData;

class PowerSignalMap : public ASignalMap {
public:
    static constexpr EventId<const Ref<AvailablePowerData>&> ON_POWERS_LOADED{
        "com.dravenholt.korvadia.signal.ON_POWERS_LOADED"};
    static constexpr EventId<> ON_POWER_CAST{"com.dravenholt.korvadia.signal.ON_POWER_CAST"};
};

}  // namespace korvadia
