#pragma once

#include "core/SignalMap.h"
#include "models/academy/AcademyData.h"
#include "models/town/Orders.h"
#include "models/town/PremiumOrderRequests.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class HeartbeatModel;
class NotificationPollingService;
struct ResearchOrder;

class AcademyAPISignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<AcademyData>> DATA_UPDATED{
        "com.dravenholt.korvadia.signal.AcademyAPISignal.DATA_UPDATED"};
};

// The academy of the active town, and what can be done with its orders.
class BuildingAcademyModel : public BaseModel {
public:
    void reset();

    void getAcademyData();  // ends with DATA_UPDATED
    void set_data(Ref<AcademyData> data);
    int get_availableResearchPoints() const { return _data ? _data->availableResearchPoints : 0; }
    int get_availableCulturePoints() const { return _data ? _data->culturePoints : 0; }

    void instantBuyOrder(const InstantBuyOrderVo& wish);  // asks first
    bool isPayingFor(int orderId) const { return _premium.isPayingFor(orderId); }

    std::vector<Ref<IOrder>> getIOrderListFromResearchOrders(const std::vector<Ref<ResearchOrder>>& orders) const;
    Ref<IOrder> getIOrderFromResearchOrder(const ResearchOrder& order) const;

    Inject<AcademyAPISignalMap> academySignalMap;

private:
    void onAcademyDataLoaded(Json result, int townId);
    void onInstantBuyConfirmed(int orderId, int goldCosts);

    Ref<AcademyData> _data;
    PremiumOrderRequests _premium{*this};

    Inject<HeartbeatModel> _heartbeat;
    Inject<NotificationPollingService> _polling;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
