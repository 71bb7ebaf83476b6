#include "models/cities/TownTargetModel.h"

#include "server/Session.h"
#include "server/api/APIService.h"

namespace korvadia {

void TownTargetModel::ask(ApiRequest request, Callable<Json> onAnswer) {
    ++_latest;
    const auto ifCurrent = [onAnswer](bool isCurrent, Json result) {
        if (isCurrent) onAnswer(result);
    };
    send(request, {this, ifCurrent});
}

void TownTargetModel::order(ApiRequest request, Callable<bool, Json> onAccepted) {
    send(request.onlyOnce(), onAccepted);
}

void TownTargetModel::send(ApiRequest& request, Callable<bool, Json> onAnswer) {
    request.onSuccess(this, [this, onAnswer, number = _latest, townId = _session->activeTownId](Json result) {
        onAnswer(number == _latest && townId == _session->activeTownId, result);
    });
    apiService->doApiCall(request.onFailure(this, &TownTargetModel::onApiRequestFail));
}

}  // namespace korvadia
