#pragma once

#include <vector>

#include "core/Inject.h"
#include "core/Ref.h"
#include "server/time/DoublingPause.h"

namespace korvadia {

class ApiCall;
class APIService;

// Sends calls that nobody waits for, and sends them again until the server answers. Calls that were lost, or made while
// the app rests in the background, wait in a row and go out one after the other. If the same call is made again, the
// newer call takes the older one's place.
class BackgroundCalls : public Listener {
public:
    bool defer(ApiCall& call);  // asked before a call is sent. True: it goes out later
    // asked when a call has ended. True: it goes out again, and its caller is told later
    bool sendAgain(ApiCall& call);
    void set_isResting(bool isResting);

    void reset();

private:
    bool add(ApiCall& call);
    void goOn();
    void sendNext();

    std::vector<Ref<ApiCall>> _row;
    bool _isResting = false;
    bool _isServerThere = false;  // the server has answered a call since the last one was lost
    DoublingPause _pause{this, &BackgroundCalls::sendNext};
    Inject<APIService> _apiService;
};

}  // namespace korvadia
