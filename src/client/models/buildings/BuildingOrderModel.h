#pragma once

#include <map>

#include "core/Callable.h"
#include "models/town/Orders.h"
#include "models/town/PremiumOrderRequests.h"
#include "server/time/TimableModel.h"

namespace korvadia {

class ApiRequest;
struct Session;

// What is being built in the player's towns.
class BuildingOrderModel : public TimableModel<BuildingOrder> {
public:
    BuildingOrderModel() : TimableModel("building_orders") {}

    using Orders = std::vector<Ref<BuildingOrder>>;

    // `isReduced`: pays fewer resources and some gold.
    void build(const std::string& buildingId, bool hideToasts = false, bool isReduced = false,
               Callable<Json> successCallback = {});
    void tearDown(const std::string& buildingId, bool hideToasts = false, Callable<Json> successCallback = {});
    void cancelLastOrder(int townId);
    // These cost gold.
    void speedupBuildingOrder(int orderId);
    void instantBuyBuildingOrder(int orderId, int goldCosts);
    void speedupOrder(int orderId, int goldCosts);                // asks the player first
    void instantBuyOrder(const InstantBuyBuildingOrderVo& wish);  // asks the player first
    void onPremiumRequestAborted() { _premium.abort(); }          // call this when the player has declined the price
    bool isPayingFor(int orderId) const { return _premium.isPayingFor(orderId); }

    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override;

    Orders getBuildingOrdersForTown(int townId);  // the first to end comes first
    int getNumberOfRunningOrdersForTown(int townId) {
        return static_cast<int>(getBuildingOrdersForTown(townId).size());
    }
    Ref<BuildingOrder> getBuildingOrder(int townId, std::string_view buildingType);
    Orders getAllBuildingOrders(int townId, std::string_view buildingType);
    Ref<BuildingOrder> getActiveOrderForTown(int townId);

    Signal<> premiumUsedForOrderSignal;
    Signal<int> ordersOfTownSignal;  // an order has come, changed or gone. Carries the town's id

protected:
    Ref<BuildingOrder> parseData(Json raw) override;

private:
    void sendOrder(ApiRequest request, bool hideToasts, Callable<Json> successCallback);
    std::function<double()> howManyOf(const std::string& buildingId, bool isTearDown) const;
    std::function<bool()> whileThereIs(int orderId, bool isHalving = false);
    void sendPremium(int orderId, ApiRequest request);

    std::map<int, Orders> _ordersByTown;
    PremiumOrderRequests _premium{*this};
    Inject<Session> _session;
};

}  // namespace korvadia
