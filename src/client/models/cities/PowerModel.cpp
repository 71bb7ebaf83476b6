/*
 * Asks which spells can be cast on a town, and casts them. Both answers go out through
 * PowerSignalMap, the first with the parsed spells and the second without any data.
 */
#include "models/cities/PowerModel.h"

#include "foundation/Wiring.h"
#include "models/gods/AvailablePowerData.h"
#include "models/gods/GodsModel.h"
#include "models/gods/PowerSignalMap.h"

namespace korvadia {

void PowerModel::fetchPowersForTown(int townId) {
    askForTown(ApiRequest("ApiTownInfo", "getCastablePowers").with("target_id", townId),
               {this, &PowerModel::onPowersFetched, townId});
}

void PowerModel::onPowersFetched(Json result, int townId) {
    const auto data = make<AvailablePowerData>();
    data->parseData(result, *_gods);
    // The id comes from the request, so that listeners know which town the spells are for.
    data->targetCityId = townId;
    _signals->dispatch(PowerSignalMap::ON_POWERS_LOADED, data);
}

void PowerModel::castPower(const CastPowerDataVo& cast) {
    order(ApiRequest("ApiTownInfo", "cast")
              .with("target_id", cast.targetCityId)
              .with("power_id", cast.powerType)
              .provenBy(_gods->howOftenCast(cast.powerType)),
          {this, [this] { _signals->dispatch(PowerSignalMap::ON_POWER_CAST); }});
}

void wirePowerModel(Wiring& wiring) { wiring.model<PowerModel>(); }

}  // namespace korvadia
