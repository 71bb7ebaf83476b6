/*
 * Names the events by which WondersModel reports that the server has answered. Questions deliver
 * their data with the event, while orders carry no payload and only tell that they succeeded, so a
 * listener that needs the new state has to ask for it.
 */
#pragma once

#include <vector>

#include "core/SignalMap.h"
#include "models/wonders/WonderDataVo.h"

namespace korvadia {

// Naming the type inside a Ref needs no definition here; a listener that reads the records must
// include DataWonders.h.
struct StaticWonderData;

// The results of questions and orders about wonders.
class WonderSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<WonderDataVo>> ON_RESPONSE_SUCCESS{
        "com.dravenholt.korvadia.signal.WonderSignalMap.ON_RESPONSE_SUCCESS"};
    // The list is passed by reference and belongs to the sender, so a listener that needs it later
    // must copy it.
    static constexpr EventId<const std::vector<Ref<StaticWonderData>>&> ON_GET_BUILDABLE_WONDERS_SUCCESS{
        "com.dravenholt.korvadia.signal.WonderSignalMap.ON_GET_BUILDABLE_WONDERS_SUCCESS"};
    static constexpr EventId<> ON_BUILD_WONDER_SUCCESS{
        "com.dravenholt.korvadia.signal.WonderSignalMap.ON_BUILD_WONDER_SUCCESS"};
    static constexpr EventId<> ON_SEND_RESOURCE_SUCCESS{
        "com.dravenholt.korvadia.signal.WonderSignalMap.ON_SEND_RESOURCE_SUCCESS"};
    static constexpr EventId<> ON_EXPANSION_SUCCESS{
        "com.dravenholt.korvadia.signal.WonderSignalMap.ON_EXPANSION_SUCCESS"};
    static constexpr EventId<> ON_DECREASE_SUCCESS{
        "com.dravenholt.korvadia.signal.WonderSignalMap.ON_DECREASE_SUCCESS"};
    static constexpr EventId<const std::vector<Ref<Wonder>>&> ON_ALLIANCE_WONDERLIST_DATA{
        "com.dravenholt.korvadia.signal.WonderSignalMap.ON_ALLIANCE_WONDERLIST_DATA"};
};

}  // namespace korvadia
