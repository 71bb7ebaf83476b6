/*
 * Registers the trade models and signals, and connects some of them with the data that the server
 * sends.
 */
#include "foundation/Wiring.h"
#include "models/trade/BuildingMarketModel.h"
#include "models/trade/DataMarket.h"
#include "models/trade/MarketSignalMap.h"
#include "models/trade/PhoenicianTraderModel.h"
#include "models/trade/PremiumExchangeModel.h"
#include "models/trade/TradesModel.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireTrade(Wiring& wiring) {
    wiring.signal<MarketSignalMap>();
    wiring.signal<PhoenicianTraderSignalMap>();
    wiring.model<BuildingMarketModel>();
    wiring.model<DataMarket>();
    wiring.model<PhoenicianTraderModel>();
    wiring.model<PremiumExchangeModel>();
    wiring.model<TradesModel>();
    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<DataMarket>(InitialDataReceivers::STATIC_DATA); });
    // The names say which model gets which updates; "Trade" is also the notification type of a
    // Trade. PremiumExchangeModel is not entered here, as it gets its stocks from its own read and
    // from the answers to orders.
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("PhoenicianSalesman", classOf<PhoenicianTraderModel>);
        models.add("Trade", classOf<TradesModel>);
    });
}

}  // namespace korvadia
