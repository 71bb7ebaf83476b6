#pragma once

#include "core/SignalMap.h"
#include "models/trade/PhoenicianTraderDataVO.h"
#include "server/sync/ReadingModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class CheckedOrders;

class PhoenicianTraderSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<PhoenicianTraderDataVO>> ON_INITIAL_DATA_LOADED{
        "com.dravenholt.korvadia.signal.ON_INITIAL_DATA_LOADED"};
    static constexpr EventId<Ref<PhoenicianTraderDataVO>> ON_TRADER_DISMISSED{
        "com.dravenholt.korvadia.signal.ON_TRADER_DISMISSED"};
    static constexpr EventId<Ref<PhoenicianTraderDataVO>> ON_TRADER_CALLED{
        "com.dravenholt.korvadia.signal.ON_TRADER_CALLED"};
    // Carries the amount bought. For resources also the merchant's new stock, as buying raises prices.
    static constexpr EventId<int> ON_UNITS_TRADED{"com.dravenholt.korvadia.signal.ON_UNITS_TRADED"};
    static constexpr EventId<int, const PhoenicianTraderDataVO::Goods&> ON_RESOURCES_TRADED{
        "com.dravenholt.korvadia.signal.ON_RESOURCES_TRADED"};
};

// The travelling merchant: where he is, and what the active town buys from him.
class PhoenicianTraderModel : public ReadingModel, public UpdatableModel {
public:
    void initialize(Json initialData) override { update(initialData["phoenician_salesman"]); }
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override;

    bool isInTown(int townId) const { return townId != 0 && townId == _currentTownId; }
    Signal<>& get_updateSignal() { return _updateSignal; }

    void getInitialData();
    void callForGold();
    void dismissTrader();
    void trade(const PhoenicianTraderGoodVO& good, int amount);

    // the town that the merchant left while the player was trading there, until his page has told the player
    int leftWhileTradingIn = 0;

private:
    using News = EventId<Ref<PhoenicianTraderDataVO>>;
    void move(std::string_view method, News news);
    void tell(News news, Json result);
    void buy(const PhoenicianTraderGoodVO& good, int amount);

    int _currentTownId = 0;  // 0 while the merchant is travelling
    Signal<> _updateSignal;
    Inject<CheckedOrders> _checkedOrders;
    Inject<PhoenicianTraderSignalMap> signalModel;
    Inject<TimableController> _timables;
};

}  // namespace korvadia
