#pragma once

#include "models/map/TargetElementVO.h"
#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class DynamicMapDataModel;

// Reserves towns within the alliance. What comes of it is written into the town's record, which the tabs of its holder
// share, and shows on the map.
class ReservationModel : public BaseModel {
public:
    using Town = Ref<TargetElementVO>;

    void addReservation(Town town, int playerId);
    void assignPlayerToReservation(Town town, int playerId, int reservationId);  // takes over a released one
    void deleteReservation(Town town, int reservationId);

    // The town, and whether the server has told what its reservation is now.
    Signal<Town, bool> successSignal;

private:
    void reserve(Town town, ApiRequest request);
    void onReservationSuccess(Json answer, Town town);
    void onDeleteReservationSuccess(Json answer, Town town);
    void tell(Json answer, Town town, bool isKnown);

    Inject<DynamicMapDataModel> _map;
};

}  // namespace korvadia
