#include "server/api/BackgroundCalls.h"

#include <algorithm>
#include <utility>

#include "server/api/APIService.h"
#include "server/api/ApiCall.h"
#include "server/errors/Errors.h"

namespace korvadia {

static constexpr int MOST_LOSSES = 10;  // a call that is lost so often, while the server answers others, is given up

void BackgroundCalls::reset() {
    _row.clear();
    _pause.reset();
}

void BackgroundCalls::set_isResting(bool isResting) {
    _isResting = isResting;
    _pause.reset();
    goOn();
}

bool BackgroundCalls::defer(ApiCall& call) { return _isResting && call.apiRequest.isSentUntilAnswered() && add(call); }

bool BackgroundCalls::sendAgain(ApiCall& call) {
    if (call.isFulfilled() || !call.errorData->is<APIError>()) {
        _isServerThere = true;
        _pause.shorten();
        if (call.hasStoodInRow) sendNext();  // not after every answer: a call that always fails would soon be given up
        return false;
    }
    if (!call.apiRequest.isSentUntilAnswered()) return false;
    if (std::exchange(_isServerThere, false)) ++call.losses;
    return call.losses < MOST_LOSSES && add(call);
}

// False: the same call was made again later, so this one isn't needed any more.
bool BackgroundCalls::add(ApiCall& call) {
    const auto same =
        std::ranges::find_if(_row, [&](const auto& other) { return other->apiRequest.isSameAs(call.apiRequest); });
    if (same == _row.end()) {
        _row.push_back(&call);
        goOn();
        return true;
    }
    if ((*same)->callId > call.callId) return false;
    const auto older = std::exchange(*same, &call);
    older->fail(make<APIError>(older->apiRequest));
    _apiService->complete(*older);
    return true;
}

void BackgroundCalls::goOn() {
    if (!_isResting && !_row.empty()) _pause.start();
}

void BackgroundCalls::sendNext() {
    if (_isResting || _row.empty()) return;
    const auto next = _row.front();
    _row.erase(_row.begin());
    next->hasStoodInRow = true;
    _pause.stop();
    goOn();
    _apiService->send(*next);
}

}  // namespace korvadia
