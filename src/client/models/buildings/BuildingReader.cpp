/*
 * Sends a request for a building and tracks in _state whether the answer is awaited, has come or
 * has failed.
 */
#include "models/buildings/BuildingReader.h"

#include "server/Session.h"
#include "server/api/APIService.h"

namespace korvadia {

void BuildingReader::ask(ApiRequest request, Callable<Json> onAnswer) {
    const int number = ++_latest;
    _townId = _session->activeTownId;
    _state = ASKING;
    request.onSuccess(this, [=, this](Json result) {
        // After a second request _latest is 2, so the first answer, with number 1, is dropped.
        if (number != _latest) return;
        _state = IDLE;
        if (_townId == _session->activeTownId) onAnswer(result);
    });
    request.onFailure(this, [=, this](AError& error) {
        if (number == _latest) _state = FAILED;
        onApiRequestFail(error);
    });
    apiService->doApiCall(request);
}

}  // namespace korvadia
