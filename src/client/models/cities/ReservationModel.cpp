/*
 * Adds, reassigns and deletes town reservations on the server. Each successful answer first
 * updates `_unread`, then refreshes the affected map chunks, and last fires successSignal with the
 * town's id. Listeners can then call isUpdated() and currentReservationData() to get the news.
 */
#include "models/cities/ReservationModel.h"

#include "foundation/Wiring.h"
#include "models/map/DynamicMapDataModel.h"

namespace korvadia {

void ReservationModel::addReservation(int townId, int playerId) {
    reserve(ApiRequest("ApiTownReservation", "addTownReservation").with("town_id", townId).with("player_id", playerId),
            townId);
}

void ReservationModel::assignPlayerToReservation(int playerId, int reservationId, int townId) {
    reserve(ApiRequest("ApiTownReservation", "assignPlayerToReservation")
                .with("player_id", playerId)
                .with("reservation_id", reservationId),
            townId);
}

void ReservationModel::reserve(ApiRequest request, int townId) {
    give(request.onSuccess(this, &ReservationModel::onReservationSuccess, townId));
}

void ReservationModel::deleteReservation(int reservationId, int townId) {
    give(ApiRequest("ApiTownReservation", "deleteTownReservation")
             .with("reservation_id", reservationId)
             .onSuccess(this, &ReservationModel::onDeleteReservationSuccess, townId));
}

std::optional<TownReservationData> ReservationModel::currentReservationData(int townId) {
    // Taking the entry out makes this a single read. A deleted reservation and no news both come
    // back empty, so call isUpdated() first to tell them apart: afterwards it is false in both
    // cases.
    const auto entry = _unread.extract(townId);
    return entry ? entry.mapped() : std::nullopt;
}

void ReservationModel::onReservationSuccess(Json answer, int townId) {
    if (const Json data = answer["reservation_data"])
        _unread[townId] = {.id = data["id"].integer(),
                           .townId = data["town_id"].integer(),
                           .state = std::string(TownReservationData::RESERVED),
                           .reservationType = std::string(TownReservationData::OWN),
                           .playerId = data["reservation_player_id"].integer(),
                           .playerName = data["reservation_player_name"].text(),
                           .playerAllianceId = data["reservation_player_alliance_id"].integer(),
                           .playerAllianceName = data["reservation_player_alliance_name"].text()};
    else
        _unread.erase(townId);
    // Must come after the change to `_unread`, because listeners of successSignal may read it at
    // once.
    tell(answer, townId);
}

void ReservationModel::onDeleteReservationSuccess(Json answer, int townId) {
    // Stores an empty value instead of erasing the entry, so that isUpdated() reports the deletion
    // as news.
    _unread[townId] = std::nullopt;
    tell(answer, townId);
}

void ReservationModel::tell(Json answer, int townId) {
    const Json data = answer["reservation_data"];
    DynamicMapDataModel::Chunks chunks;
    // Pairs the two lists by position, with the number of chunks so far as the index: x [3, 4] and
    // y [7, 8] give the chunks (3, 7) and (4, 8).
    for (const Json x : data["chunks_x"].items())
        chunks.push_back({x.integer(), data["chunks_y"].at(chunks.size()).integer()});
    if (!chunks.empty()) _map->updateDynamicDataForReservation(chunks);
    successSignal.dispatch(townId);
}

void wireReservations(Wiring& wiring) { wiring.model<ReservationModel>(); }

}  // namespace korvadia
