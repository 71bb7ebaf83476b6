/*
 * Declares two typed event identifiers in a signal map, one carrying a reference to HideData and
 * the other plain JSON.
 */
#pragma once

#include "core/Json.h"
#include "core/Ref.h"
#include "core/SignalMap.h"

namespace korvadia {

struct HideData;

class HideSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<HideData>> ON_UPDATE_DATA{"com.dravenholt.korvadia.signal.ON_UPDATE_DATA"};
    static constexpr EventId<Json> ON_RESPONSE_SUCCESS{"com.dravenholt.korvadia.signal.ON_RESPONSE_SUCCESS"};
};

}  // namespace korvadia
