#pragma once

#include "server/sync/ReadingModel.h"

namespace korvadia {

// Base of the models that read what the active town can do to a target, and have it done.
class TownTargetModel : public ReadingModel {
protected:
    // `onAccepted` is told whether that town is still active. A failure goes to `onApiRequestFail`.
    void order(ApiRequest request, Callable<bool, Json> onAccepted);
};

}  // namespace korvadia
