#include "models/account/MarketModel.h"

#include <algorithm>
#include <set>

#include "foundation/Config.h"
#include "foundation/texts/GettextHelper.h"
#include "foundation/texts/LocaleHelper.h"
#include "messages/ChangeLanguageSignal.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

// The id becomes part of the address to which passwords are sent, so it may only have small letters.
static bool isMarketId(std::string_view id) {
    return !id.empty() && std::ranges::all_of(id, [](char c) { return 'a' <= c && c <= 'z'; });
}

Market::Market(std::string id)
    : id(std::move(id)), locale(LocaleHelper::getLocaleByMarket(this->id)), label("Korvadia." + this->id) {}

bool Market::get_isTestMarket() const { return id == "xx" || id == "yy" || id == "zz" || id == "vv"; }

void MarketModel::set_currentMarket(const Market& market) {
    if (!isMarketId(market.id)) return;
    const bool isOther = market.id != _session->get_marketId();
    if (isOther) _session->masterKey.clear();  // the key is only for the former market's server
    _session->chosenMarketId = market.id;
    LocaleHelper::set_lastLocaleMarket(market.id);
    apiService->doApiCall(ApiRequest("ApiMobile", "dummyFetch").toMaster().withMethod("GET"));
    if (isOther) {
        GettextHelper::initializeGettext(market.locale);
        _changeLanguage->dispatch();
    }
    updateSignal.dispatch();
}

void MarketModel::loadMarketList() {
    apiService->doApiCall(ApiRequest("ApiEnvironment", "getMarketList")
                              .toMaster()
                              .onSuccess(this, &MarketModel::onMarketList)
                              .onFailure(this, &MarketModel::onMarketListFailed));
}

void MarketModel::onMarketList(Json markets) {
    if (!markets) return onMarketListFailed();
    _isMarketListUpToDate = true;
    std::vector<Market> all;
    for (const Json market : markets.items())
        if (const auto id = market["id"].text(); isMarketId(id)) all.emplace_back(id);
    std::sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.id < b.id; });
    showMarkets(std::move(all));
}

// Without the list the player can keep his market. As that may have been closed, he can also go to the market of the
// device's language or to the English one, and get the list there.
void MarketModel::onMarketListFailed() {
    const std::set<std::string> ids{get_currentMarket().id, LocaleHelper::get_defaultLocaleMarket(),
                                    std::string(LocaleHelper::FALLBACK_MARKET)};
    showMarkets({ids.begin(), ids.end()});
}

void MarketModel::showMarkets(std::vector<Market> markets) {
    for (const auto id : Config::ADDITIONAL_DEV_MARKETS_TO_BE_ADDED) markets.emplace(markets.begin(), std::string(id));
    _markets = std::move(markets);
    updateSignal.dispatch();
}

std::string MarketModel::get_marketUrl() const {
    return get_protocol() + "//" + get_currentMarket().id + "." + Config::webDomain;
}

}  // namespace korvadia
