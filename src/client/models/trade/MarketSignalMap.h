/*
 * Names the events through which market data and changes reach their listeners. The two list
 * events carry a ListPage; the others carry nothing, so a listener has to fetch or read the new
 * state itself.
 */
#pragma once

#include "core/SignalMap.h"
#include "ui/lists/InfiniteListCollection.h"

namespace korvadia {

class MarketSignalMap : public ASignalMap {
public:
    // BuildingMarketModel passes a temporary page, so a listener that needs it after the dispatch
    // must copy it.
    static constexpr EventId<const ListPage&> OFFERS_BY_OTHERS_DATA_UPDATE{
        "com.dravenholt.korvadia.signal.MarketSignalMap.OFFERS_BY_OTHERS_DATA_UPDATE"};
    static constexpr EventId<const ListPage&> OWN_OFFER_DATA_UPDATE{
        "com.dravenholt.korvadia.signal.MarketSignalMap.OWN_OFFER_DATA_UPDATE"};
    // Listeners find the new filters in BuildingMarketModel::get_activeFilters().
    static constexpr EventId<> FILTERS_CHANGED{"com.dravenholt.korvadia.signal.MarketSignalMap.FILTERS_CHANGED"};
    static constexpr EventId<> OWN_OFFER_DELETE{"com.dravenholt.korvadia.signal.MarketSignalMap.OWN_OFFER_DELETE"};
    static constexpr EventId<> ACCEPT_OFFER{"com.dravenholt.korvadia.signal.MarketSignalMap.ACCEPT_OFFER"};
    static constexpr EventId<> PREMIUM_EXCHANGE_UPDATE{
        "com.dravenholt.korvadia.signal.MarketSignalMap.PREMIUM_EXCHANGE_UPDATE"};
    static constexpr EventId<> PREMIUM_EXCHANGE_RESET{
        "com.dravenholt.korvadia.signal.MarketSignalMap.PREMIUM_EXCHANGE_RESET"};
};

}  // namespace korvadia
