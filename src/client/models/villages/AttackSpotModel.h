#pragma once

#include "models/cities/TownTargetModel.h"
#include "models/villages/AttackSpotData.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class UnitsModel;

// The player's bandits' camp, and his orders about it. The results of the orders come as changes of the camp.
class AttackSpotModel : public TownTargetModel, public UpdatableModel {
public:
    using Units = std::vector<Ref<AUnitVo>>;

    void initialize(Json initialData) override;
    void update(Json record) override { set(AttackSpotData::parse(record)); }
    void deleteModel(Json) override { set(nullptr); }
    void reset() override;

    Ref<AttackSpotData> get_attackSpotData() const { return _camp; }  // null if the player has no camp
    Signal<>& get_updateSignal() { return _updateSignal; }

    void attack(const Units& units);  // sends the `count` of each unit
    void getUnitTravelTimes();        // requests the travel times from the active town
    void claimReward();
    void stashReward();
    void trashReward();

    Signal<const UnitCounts&> unitRuntimesUpdatedSignal;  // the travel times in seconds, by the units' ids
    Signal<> attackLaunchedSignal;

private:
    void set(Ref<AttackSpotData> camp);
    void takeReward(std::string_view method);

    Ref<AttackSpotData> _camp;
    Signal<> _updateSignal;
    Inject<UnitsModel> _units;
};

}  // namespace korvadia
