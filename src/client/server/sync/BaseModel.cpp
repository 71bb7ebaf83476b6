#include "server/sync/BaseModel.h"

#include "messages/ErrorSignals.h"
#include "messages/LoadingUISignal.h"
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

}  // namespace korvadia
