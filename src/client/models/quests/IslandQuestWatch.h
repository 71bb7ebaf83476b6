#pragma once

#include "core/Inject.h"
#include "server/time/EndWatch.h"

namespace korvadia {

class HeartbeatModel;
class IslandQuestsModel;
class RemoteNotificationModel;

// Asks for news when the wait of an island quest is over.
class IslandQuestWatch : public Listener {
public:
    void start();

private:
    bool isWaitOver() const;
    void fetchNews(Callable<> onEnd);

    Inject<HeartbeatModel> _heartbeat;
    Inject<IslandQuestsModel> _quests;
    Inject<RemoteNotificationModel> _notifications;
    EndWatch _ends{[this] { return isWaitOver(); }, [this](Callable<> onEnd) { fetchNews(onEnd); }};
};

}  // namespace korvadia
