#pragma once

#include "core/Ref.h"
#include "core/Signal.h"
#include "messages/AError.h"
#include "server/api/ApiRequest.h"
#include "server/api/ApiResponse.h"
#include "server/errors/Errors.h"

namespace korvadia {

// A request under way, and then its answer. Each check of the answer can still turn the call into a failure.
class ApiCall : public Counted {
public:
    enum Status { CALL_PENDING, CALL_FULFILLED, CALL_FAILED };

    explicit ApiCall(const ApiRequest& request) : apiRequest(request) {}

    void fail(Ref<AError> error) {
        callStatus = CALL_FAILED;
        errorData = std::move(error);
    }
    void fulfil() {
        callStatus = CALL_FULFILLED;
        errorData = nullptr;
    }
    bool isFulfilled() const { return callStatus == CALL_FULFILLED; }
    // Whether the server may have carried out a call that has failed: the answer was lost, or was a success, but from
    // an updated server, which demands a new login.
    bool mayBeCarriedOut() const {
        return errorData->is<APIError>() ? responseData.mayBeCarriedOut()
                                         : responseData.status == ApiResponse::OK_STATUS;
    }

    const unsigned callId = ++lastId;
    ApiRequest apiRequest;
    Status callStatus = CALL_PENDING;
    ApiResponse responseData;
    Ref<AError> errorData;
    bool isRedirected = false;   // the call was already sent again, by HTTPS
    bool hasStoodInRow = false;  // the call has waited in the row of `BackgroundCalls`
    int losses = 0;              // how often a background call was lost while the server answered others

private:
    static inline unsigned lastId = 0;
};

class ApiCallRequestedSignal : public Signal<ApiCall&> {};
class ApiCallRespondedSignal : public Signal<ApiCall&> {};
class CheckResponseForUpdateDataSignal : public Signal<const ApiResponse&> {};

}  // namespace korvadia
