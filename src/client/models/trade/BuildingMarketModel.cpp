/*
 * Fetches marketplace offers page by page, sends the orders to create, accept and delete offers,
 * and keeps the player's filters. Fetched offers are not stored here: each answer becomes a
 * ListPage that goes straight out through the MarketSignalMap. The filters sit in a map by type,
 * and fetchOffersByOthers() turns them into request parameters. Changing them only dispatches
 * FILTERS_CHANGED; a listener has to start the new fetch.
 */
#include "models/trade/BuildingMarketModel.h"

#include "models/buildings/BuildingsModel.h"
#include "models/trade/MarketPlaceHelper.h"
#include "models/trade/MarketSignalMap.h"
#include "server/FeatureModel.h"
#include "server/Session.h"
#include "server/api/ApiRequest.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

// Tied to the list's own page size, so that one request fills one page.
static constexpr int OFFERS_PER_PAGE = InfiniteListCollection::ITEMS_PER_PAGE;

template <class Offer>
static ListPage pageOf(Json result, int offset) {
    // The requested offset travels with the rows to tell where they belong, and the total covers
    // more than this page.
    return {result["offers_array"].listOf<Offer>(), offset, result["offers_total"].integer()};
}

void BuildingMarketModel::postConstruct() {
    // Clears silently: neither this nor reset() dispatches FILTERS_CHANGED, unlike removeFilter().
    _frame->add(OverlayFrameSignalMap::ON_OVERLAY_FRAME_CLOSED, this, [this] { _activeFilters.clear(); });
}

void BuildingMarketModel::reset() {
    ReadingModel::reset();
    _activeFilters.clear();
}

// Offers

void BuildingMarketModel::fetchOffersByOthers(int offset) {
    // Has to come before the filters are read, as the active town may have a lower market than the
    // one for which gold was chosen.
    removeGoldFilterIfMarketTooLowLevel();
    const auto *const ratio = filterOf(FilterData::RATIO), *const deliveryTime = filterOf(FilterData::DELIVERY_TIME);
    // Without filters, the request carries a ratio of 3 and a time of 0. Filters hold minutes but
    // the request takes seconds, so 90 minutes are sent as 5400.
    askForTown(ApiRequest("ApiBuildingMarket", "getData")
                   .withVersion(3)
                   .with("offset", offset)
                   .with("limit", OFFERS_PER_PAGE)
                   .with("max_ratio", ratio ? ratio->get_ratio() : 3)
                   .with("max_delivery_time", deliveryTime ? deliveryTime->deliveryTimeMinutes * 60 : 0)
                   .with("offer_type", getFilterTypeByResourceType(FilterData::GET))
                   .with("demand_type", getFilterTypeByResourceType(FilterData::PAY)),
               {this, [=, this](Json result) {
                    _signals->dispatch(MarketSignalMap::OFFERS_BY_OTHERS_DATA_UPDATE,
                                       pageOf<MarketForeignOfferData>(result, offset));
                }});
}

void BuildingMarketModel::fetchOwnOffers(int offset, bool allTowns) {
    // The filters play no part here; they apply to the offers of others only.
    askForTown(ApiRequest("ApiBuildingMarket", "getOwnOffers")
                   .withVersion(2)
                   .with("offset", offset)
                   .with("all_towns", allTowns)
                   .with("limit", OFFERS_PER_PAGE),
               {this, [=, this](Json result) {
                    _signals->dispatch(MarketSignalMap::OWN_OFFER_DATA_UPDATE,
                                       pageOf<MarketOwnOfferData>(result, offset));
                }});
}

void BuildingMarketModel::createOffer(const MarketOfferData& offer) {
    // No signal is dispatched from here on success, unlike after accepting or deleting.
    give(ApiRequest("ApiBuildingMarket", "createOffer")
             .withVersion(2)
             .with("offer", offer.offerAmount)
             .with("offer_type", offer.offerType)
             .with("demand", offer.demandAmount)
             .with("demand_type", offer.demandType)
             .with("max_delivery_time", offer.maxDeliverySeconds)
             .with("visibility", offer.visibilityIndex));
}

void BuildingMarketModel::acceptOffer(const AcceptOfferData& acceptance) {
    // Only the offer's id and the amount paid are sent; the resource types and the bought amount
    // in `acceptance` stay behind.
    give(ApiRequest("ApiBuildingMarket", "acceptOffer")
             .withVersion(2)
             .with("offer_id", acceptance.offerId)
             .with("amount", acceptance.paidAmount)
             .onSuccess(this, [this](Json) { _signals->dispatch(MarketSignalMap::ACCEPT_OFFER); }));
}

void BuildingMarketModel::deleteOffers(const std::vector<int>& offerIds) {
    give(ApiRequest("ApiBuildingMarket", "deleteOffers").with("offer_ids", offerIds).onSuccess(this, [this](Json) {
        _signals->dispatch(MarketSignalMap::OWN_OFFER_DELETE);
    }));
}

// Filters

BuildingMarketModel::Filters BuildingMarketModel::get_activeFilters() const {
    // The result is sorted by type name, the order of the map, and not in the order in which the
    // filters were set.
    Filters all;
    for (const auto& [type, filter] : _activeFilters) all.push_back(filter);
    return all;
}

void BuildingMarketModel::set_activeFilters(const Filters& filters) {
    _activeFilters.clear();
    // If two filters have the same type, the later one replaces the earlier.
    for (const auto& filter : filters) _activeFilters[filter->filterType] = filter;
    _signals->dispatch(MarketSignalMap::FILTERS_CHANGED);
}

void BuildingMarketModel::removeFilter(const FilterData& filter) {
    // Only the type counts, so any filter of that type will do as the argument, and
    // FILTERS_CHANGED goes out even if none was active.
    _activeFilters.erase(filter.filterType);
    _signals->dispatch(MarketSignalMap::FILTERS_CHANGED);
}

void BuildingMarketModel::removeGoldFilterIfMarketTooLowLevel() {
    if (!canTradeForGold())
        std::erase_if(_activeFilters, [](auto& entry) { return entry.second->get_isGoldResourceFilter(); });
}

const FilterData* BuildingMarketModel::filterOf(std::string_view type) const {
    // The result points to an object that the map keeps alive, so don't hold it across a change of
    // the filters. The map's std::less<> allows the search without building a std::string.
    const auto found = _activeFilters.find(type);
    return found == _activeFilters.end() ? nullptr : found->second.get();
}

std::string BuildingMarketModel::getFilterTypeByResourceType(std::string_view filterType) const {
    const FilterData* const filter = filterOf(filterType);
    // Translates the client's group names into those of the request. No filter means the same as
    // ALL, while a single resource such as "gold" passes unchanged.
    if (!filter || filter->filteredResourceType == FilterData::ALL) return "all";
    return filter->filteredResourceType == FilterData::ALL_BUT_GOLD ? "all_but_gold" : filter->filteredResourceType;
}

bool BuildingMarketModel::isMarketLevelHighEnoughForGoldTrading(int marketLevel) const {
    // Both conditions must hold: at a minimum of 3, a level 2 market fails even while the exchange
    // is active.
    return _features->isPremiumExchangeActive &&
           marketLevel >= MarketPlaceHelper::MINIMUM_MARKETPLACE_LEVEL_FOR_PREMIUM_EXCHANGE;
}

bool BuildingMarketModel::canTradeForGold() const {
    return isMarketLevelHighEnoughForGoldTrading(_buildings->getBuildingLevelFor(_session->activeTownId, "market"));
}

}  // namespace korvadia
