/*
 * Sends read requests and lets only the latest one's answer through: each request takes a number
 * from `_latest`, and its callbacks compare that with the present one.
 */
#include "server/sync/ReadingModel.h"

#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"

namespace korvadia {

void ReadingModel::ask(ApiRequest request, Callable<Json> onAnswer) {
    const bool isAwaited = get_isAsking() && _awaiting && _awaiting->isUnderWay();
    // The extra `Ref` holds the question during `put`, even if the repeated `ask` assigns
    // `_awaiting` meanwhile.
    if (isAwaited && !Question::current()) return Ref(_awaiting)->put([&] { ask(request, onAnswer); });
    _awaiting = Question::current();
    _state = ASKING;
    request.inBackgroundUnlessAwaited();
    request.onSuccess(this, [=, this, number = ++_latest](Json result) {
        if (number != _latest) return;
        _state = IDLE;
        onAnswer(result);
    });
    // Must stay after `onSuccess`, whose capture has already raised `_latest`: so both callbacks
    // hold the same number. `failureCallback` is captured before this call replaces it.
    request.onFailure(this, [=, this, number = _latest, onFailure = request.failureCallback](AError& error) {
        const bool isOfNoUse = error.is<APIError>() || error.is<APIResultError>();
        // Other kinds of error are passed on even for a replaced request, but leave the newer
        // request's state alone.
        if (number != _latest && isOfNoUse) return;  // a newer request has replaced this one
        if (number == _latest) _state = FAILED;
        onFailure ? onFailure(error) : onApiRequestFail(error);
    });
    apiService->doApiCall(request);
}

void ReadingModel::askForTown(ApiRequest request, Callable<Json> onAnswer) {
    _townId = _session->activeTownId;
    ask(std::move(request), {this, [this, onAnswer](Json result) {
                                 if (_townId == _session->activeTownId) onAnswer(result);
                             }});
}

}  // namespace korvadia
