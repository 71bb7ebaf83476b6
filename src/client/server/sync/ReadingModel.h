#pragma once

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

struct Session;

// Base of the models that read what a screen shows. A new request replaces the one before it: the old answer is
// dropped, however late it comes, as the player has gone on to another page, target or town. Whoever waits for the old
// answer then waits for the new one. A request that nobody waits for, such as a page's look for news, fails silently.
class ReadingModel : public BaseModel {
public:
    bool get_isAsking() const { return _state == ASKING; }
    bool get_hasFailed() const { return _state == FAILED; }
    void reset() { _state = IDLE; }

protected:
    // A failure goes to the request's own `onFailure`, or else to `onApiRequestFail`.
    void ask(ApiRequest request, Callable<Json> onAnswer);
    // For data about the active town: the answer is also dropped if another town has become active.
    void askForTown(ApiRequest request, Callable<Json> onAnswer);
    int get_askedTownId() const { return _townId; }
    void forget() { ++_latest, _state = IDLE; }  // drops the answer that is still to come

    Inject<Session> _session;

private:
    enum { IDLE, ASKING, FAILED } _state = IDLE;
    int _latest = 0, _townId = 0;
    Ref<Question> _awaiting;  // which the latest request is part of
};

}  // namespace korvadia
