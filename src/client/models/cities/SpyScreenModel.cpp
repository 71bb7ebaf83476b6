/*
 * Fetches the travel time and the stored silver for spying on a town, and sends the spy. The
 * fetched data goes out through SpyDataUpdateSignal, while an accepted spy order only plays a
 * sound.
 */
#include "models/cities/SpyScreenModel.h"

#include "foundation/Wiring.h"
#include "messages/SoundSignal.h"

namespace korvadia {

void SpyScreenModel::requestSpyData(int townId) {
    askForTown(ApiRequest("ApiTownInfo", "getEspionage").with("target_id", townId),
               {this, &SpyScreenModel::onReceiveSpyDataSuccess});
}

void SpyScreenModel::onReceiveSpyDataSuccess(Json result) {
    const auto data = make<SpyDataVo>();
    data->durationToReachTargetTownInSec = result["duration"].integer();
    data->amountOfStoredIronInHide = result["stored_iron"].integer();
    // The threshold itself is enough: 1000 passes, 999 doesn't.
    data->isIronAmountSufficientToSpy = data->amountOfStoredIronInHide >= IRON_THRESHOLD;
    _spyData->dispatch(data);
}

// The caller chooses the amount; it isn't compared with IRON_THRESHOLD here.
void SpyScreenModel::sendSpy(int townId, int iron) {
    order(ApiRequest("ApiTownInfo", "spy").with("target_id", townId).with("espionage_iron", iron),
          {this, [this] { _sound->dispatch({SoundNames::SPY_FOREIGN_CITY}); }});
}

void wireSpyScreenModel(Wiring& wiring) {
    wiring.signal<SpyDataUpdateSignal>();
    wiring.model<SpyScreenModel>();
}

}  // namespace korvadia
