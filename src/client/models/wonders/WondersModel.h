#pragma once

#include <limits>
#include <string>

#include "server/sync/BaseModel.h"

namespace korvadia {

class HandleSystemMessageSignal;
class HeartbeatModel;
struct NotificationVO;

// The age of wonders. Moments are the server's, in seconds.
class WondersModel : public BaseModel {
public:
    static constexpr std::string_view WORLD_WONDERS_STARTED = "ageOfWonderStarted";  // a system message

    void initialize(Json initialData);
    void reset() { initialize({}); }
    void injected(HandleSystemMessageSignal& systemMessages);

    bool get_isWorldWondersAgeStarted() const;  // up to the moment that the server has named
    bool isGracePeriod() const { return isWorldWondersStartedOrGracePeriod() && !get_isWorldWondersAgeStarted(); }
    bool isWorldWondersStartedOrGracePeriod() const { return worldWondersAgeStartedAt > 0; }

    double worldWondersAgeStartedAt = std::numeric_limits<double>::quiet_NaN();
    double wondersAgeStartGracePeriodSeconds = std::numeric_limits<double>::quiet_NaN();
    int worldWondersAgeStartsAt = 0;
    int worldWondersAgeEndsAt = 0;
    std::string worldWondersStage;

private:
    void onSystemMessage(const NotificationVO& message);

    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
