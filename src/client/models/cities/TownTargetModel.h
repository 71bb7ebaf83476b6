#pragma once

#include <optional>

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
    // One whose answer is lost may have been carried out: the error's "Retry" asks that question again instead.
    void order(ApiRequest request, Callable<bool, Json> onAccepted);

    Inject<Session> _session;

private:
    ApiRequest& answeredBy(ApiRequest& request, Callable<bool, Json> onAnswer);
    void onOrderFail(AError& error);

    int _latest = 0;
    std::optional<ApiRequest> _question;
};

}  // namespace korvadia
