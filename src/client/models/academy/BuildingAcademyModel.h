/*
 * Declares the model through which the client reads the active town's academy and places research
 * orders, together with the signal map on which it reports. Callers use the public methods and
 * learn of new data, started researches and reverts from academySignalMap, not from return values.
 * The private methods whose names begin with "on" continue a request or a question once it is
 * answered. The point getters read the data that was last kept, while running orders and prices
 * come from injected models.
 */
#pragma once

#include "core/SignalMap.h"
#include "models/academy/AcademyData.h"
#include "models/town/Orders.h"
#include "models/town/PremiumOrderRequests.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class FeatureModel;
class HeartbeatModel;
class NotificationPollingService;
class PremiumModel;
class ResearchOrderModel;
struct ResearchOrder;

class AcademyAPISignalMap : public ASignalMap {
public:
    // Carries the new AcademyData. The two events below carry nothing, so their listeners have to
    // fetch what they need.
    static constexpr EventId<Ref<AcademyData>> DATA_UPDATED{
        "com.dravenholt.korvadia.signal.AcademyAPISignal.DATA_UPDATED"};
    static constexpr EventId<> RESEARCH_STARTED{"com.dravenholt.korvadia.signal.AcademyAPISignal.RESEARCH_STARTED"},
        RESEARCH_REVERT_STARTED{"com.dravenholt.korvadia.signal.AcademyAPISignal.RESEARCH_REVERT_STARTED"};
};

// The academy of the active town, and the player's orders to it.
class BuildingAcademyModel : public ReadingModel {
public:
    void reset();

    void getAcademyData();  // ends with DATA_UPDATED
    // Dispatches DATA_UPDATED at once, even for null, after which the point getters return 0.
    void set_data(Ref<AcademyData> data);
    int get_availableResearchPoints() const { return _data ? _data->availableResearchPoints : 0; }
    int get_availableCulturePoints() const { return _data ? _data->culturePoints : 0; }

    // Sent without a question to the player. Nothing is sent while tellsOfConquest returns true.
    void requestResearch(const std::string& researchId, bool hideToasts = false);

    // Each of these orders first asks the player to confirm it.
    void requestRevert(const std::string& researchId, bool hideToasts = false);
    void speedupOrder(int orderId);
    void instantBuyOrder(const InstantBuyOrderVo& wish);
    // If the order isn't the last one in its town's queue, the dialog's isDue condition is false
    // from the start.
    void cancelOrder(const IOrder& last);
    bool isPayingFor(int orderId) const { return _premium.isPayingFor(orderId); }

    std::vector<Ref<IOrder>> getIOrderListFromResearchOrders(const std::vector<Ref<ResearchOrder>>& orders) const;
    Ref<IOrder> getIOrderFromResearchOrder(const ResearchOrder& order) const;

    Inject<AcademyAPISignalMap> academySignalMap;

private:
    Ref<AcademyData> parseResultData(Json result) const;
    void onAcademyDataLoaded(Json result) { set_data(parseResultData(result)); }
    void onResearchStarted(Json result, int townId);
    void onRevertResearchConfirmed(const std::string& researchId, bool hideToasts);
    std::function<bool()> whileThereIs(int orderId, bool isHalving = false);
    void onSpeedupOrderConfirmed(int orderId);
    void onCancelOrderConfirmed(int orderId);
    void onCancelOrderCompleted();
    void onInstantBuyConfirmed(int orderId, int goldCosts);

    // Null before the first answer and after reset, so each use has to check it.
    Ref<AcademyData> _data;
    // Constructed with this model before the injected members below, so its constructor must not
    // use them.
    PremiumOrderRequests _premium{*this};

    Inject<FeatureModel> _features;
    Inject<HeartbeatModel> _heartbeat;
    Inject<NotificationPollingService> _polling;
    Inject<PremiumModel> _goldPrices;
    Inject<ResearchOrderModel> _orders;
    Inject<ShowDialogSignal> _showDialog;
    Inject<SoundSignal> _sound;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
