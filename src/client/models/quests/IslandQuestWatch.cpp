/*
 * Once a second, lets an EndWatch check whether any island quest's wait is over by server time,
 * and supplies a background fetch of notifications as its way to get news.
 */
#include "models/quests/IslandQuestWatch.h"

#include "models/quests/IslandQuestsModel.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

void IslandQuestWatch::start() {
    _heartbeat->beatPerSecond->add(this, [this] { _ends.look(); });
}

bool IslandQuestWatch::isWaitOver() const { return _quests->isAnyWaitOver(_heartbeat->get_currentServertime()); }

void IslandQuestWatch::fetchNews(Callable<> onEnd) { _notifications->fetchInBackground(std::move(onEnd)); }

}  // namespace korvadia
