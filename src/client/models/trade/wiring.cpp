#include "foundation/Wiring.h"
#include "models/trade/PhoenicianTraderModel.h"
#include "models/trade/TradesModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireTrade(Wiring& wiring) {
    wiring.model<PhoenicianTraderModel>();
    wiring.model<TradesModel>();
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("PhoenicianSalesman", classOf<PhoenicianTraderModel>);
        models.add("Trade", classOf<TradesModel>);
    });
}

}  // namespace korvadia
