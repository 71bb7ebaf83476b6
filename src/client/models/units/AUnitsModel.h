#pragma once

#include "core/SignalMap.h"
#include "models/town/Orders.h"
#include "models/town/PremiumOrderRequests.h"
#include "models/units/Units.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class GodsModel;
class HeartbeatModel;
class NotificationPollingService;
class PremiumModel;
class TownModel;
class UnitOrderModel;

class UnitsApiSignalMap : public ASignalMap {
public:
    static constexpr EventId<Json> BUILD_CALL_COMPLETE{
        "com.dravenholt.korvadia.mvcs.model.backend.BarracksModel.BUILD_CALL_COMPLETE"};
    // Carries an index of the recruit list, and the new unit there.
    static constexpr EventId<int, Ref<AUnitVo>> UPDATE_GROUND_UNITS_LIST{"UPDATE_GROUND_UNITS_LIST"},
        UPDATE_NAVAL_UNITS_LIST{"UPDATE_NAVAL_UNITS_LIST"};

    // These carry the recruit list of the model that got the answer.
    static constexpr EventId<std::vector<Ref<AUnitVo>>> GET_DATA_COMPLETE_GROUND{
        "com.dravenholt.korvadia.mvcs.model.backend.BarracksModel.GET_DATA_COMPLETE_GROUND"},
        GET_DATA_COMPLETE_NAVAL{"com.dravenholt.korvadia.mvcs.model.backend.BarracksModel.GET_DATA_COMPLETE_NAVAL"};
    static constexpr EventId<std::vector<Ref<AUnitVo>>> CANCEL_UNIT_COMPLETE{
        "com.dravenholt.korvadia.mvcs.model.backend.BarracksModel.CANCEL_UNIT_COMPLETE"},
        SPEEDUP_COMPLETE{"com.dravenholt.korvadia.mvcs.model.backend.BarracksModel.SPEEDUP_COMPLETE"};
};

// The player's orders about recruitments in the active town. Each order first asks him to confirm it.
class AUnitsModel : public ReadingModel {
public:
    void reset();

    void speedupOrder(const UnitOrderQueueItem& order);
    void instantBuyOrder(const InstantBuyOrderVo& wish);
    virtual void cancelOrder(const UnitOrderQueueItem& lastOfItsKind) = 0;
    bool isPayingFor(int orderId) const { return _premium.isPayingFor(orderId); }

    // Returns the same records, and marks the last of each kind as cancelable.
    std::vector<Ref<IOrder>> getIOrdersFromUnitOrderQueueVOs(const std::vector<Ref<UnitOrderQueueItem>>& orders) const;
    const std::vector<Ref<AUnitVo>>& get_units() const { return _units; }

protected:
    static Ref<ResourcesVo> refundOf(const UnitOrderQueueItem& order);
    void askToCancel(const UnitOrderQueueItem& order, const std::string& kind, Ref<ResourcesVo> refund);
    virtual void onCancelComplete(Json result);

    std::vector<Ref<AUnitVo>> _units;  // the units that can be recruited
    Inject<UnitsApiSignalMap> unitsAPISignal;
    Inject<UnitOrderModel> _orders;

private:
    std::function<bool()> whileThereIs(int orderId, bool isHalving = false);
    void speedupQueueItemConfirmed(int orderId, const std::string& kind);
    void onInstantBuyConfirmed(int orderId, int goldCosts);
    void onCancelConfirmed(int orderId, const std::string& kind);

    PremiumOrderRequests _premium{*this};

    Inject<GodsModel> _gods;
    Inject<HeartbeatModel> _heartbeat;
    Inject<NotificationPollingService> _polling;
    Inject<PremiumModel> _goldPrices;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TownModel> _towns;
};

// For recruitments that are shown outside barracks and harbor.
class ActivitiesRecruitmentModel : public AUnitsModel {
public:
    void setlastUnitBasedOnUnitType(std::string_view kind) { _unitTypeToCancel = kind; }
    void cancelOrder(const UnitOrderQueueItem& last) override { askToCancel(last, _unitTypeToCancel, refundOf(last)); }

private:
    std::string _unitTypeToCancel;
};

}  // namespace korvadia
