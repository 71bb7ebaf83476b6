#pragma once

#include "core/Ref.h"
#include "core/SignalMap.h"
#include "models/town/TownUpdateData.h"

namespace korvadia {

struct TownVo;

// TownModel raises these.
class ActiveTownChangedSignal : public Signal<Ref<TownVo>> {};
class TownUpdateSignal : public Signal<const TownUpdateData&> {};
class TownActivitiesSignal : public Signal<> {};
class TownSortingChangedSignal : public Signal<> {};

// The town has become visible, or an overlay above it has closed.
class TownOverviewActivationSignal : public Signal<> {};

// Requests to make another town active: on the current screen, on the map, or with a change to the town's view.
class ChangeActiveTownSignal : public Signal<Ref<TownVo>> {};
class SetActiveTownSignal : public Signal<Ref<TownVo>> {};
class SetActiveTownAndGotoOverviewSignal : public Signal<Ref<TownVo>> {};

// The result of renaming the active town.
class TownSignalMap : public ASignalMap {
public:
    static constexpr EventId<> SET_TOWN_NAME_SUCCESS{"TownSignalMap.setTownNameSuccess"};
    static constexpr EventId<const std::string&> SET_TOWN_NAME_FAILED{"TownSignalMap.setTownNameFailed"};
};

}  // namespace korvadia
