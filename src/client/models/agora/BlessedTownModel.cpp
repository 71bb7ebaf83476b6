/*
 * Holds which town is blessed and until when the blessing is bound to it. The values come from the
 * initial data or from a later read, both through parse(), and a read ends with
 * BLESSED_TOWN_LOADED.
 */
#include "models/agora/BlessedTownModel.h"

#include "models/agora/AgoraSignalMap.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void BlessedTownModel::initialize(Json initialData) {
    cooldownDurationDays = initialData["constants"]["casual_world"]["blessing_cooldown_days"].integer();
    parse(initialData["blessed_town_model"]);
}

// Reading from empty data puts each field back to its value for a missing entry, including the
// cooldown length, which parse() alone leaves untouched.
void BlessedTownModel::reset() { initialize({}); }

void BlessedTownModel::readBlessedTown() {
    apiService->doApiCall(ApiRequest("ApiCasualWorldsBlessedTown", "read")
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, &BlessedTownModel::onBlessedTownRead)
                              .onFailure(this, &BlessedTownModel::onApiRequestFail));
}

void BlessedTownModel::setBlessedTown(int id) {
    // The fields keep the old town until the read that follows a success has been answered.
    give(ApiRequest("ApiCasualWorldsBlessedTown", "setBlessedTown")
             .with("town_id", id)
             .onSuccess(this, &BlessedTownModel::readBlessedTown));
}

void BlessedTownModel::parse(Json record) {
    townId = record["town_id"].integer();
    cooldownEndsAt = record["cooldown_ends_at"].number();
    townName = record["town_name"].text();
}

void BlessedTownModel::onBlessedTownRead(Json result) {
    parse(result);
    _agoraSignals->dispatch(AgoraSignalMap::BLESSED_TOWN_LOADED);
}

}  // namespace korvadia
