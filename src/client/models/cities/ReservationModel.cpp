#include "models/cities/ReservationModel.h"

#include "foundation/Wiring.h"
#include "models/map/DynamicMapDataModel.h"
#include "server/api/APIService.h"

namespace korvadia {

void ReservationModel::addReservation(Town town, int playerId) {
    reserve(
        town,
        ApiRequest("ApiTownReservation", "addTownReservation").with("town_id", town->id).with("player_id", playerId));
}

void ReservationModel::assignPlayerToReservation(Town town, int playerId, int reservationId) {
    reserve(town, ApiRequest("ApiTownReservation", "assignPlayerToReservation")
                      .with("player_id", playerId)
                      .with("reservation_id", reservationId));
}

void ReservationModel::reserve(Town town, ApiRequest request) {
    apiService->doApiCall(request.onSuccess(this, &ReservationModel::onReservationSuccess, town)
                              .onFailure(this, &ReservationModel::onApiRequestFail));
}

void ReservationModel::deleteReservation(Town town, int reservationId) {
    apiService->doApiCall(ApiRequest("ApiTownReservation", "deleteTownReservation")
                              .with("reservation_id", reservationId)
                              .onSuccess(this, &ReservationModel::onDeleteReservationSuccess, town)
                              .onFailure(this, &ReservationModel::onApiRequestFail));
}

void ReservationModel::onReservationSuccess(Json answer, Town town) {
    const Json data = answer["reservation_data"];
    if (data)
        town->reservationData = {.id = data["id"].integer(),
                                 .townId = data["town_id"].integer(),
                                 .state = std::string(TownReservationData::RESERVED),
                                 .reservationType = std::string(TownReservationData::OWN),
                                 .playerId = data["reservation_player_id"].integer(),
                                 .playerName = data["reservation_player_name"].text(),
                                 .playerAllianceId = data["reservation_player_alliance_id"].integer(),
                                 .playerAllianceName = data["reservation_player_alliance_name"].text()};
    tell(answer, town, bool(data));
}

void ReservationModel::onDeleteReservationSuccess(Json answer, Town town) {
    town->reservationData.reset();
    tell(answer, town, true);
}

void ReservationModel::tell(Json answer, Town town, bool isKnown) {
    onApiRequestSuccess(answer);
    const Json data = answer["reservation_data"];
    DynamicMapDataModel::Chunks chunks;
    for (const Json x : data["chunks_x"].items())
        chunks.push_back({x.integer(), data["chunks_y"].at(chunks.size()).integer()});
    if (!chunks.empty()) _map->updateDynamicDataForReservation(chunks);
    successSignal.dispatch(town, isKnown);
}

void wireReservations(Wiring& wiring) { wiring.model<ReservationModel>(); }

}  // namespace korvadia
