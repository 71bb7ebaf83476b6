/*
 * Checks at each heartbeat whether something shown is overdue, and lets `EndWatch` fetch the news,
 * again and again with pauses between, while it is.
 */
#include "server/sync/OverdueNews.h"

#include "server/sync/RemoteNotificationModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

void OverdueNews::start(std::function<bool(double serverTimeMs)> areDue) {
    _areDue = std::move(areDue);
    _heartbeat->beatPerSecond->add(this, [this] { _ends.look(); });
    _ends.look();
}

bool OverdueNews::areDue() const { return _areDue(_heartbeat->get_currentServertime()); }

// `EndWatch` starts its pause only on `onEnd`, which has to come after a failure too.
void OverdueNews::fetch(Callable<> onEnd) { _notifications->fetchInBackground(std::move(onEnd)); }

}  // namespace korvadia
