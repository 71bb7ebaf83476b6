/*
 * Names the events through which answers about villages reach the screens, and ties each to the
 * type of its payload. FarmTownModel dispatches most of them when a request succeeds; events
 * without a payload only say that something was done, so a listener has to get new data elsewhere.
 */
#pragma once

#include "core/SignalMap.h"

namespace korvadia {

// Declarations suffice for the Ref types below. A listener that looks into a payload must include
// its full definition.
struct FarmAssistantUpdateDataVo;
struct FarmingInfoVo;
struct FarmTownConquerData;
struct FarmTownExpansion;
struct FarmTownTrade;

// The results of the requests about classic villages.
class FarmTownsSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<FarmTownExpansion>> ON_UPDATE_EXPANSION_DATA{
        "com.dravenholt.korvadia.signal.ON_UPDATE_EXPANSION_DATA"};
    static constexpr EventId<> ON_EXPAND_SUCCESS{"com.dravenholt.korvadia.signal.ON_EXPAND_SUCCESS"};
    static constexpr EventId<Ref<FarmTownTrade>> ON_UPDATE_TRADE_DATA{
        "com.dravenholt.korvadia.signal.ON_UPDATE_TRADE_DATA"};
    static constexpr EventId<> ON_TRADE_SUCCESS{"com.dravenholt.korvadia.signal.ON_TRADE_SUCCESS"};
    static constexpr EventId<Ref<FarmingInfoVo>> ON_DEMAND_DATA{"com.dravenholt.korvadia.signal.ON_DEMAND_DATA"};
    static constexpr EventId<Ref<FarmingInfoVo>> ON_LOOT_DATA{"com.dravenholt.korvadia.signal.ON_LOOT_DATA"};
    static constexpr EventId<Ref<FarmingInfoVo>> ON_DEMAND_UNITS_DATA{
        "com.dravenholt.korvadia.signal.ON_DEMAND_UNITS_DATA"};
    // The text says ON_FARMING_SUCCESS, unlike the constant's name, so a search for one won't find
    // the other.
    static constexpr EventId<> ON_SINGLE_CLAIM_SUCCESS{"com.dravenholt.korvadia.signal.ON_FARMING_SUCCESS"};
    static constexpr EventId<Ref<FarmAssistantUpdateDataVo>> ON_MASS_CLAIM_SUCCESS{
        "com.dravenholt.korvadia.signal.ON_MASS_CLAIM_SUCCESS"};
    // FarmTownModel dispatches neither this event nor the next.
    static constexpr EventId<Ref<FarmTownConquerData>> ON_CONQUER_DATA{
        "com.dravenholt.korvadia.signal.ON_CONQUER_DATA"};
    static constexpr EventId<> ON_CONQUER_ATTACK_STARTED{"com.dravenholt.korvadia.signal.ON_CONQUER_ATTACK_STARTED"};
};

}  // namespace korvadia
