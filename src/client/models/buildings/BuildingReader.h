#pragma once

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

struct Session;

// Base of the models that read one building of the active town for its screen. Only the answer to the latest request
// counts, and only while that town is active.
class BuildingReader : public BaseModel {
public:
    bool get_isAsking() const { return _state == ASKING; }
    bool get_hasFailed() const { return _state == FAILED; }
    void reset() { _state = IDLE; }

protected:
    void ask(ApiRequest request, Callable<Json> onAnswer);
    int get_askedTownId() const { return _townId; }

private:
    enum { IDLE, ASKING, FAILED } _state = IDLE;
    int _latest = 0, _townId = 0;
    Inject<Session> _session;
};

}  // namespace korvadia
