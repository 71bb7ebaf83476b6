#pragma once

#include <map>
#include <optional>

#include "models/map/TownReservationData.h"
#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class DynamicMapDataModel;

// Reserves towns for members of the alliance. The map shows the result, and a town's new reservation is also kept here
// until somebody reads it.
class ReservationModel : public BaseModel {
public:
    void addReservation(int townId, int playerId);
    void assignPlayerToReservation(int playerId, int reservationId, int townId);  // takes over a released reservation
    void deleteReservation(int reservationId, int townId);
    void onReservationSuccess(Json answer, int townId);
    void reset() { _unread.clear(); }

    bool isUpdated(int townId) const { return _unread.contains(townId); }
    // returns a new reservation only once; empty if the reservation was deleted, or nothing is new
    std::optional<TownReservationData> currentReservationData(int townId);

    Signal<int> successSignal;  // carries the town's id; isUpdated() is false if the answer lacks the new reservation

private:
    void reserve(ApiRequest request, int townId);
    void onDeleteReservationSuccess(Json answer, int townId);
    void tell(Json answer, int townId);

    std::map<int, std::optional<TownReservationData>> _unread;
    Inject<DynamicMapDataModel> _map;
};

}  // namespace korvadia
