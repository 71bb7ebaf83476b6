#pragma once

#include "server/sync/ReadingModel.h"

namespace korvadia {

// Base of the models for what the active town can do to a target.
class TownTargetModel : public ReadingModel {
protected:
    // `onAccepted` is told whether the town that gave the order is still active. A failure goes to `onApiRequestFail`.
    void order(ApiRequest request, Callable<bool, Json> onAccepted);
};

}  // namespace korvadia
