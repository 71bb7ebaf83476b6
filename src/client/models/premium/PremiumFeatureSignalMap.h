/*
 * Defines the events that deliver loaded commands and farm data to their listeners. The type in
 * each id fixes what a handler receives: a list for the first two, a single object for the third.
 */
#pragma once

#include <vector>

#include "core/SignalMap.h"

namespace korvadia {

// Declarations are enough here, as the ids only refer to these types. Code that reads their
// members must include the definitions itself.
struct FarmAssistantFarmTownsDataVo;
struct FarmAssistantIslandData;
struct IngameCommandData;

// The answers for the advisors' screens.
class PremiumFeatureSignalMap : public ASignalMap {
public:
    static constexpr EventId<const std::vector<Ref<IngameCommandData>>&> COMMAND_OVERVIEW_DATA_LOADED{
        "com.dravenholt.korvadia.signal.premiumFeatureSignalMap.COMMAND_OVERVIEW_DATA_LOADED"};
    static constexpr EventId<const std::vector<Ref<FarmAssistantIslandData>>&> FARM_ASSISTANT_DATA_LOADED{
        "com.dravenholt.korvadia.signal.premiumFeatureSignalMap.FARM_ASSISTANT_DATA_LOADED"};
    static constexpr EventId<const Ref<FarmAssistantFarmTownsDataVo>&> FARM_ASSISTANT_DETAIL_DATA_LOADED{
        "com.dravenholt.korvadia.signal.premiumFeatureSignalMap.FARM_ASSISTANT_DETAIL_DATA_LOADED"};
};

}  // namespace korvadia
