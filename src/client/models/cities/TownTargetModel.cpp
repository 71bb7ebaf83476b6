#include "models/cities/TownTargetModel.h"

#include "server/Session.h"
#include "server/api/APIService.h"

namespace korvadia {

void TownTargetModel::ask(ApiRequest request, Callable<Json> onAnswer) {
    ++_latest;
    order(std::move(request), {this, [onAnswer](bool isCurrent, Json result) {
                                   if (isCurrent) onAnswer(result);
                               }});
}

void TownTargetModel::order(ApiRequest request, Callable<bool, Json> onAccepted) {
    request.onSuccess(this, [this, onAccepted, number = _latest, townId = _session->activeTownId](Json result) {
        onAccepted(number == _latest && townId == _session->activeTownId, result);
    });
    apiService->doApiCall(request.onFailure(this, &TownTargetModel::onApiRequestFail));
}

}  // namespace korvadia
