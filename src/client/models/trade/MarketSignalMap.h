#pragma once

#include "core/SignalMap.h"

namespace korvadia {

class MarketSignalMap : public ASignalMap {
public:
    static constexpr EventId<> OFFERS_BY_OTHERS_DATA_UPDATE{
        "com.dravenholt.korvadia.signal.MarketSignalMap.OFFERS_BY_OTHERS_DATA_UPDATE"};
    static constexpr EventId<> OWN_OFFER_DATA_UPDATE{
        "com.dravenholt.korvadia.signal.MarketSignalMap.OWN_OFFER_DATA_UPDATE"};
    static constexpr EventId<> OWN_OFFER_DELETE{"com.dravenholt.korvadia.signal.MarketSignalMap.OWN_OFFER_DELETE"};
    static constexpr EventId<> ACCEPT_OFFER{"com.dravenholt.korvadia.signal.MarketSignalMap.ACCEPT_OFFER"};
    static constexpr EventId<> CREATE_OFFER{"com.dravenholt.korvadia.signal.MarketSignalMap.CREATE_OFFER"};
    static constexpr EventId<> PREMIUM_EXCHANGE_UPDATE{
        "com.dravenholt.korvadia.signal.MarketSignalMap.PREMIUM_EXCHANGE_UPDATE"};
    static constexpr EventId<> PREMIUM_EXCHANGE_RESET{
        "com.dravenholt.korvadia.signal.MarketSignalMap.PREMIUM_EXCHANGE_RESET"};
};

}  // namespace korvadia
