#pragma once

#include "core/Inject.h"
#include "core/Ref.h"

namespace korvadia {

class ApiCall;
class ApiCallRequestedSignal;
class ApiRequest;
class LogErrorSignals;

// The one way to a game server and back. Every call ends in exactly one of its callbacks, in a later turn; only a
// logout from the world drops calls without a word.
class APIService {
public:
    void doApiCall(const ApiRequest& request);

    // Tells the caller how the call ended.
    void complete(ApiCall& call);

private:
    Inject<ApiCallRequestedSignal> _callRequested;
    Inject<LogErrorSignals> _logErrorSignals;
};

}  // namespace korvadia
