#pragma once

#include "core/Inject.h"
#include "server/time/EndWatch.h"

namespace korvadia {

class HeartbeatModel;
class PlayerHeroesModel;
class RemoteNotificationModel;

// Asks for news when a hero's journey or cure has ended.
class HeroWatch : public Listener {
public:
    void start();

private:
    bool isNewsDue() const;
    void fetchNews(Callable<> onEnd);

    Inject<HeartbeatModel> _heartbeat;
    Inject<PlayerHeroesModel> _heroes;
    Inject<RemoteNotificationModel> _notifications;
    EndWatch _ends{[this] { return isNewsDue(); }, [this](Callable<> onEnd) { fetchNews(onEnd); }};
};

}  // namespace korvadia
