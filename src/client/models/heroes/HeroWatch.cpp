/*
 * On each beat of the heartbeat, lets `_ends` look for a hero whose journey or cure has run out.
 * The test and the fetch that `_ends` was built with are the two private methods here.
 */
#include "models/heroes/HeroWatch.h"

#include "models/heroes/PlayerHeroesModel.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

void HeroWatch::start() {
    _heartbeat->beatPerSecond->add(this, [this] { _ends.look(); });
}

// Takes the server's time, the clock that the heroes' end times are measured against. One hero is
// enough to make the news due.
bool HeroWatch::isNewsDue() const {
    const double now = _heartbeat->get_currentServertime();
    for (const PlayerHeroData& hero : _heroes->getPlayerHeroes())
        if (hero.isNewsDue(now)) return true;
    return false;
}

void HeroWatch::fetchNews(Callable<> onEnd) { _notifications->fetchInBackground(std::move(onEnd)); }

}  // namespace korvadia
