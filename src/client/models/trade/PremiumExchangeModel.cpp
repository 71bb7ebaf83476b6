/*
 * Keeps the stocks of the gold exchange, estimates prices from them and trades in two steps.
 * requestOffer asks the server for an offer and confirmOffer accepts one; both end in order, whose
 * answer renews the stocks through parseData. If the answer contains an offer, ratesOf combines it
 * with what was asked and showOffer opens a dialog, whose button leads to confirmOffer. A
 * confirmation that is answered with a new offer therefore goes round again.
 */
#include "models/trade/PremiumExchangeModel.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/Underscore.h"
#include "messages/ShowDialogSignal.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/trade/DataMarket.h"
#include "models/trade/MarketSignalMap.h"
#include "server/api/ApiRequest.h"
#include "ui/dialogs/PremiumDialogData.h"

namespace korvadia {

// Whatever is neither wood nor stone gets the text for silver, so a further resource would need a
// branch of its own here.
static std::string askToBuy(std::string_view resource, int amount) {
    if (resource == Resource::WOOD)
        return _ngettext("You are about to buy %s wood.", "You are about to buy %s wood.", amount);
    if (resource == Resource::STONE)
        return _ngettext("You are about to buy %s stone.", "You are about to buy %s stone.", amount);
    return _ngettext("You are about to buy %s silver.", "You are about to buy %s silver.", amount);
}

// Sends no signal. Until the next answer getEstimatedPrice returns 0, as it finds no goods.
void PremiumExchangeModel::reset() {
    ReadingModel::reset();
    _seaId = 0;
    _goods.clear();
}

// Replaces the whole list, in the order of Resource::ALL. The signal comes last, so that listeners
// who read the list get the new stocks.
void PremiumExchangeModel::parseData(Json exchange) {
    _seaId = exchange["sea_id"].integer();
    _goods.clear();
    for (const auto resource : Resource::ALL)
        _goods.push_back(
            {std::string(resource), exchange[resource]["stock"].integer(), exchange[resource]["capacity"].integer()});
    _signals->dispatch(MarketSignalMap::PREMIUM_EXCHANGE_UPDATE);
}

void PremiumExchangeModel::read() {
    ask(ApiRequest("ApiPremiumExchange", "read"), {this, &PremiumExchangeModel::parseData});
}

void PremiumExchangeModel::resetPlayerInputs() { _signals->dispatch(MarketSignalMap::PREMIUM_EXCHANGE_RESET); }

// Orders

void PremiumExchangeModel::requestOffer(const PremiumExchangeOrder& wanted, std::string_view offerSource) {
    // The resource's name is itself a key: an order for 500 wood sends wood: 500. ratesOf later
    // reads the amount back by that key.
    const JsonValue parameters = JsonValue::object()
                                     .set("type", wanted.type)
                                     .set("gold", wanted.gold)
                                     .set(wanted.resource, wanted.amount)
                                     .set("offer_source", offerSource);
    // Holds its own copy of the parameters, as it may run after the player has answered a
    // question, when the order passed in may be gone.
    const Callable<> request(this, [=, this] {  // safe to repeat, as it only requests an offer
        order(ApiRequest("ApiPremiumExchange", "requestOffer").safeToRepeat(), parameters);
    });
    // A sale brings no resources into the town, so it needs no check for room.
    if (wanted.type == PremiumExchangeOrder::SELL) return request();
    _overflow->dispatch(CheckResourceOverflowData::forTrade(wanted.resource, wanted.amount, request));
}

void PremiumExchangeModel::confirmOffer(const PremiumExchangeRatesData& offer) {
    const JsonValue parameters = JsonValue::object()
                                     .set("type", offer.offerType)
                                     .set("gold", offer.currentCost)
                                     .set("mac", offer.mac)
                                     .set("offer_source", offer.offerSource)
                                     .set(offer.offerResource, offer.currentAmount);
    const bool isBuying = offer.offerType == PremiumExchangeOrder::BUY;
    // A sale brings gold in, so the ledger is asked about the difference from 0 instead of an
    // amount spent.
    const int gold = toInt(offer.currentCost), spent = isBuying ? gold : difference(0, gold);
    const Callable<> confirm(this, [=, this] {
        // howOftenPaid is asked when confirm runs, which for a purchase is after the player has
        // agreed, not when the dialog opens.
        order(ApiRequest("ApiPremiumExchange", "confirmOffer").provenBy(_ledger->howOftenPaid(spent)), parameters);
    });
    if (!isBuying) return confirm();
    _showDialog->dispatch(make<PremiumDialogData>(
        GoldSpending::PREMIUM_EXCHANGE_CONFIRM_ORDER, _gettext("Gold exchange purchase"),
        askToBuy(offer.offerResource, toInt(offer.currentAmount)) + "\n" +
            _ngettext("Are you sure you want to spend %s gold?", "Are you sure you want to spend %s gold?", gold),
        confirm));
}

// If a confirmation comes too late, or the price has changed, the server answers with a new offer.
void PremiumExchangeModel::order(ApiRequest request, const JsonValue& parameters) {
    // The stocks are renewed before the signals go out, so listeners don't see old ones. An empty
    // answer keeps the known stocks, but the inputs are still cleared and ACCEPT_OFFER is still
    // sent.
    const auto onAnswer = [=, this](Json answer) {
        if (answer) parseData(answer["exchange"]);
        resetPlayerInputs();
        _signals->dispatch(MarketSignalMap::ACCEPT_OFFER);
        if (answer["offer"]) showOffer(ratesOf(answer, parameters));
    };
    give(request.withParameters(parameters).onSuccess(this, onAnswer));
}

void PremiumExchangeModel::showOffer(const PremiumExchangeRatesData& offer) {
    auto dialog = make<PremiumExchangeRatesDialogData>();
    dialog->headline = offer.haveRatesChanged ? _gettext("Rates changed") : _gettext("Order confirmation");
    dialog->ratesData = offer;
    // The button keeps a copy of the offer, as the dialog outlasts this call.
    dialog->buttonList = {{_gettext("Confirm order"), {this, [=, this] { confirmOffer(offer); }}, {}}};
    dialog->closeButtonAction = {this, &PremiumExchangeModel::resetPlayerInputs};
    _showDialog->dispatch(dialog);
}

// Takes the ordered numbers from the request and the offered ones from the answer. If a
// confirmation for 40 gold is answered with an offer of 42, offerCost is 40 and currentCost 42.
PremiumExchangeRatesData PremiumExchangeModel::ratesOf(Json answer, Json asked) const {
    const Json offer = answer["offer"];
    PremiumExchangeRatesData rates;
    rates.haveRatesChanged = answer["result"].text() != "success";
    rates.offerType = offer["type"].text();
    rates.offerResource = offer["resource_type"].text();
    // Needs offerResource from the line before, as it is the key of the amount in the request.
    rates.offerAmount = asked[rates.offerResource].text();
    rates.offerCost = asked["gold"].text();
    rates.currentAmount = offer["resource_amount"].text();
    rates.currentCost = offer["gold"].text();
    rates.tradesDuration = DateUtils::convertSecondsToFormattedString(_market->premiumExchangeTradeDuration);
    rates.mac = answer["mac"].text();
    rates.offerSource = asked["offer_source"].text();
    return rates;
}

// Prices

double PremiumExchangeModel::calculateMarginalPrice(double stock, double capacity) const {
    // The price falls in a straight line as the stock grows, from resourceBasePrice at stock 0.
    // With a base of 1, an elasticity of 0.8, a capacity of 900 and a modifier of 100, a stock of
    // 500 gives 1 - 500 * 0.8 / 1000 = 0.6.
    const PremiumExchangeConsts& consts = _market->premiumExchange;
    return consts.resourceBasePrice - stock * consts.resourcePriceElasticity / (capacity + consts.stockSizeModifier);
}

// The price is the area below the line of prices, from the present stock to the stock after the trade. Both buying and
// selling are rounded in favor of the exchange.
int PremiumExchangeModel::getEstimatedPrice(const PremiumExchangeOrder& order) const {
    const auto good = std::ranges::find(_goods, order.resource, &PremiumExchangeVo::resource);
    if (good == _goods.end()) return 0;
    const bool isBuying = order.type == PremiumExchangeOrder::BUY;
    const double stockAfter = good->stock + (isBuying ? -1.0 : 1.0) * order.amount;
    // The mean of both end prices times the amount is exact, as the line is straight. With the
    // numbers from calculateMarginalPrice, buying 100 of 500 gives (0.6 + 0.68) * 100 / 2 = 64,
    // and a tax rate of 0.1 makes it 70.4, so 71 gold. Selling 90 gives (0.6 + 0.528) * 90 / 2 =
    // 50.76, so 50 gold without tax.
    const double gold =
        (calculateMarginalPrice(good->stock, good->capacity) + calculateMarginalPrice(stockAfter, good->capacity)) *
        order.amount / 2;
    return boundedInt(isBuying ? std::ceil(gold * (1 + _market->premiumExchange.taxRate)) : std::floor(gold));
}

}  // namespace korvadia
