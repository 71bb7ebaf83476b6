#pragma once

#include <set>
#include <string>
#include <tuple>

#include "core/Callable.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class BackboneParser;
class HandleSystemMessageSignal;
class HeartbeatModel;
class LogErrorSignals;
class MassNotificationSignal;
class SoundSignal;
class SpecialNotificationSignal;

// A request for nothing but the news, which come with every answer.
ApiRequest askForNews();

// Hands on the news that the server's answers bring: changes to their models, messages to their signals.
class RemoteNotificationModel : public BaseModel {
public:
    // Applies the notifications of an answer. If one can't be read, the error is reported and the others are applied
    // all the same. Answers can overtake each other, so a notification may come twice; the second time it is ignored.
    void dispatchNotificationData(Json notifications);

    // The highest id since the login into the world. The server sends the notifications that came after it.
    int get_lastNotificationId() const { return _lastNotificationId; }

    void triggerManualNotificationDataUpdate();
    void fetchInBackground(Callable<> onEnd = {});  // the player isn't told of a failure, unless he has lost the town
    // Runs `order` when the news have come, for orders that need them. If they don't come, the player is told and can
    // try again.
    void fetchAhead(Callable<> order);

    void reset();

private:
    bool isKnown(Json notification);
    void apply(Json notification);
    void parseNonBackboneNotification(Json record);
    void dispatchSounds(Json notifications);

    Inject<BackboneParser> _backboneParser;
    Inject<HandleSystemMessageSignal> _systemMessage;
    Inject<MassNotificationSignal> _massNotification;
    Inject<SpecialNotificationSignal> _specialNotification;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<SoundSignal> _sound;

    int _lastNotificationId = 0;
    // The notifications that were applied since the login into the world: id, type, subject and time.
    std::set<std::tuple<int, std::string, std::string, std::string>> _applied;
    bool _isNewMessageReceived = false;
    bool _isFirstReception = true;  // the first messages after a login are old, and make no sound
};

}  // namespace korvadia
