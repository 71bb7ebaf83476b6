#pragma once

#include <map>
#include <optional>

#include "models/map/TownReservationData.h"
#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class DynamicMapDataModel;

// Reserves towns within the alliance. What comes of it shows on the map, and is kept for each town until it is read.
class ReservationModel : public BaseModel {
public:
    void addReservation(int townId, int playerId);
    void assignPlayerToReservation(int playerId, int reservationId, int townId);  // takes over a released one
    void deleteReservation(int reservationId, int townId);
    void onReservationSuccess(Json answer, int townId);
    void reset() { _unread.clear(); }

    bool isUpdated(int townId) const { return _unread.contains(townId); }
    std::optional<TownReservationData> currentReservationData(int townId);  // only once; none: it was deleted

    Signal<int> successSignal;  // the town; it is not updated if the server has not told its new reservation

private:
    void reserve(ApiRequest request, int townId);
    void onDeleteReservationSuccess(Json answer, int townId);
    void tell(Json answer, int townId);

    std::map<int, std::optional<TownReservationData>> _unread;
    Inject<DynamicMapDataModel> _map;
};

}  // namespace korvadia
