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

// It asks for nothing but the news, which every answer brings along.
ApiRequest askForNews();

// Takes what the server's answers report: changes go to their models, messages to their signals.
class RemoteNotificationModel : public BaseModel {
public:
    // A notification that can't be read is reported; the others are applied all the same. Answers overtake each other,
    // so one that comes again changes nothing.
    void dispatchNotificationData(Json notifications);

    // The highest since the login into the world. The server sends what came after it.
    int get_lastNotificationId() const { return _lastNotificationId; }

    void triggerManualNotificationDataUpdate();
    void fetchInBackground(Callable<> onEnd = {});  // nobody waits for it: only a lost town is told
    // For an order that must not go out without them. Whoever gets none is told, and can try again.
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
    // Since the login into the world: id, type, subject and time.
    std::set<std::tuple<int, std::string, std::string, std::string>> _applied;
    bool _isNewMessageReceived = false;
    bool _isFirstReception = true;  // the first messages after a login are old ones, and make no sound
};

}  // namespace korvadia
