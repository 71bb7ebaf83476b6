#include "models/cities/TownTargetModel.h"

#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"

namespace korvadia {

void TownTargetModel::ask(ApiRequest request, Callable<Json> onAnswer) {
    ++_latest;
    const auto ifCurrent = [onAnswer](bool isCurrent, Json result) {
        if (isCurrent) onAnswer(result);
    };
    _question = answeredBy(request, {this, ifCurrent}).onFailure(this, &TownTargetModel::onApiRequestFail);
    apiService->doApiCall(request);
}

void TownTargetModel::order(ApiRequest request, Callable<bool, Json> onAccepted) {
    apiService->doApiCall(answeredBy(request, onAccepted).onFailure(this, &TownTargetModel::onOrderFail));
}

ApiRequest& TownTargetModel::answeredBy(ApiRequest& request, Callable<bool, Json> onAnswer) {
    return request.onSuccess(this, [this, onAnswer, number = _latest, townId = _session->activeTownId](Json result) {
        onAnswer(number == _latest && townId == _session->activeTownId, result);
    });
}

void TownTargetModel::onOrderFail(AError& error) {
    if (_question && error.is<APIError>())
        onApiRequestFail(*make<APIError>(*_question));
    else
        onApiRequestFail(error);
}

}  // namespace korvadia
