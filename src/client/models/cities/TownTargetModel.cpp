#include "models/cities/TownTargetModel.h"

#include "server/Session.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void TownTargetModel::order(ApiRequest request, Callable<bool, Json> onAccepted) {
    // Remembers the town at sending: ordered from town 5 and answered while 8 is active, the
    // callback gets false.
    request.onSuccess(this, [this, onAccepted, townId = _session->activeTownId](Json result) {
        onAccepted(townId == _session->activeTownId, result);
    });
    give(request);
}

}  // namespace korvadia
