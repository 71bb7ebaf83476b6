#include "server/sync/BaseModel.h"

#include "messages/ErrorSignals.h"
#include "messages/LoadingUISignal.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"

namespace korvadia {

void BaseModel::onApiRequestSuccess(Json) { loader->dispatch(false); }

void BaseModel::onApiRequestFail(AError& error) {
    // a refusal has been shown as a toast; the error's notice hides the indicator itself
    if (error.is<APIResultError>())
        loader->dispatch(false);
    else
        errorSignal->dispatch(&error);
}

void BaseModel::give(ApiRequest order) {
    if (!order.failureCallback) order.onFailure(this, &BaseModel::onApiRequestFail);
    apiService->doApiCall(order.onlyOnce());
}

}  // namespace korvadia
