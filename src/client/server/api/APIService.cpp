#include "server/api/APIService.h"

#include "messages/LogErrorSignals.h"
#include "server/api/ApiCall.h"

namespace korvadia {

void APIService::doApiCall(const ApiRequest& request) {
    const auto call = make<ApiCall>(request);
    _callRequested->dispatch(*call);
}

void APIService::complete(ApiCall& call) {
    switch (call.callStatus) {
        case ApiCall::CALL_FAILED:
            return call.apiRequest.failureCallback(*call.errorData);
        case ApiCall::CALL_FULFILLED:
            return call.apiRequest.successCallback(call.responseData.get_result());
        case ApiCall::CALL_PENDING:
            return _logErrorSignals->logMessage("ApiCall was encountered in an unexpected state");
    }
}

}  // namespace korvadia
