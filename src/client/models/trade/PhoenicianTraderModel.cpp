/*
 * Handles the dealings with the travelling merchant: asking for him, calling him for gold, sending
 * him on and buying from him. Answers that describe him go through tell(), which parses them,
 * registers his timer and dispatches the news. A purchase takes two steps, as trade() first asks
 * for fresh data and buy() then sends the order. Apart from that, update() follows his town from
 * the server's records.
 */
#include "models/trade/PhoenicianTraderModel.h"

#include <algorithm>
#include <utility>

#include "server/sync/CheckedOrders.h"

namespace korvadia {

using Signals = PhoenicianTraderSignalMap;

void PhoenicianTraderModel::reset() {
    ReadingModel::reset();
    _currentTownId = leftWhileTradingIn = 0;
}

void PhoenicianTraderModel::update(Json record) {
    // A record without this key says nothing about his whereabouts and must not count as a move.
    if (!record.has("current_town_id")) return;
    // The new town is stored before the signal goes out, so listeners already see it, and a record
    // that repeats the town stays silent.
    const int before = std::exchange(_currentTownId, record["current_town_id"].integer());
    if (_currentTownId != before) _updateSignal.dispatch();
}

static ApiRequest askForTrader() { return ApiRequest("ApiPhoenicianSalesman", "getData").withVersion(2); }

void PhoenicianTraderModel::getInitialData() {
    askForTown(askForTrader(), {this, [this](Json result) { tell(Signals::ON_INITIAL_DATA_LOADED, result); }});
}

void PhoenicianTraderModel::move(std::string_view method, News news) {
    give(ApiRequest("ApiPhoenicianSalesman", method).withVersion(2).onSuccess(this, [=, this](Json result) {
        tell(news, result);
    }));
}

void PhoenicianTraderModel::tell(News news, Json result) {
    const auto trader = PhoenicianTraderDataVO::parse(result["_data"]);
    // Only in town or on his way does he have a departure or arrival to wait for.
    if (trader->state != PhoenicianTraderDataVO::DESCRIBED) _timables->addTimable(*trader);
    signalModel->dispatch(news, trader);
}

void PhoenicianTraderModel::callForGold() { move("callForGoldAndReturnData", Signals::ON_TRADER_CALLED); }

void PhoenicianTraderModel::dismissTrader() { move("moveOnAndReturnData", Signals::ON_TRADER_DISMISSED); }

// A purchase on another device raises prices, and that is no news.
void PhoenicianTraderModel::trade(const PhoenicianTraderGoodVO& good, int amount) {
    // Dispatches the fresh data before judging it, so the screen is up to date even if the
    // purchase fails the check. For 50 pieces at 1.2, an offer of 80 at 1.1 passes, while 40
    // pieces or a price of 1.3 does not. The capture copies the good itself, since the caller's
    // object may be gone when the answer arrives.
    const auto isOffered = [=, this](Json answer) {
        tell(Signals::ON_INITIAL_DATA_LOADED, answer);
        return std::ranges::any_of(PhoenicianTraderDataVO::parseGoods(answer["_data"]["goods"]), [&](auto& now) {
            return now->isSameAs(good) && now->offerAmount >= amount && now->costRatio <= good.costRatio;
        });
    };
    _checkedOrders->send(askForTrader(), isOffered, {this, [=, this] { buy(good, amount); }});
}

void PhoenicianTraderModel::buy(const PhoenicianTraderGoodVO& good, int amount) {
    // Units and resources have separate calls. After units, listeners learn only the amount; after
    // resources, they also get the new goods, which here lie directly under "goods" and not within
    // "_data".
    if (good.type == PhoenicianTraderGoodVO::UNIT)
        return give(ApiRequest("ApiPhoenicianSalesman", "tradeUnits")
                        .with("unit_name", good.offerName)
                        .with("unit_amount", amount)
                        .onSuccess(this, [=, this](Json) { signalModel->dispatch(Signals::ON_UNITS_TRADED, amount); }));
    give(ApiRequest("ApiPhoenicianSalesman", "tradeResources")
             .with("resource_name", good.offerName)
             .with("resource_amount", amount)
             .onSuccess(this, [=, this](Json result) {
                 signalModel->dispatch(Signals::ON_RESOURCES_TRADED, amount,
                                       PhoenicianTraderDataVO::parseGoods(result["goods"]));
             }));
}

}  // namespace korvadia
