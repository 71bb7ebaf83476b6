/*
 * Sends the player's orders and reports their failures, except those of background calls and
 * refusals by the server.
 */
#include "server/sync/BaseModel.h"

#include "messages/ErrorSignals.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"

namespace korvadia {

void BaseModel::onApiRequestFail(AError& error) {
    const auto* const lost = error.as<APIError>();
    // `lost` is null for errors of other classes, so those never count as unasked.
    const bool isUnasked = lost && lost->get_request().isInBackground();
    if (!isUnasked && !error.is<APIResultError>())
        errorSignal->dispatch(&error);  // a refusal has been shown as a toast
}

void BaseModel::give(ApiRequest order) {
    if (!order.failureCallback) order.onFailure(this, &BaseModel::onApiRequestFail);
    apiService->doApiCall(order.onlyOnce());
}

}  // namespace korvadia
