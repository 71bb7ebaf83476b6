#pragma once

#include <vector>

#include "core/Inject.h"
#include "core/Ref.h"
#include "server/time/DoublingPause.h"

namespace korvadia {

class ApiCall;
class APIService;

// Sends what nobody waits for until there is an answer. Calls that were lost, or made while the game rests, stand in
// one row and go out one after the other; the same call once more takes the older one's place.
class BackgroundCalls : public Listener {
public:
    bool defer(ApiCall& call);      // before it is sent. True: it goes out later
    bool sendAgain(ApiCall& call);  // when it has ended. True: its caller is told later how
    void set_isResting(bool isResting);

    void reset();

private:
    bool add(ApiCall& call);
    void goOn();
    void sendNext();

    std::vector<Ref<ApiCall>> _row;
    bool _isResting = false;
    bool _isServerThere = false;  // it has answered since the last loss
    DoublingPause _pause{this, &BackgroundCalls::sendNext};
    Inject<APIService> _apiService;
};

}  // namespace korvadia
