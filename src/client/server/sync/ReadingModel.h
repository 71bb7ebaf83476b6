#pragma once

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

struct Session;

// Base of the models that read what a screen shows. Each question takes the place of the one before, whose answer is
// dropped, however late it comes: the player has gone on to another page, target or town. One for which nobody waits,
// such as a page's look for news, fails without a word. Whoever waits for the one before waits for this one.
class ReadingModel : public BaseModel {
public:
    bool get_isAsking() const { return _state == ASKING; }
    bool get_hasFailed() const { return _state == FAILED; }
    void reset() { _state = IDLE; }

protected:
    // A failure goes to the request's own `onFailure`, or else to `onApiRequestFail`.
    void ask(ApiRequest request, Callable<Json> onAnswer);
    // What depends on the active town: the answer is dropped, too, once another one is active.
    void askForTown(ApiRequest request, Callable<Json> onAnswer);
    int get_askedTownId() const { return _townId; }
    void forget() { ++_latest, _state = IDLE; }  // the answer is of no use any more

    Inject<Session> _session;

private:
    enum { IDLE, ASKING, FAILED } _state = IDLE;
    int _latest = 0, _townId = 0;
    Ref<Question> _awaiting;  // that the latest question is part of
};

}  // namespace korvadia
