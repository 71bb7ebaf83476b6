#pragma once

#include "core/Ref.h"
#include "core/SignalMap.h"
#include "models/town/TownUpdateData.h"

namespace korvadia {

struct TownVo;

// Told by TownModel.
class ActiveTownChangedSignal : public Signal<Ref<TownVo>> {};
class TownUpdateSignal : public Signal<const TownUpdateData&> {};
class TownActivitiesSignal : public Signal<> {};
class TownSortingChangedSignal : public Signal<> {};

// The town has come into view, or an overlay over it has closed.
class TownOverviewActivationSignal : public Signal<> {};

// Requests to open another of the player's towns: where he is, on the map, or in the town itself.
class ChangeActiveTownSignal : public Signal<Ref<TownVo>> {};
class SetActiveTownSignal : public Signal<Ref<TownVo>> {};
class SetActiveTownAndGotoOverviewSignal : public Signal<Ref<TownVo>> {};

// How the renaming of the active town has ended.
class TownSignalMap : public ASignalMap {
public:
    static constexpr EventId<> SET_TOWN_NAME_SUCCESS{"TownSignalMap.setTownNameSuccess"};
    static constexpr EventId<const std::string&> SET_TOWN_NAME_FAILED{"TownSignalMap.setTownNameFailed"};
};

}  // namespace korvadia
