#pragma once

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

struct Session;

// Base of the models that read what the active town can do to a target. An answer for an earlier target or an earlier
// active town is dropped unread.
class TownTargetModel : public BaseModel {
protected:
    // Takes the place of every earlier question. A failure goes to `onApiRequestFail`, here and below.
    void ask(ApiRequest request, Callable<Json> onAnswer);
    // An order that was chosen from the latest answer. `onAccepted` is told whether no question has been asked since.
    void order(ApiRequest request, Callable<bool, Json> onAccepted);

    Inject<Session> _session;

private:
    void send(ApiRequest& request, Callable<bool, Json> onAnswer);

    int _latest = 0;
};

}  // namespace korvadia
