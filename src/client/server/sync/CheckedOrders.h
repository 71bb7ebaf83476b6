#pragma once

#include <functional>

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class ReadAgainSignal;
class ToastNotificationSignal;
struct Session;

// Sends orders whose calls don't name what they are about, such as the cancelling of a town's last order. If another
// device has changed that since the page was drawn, the server would carry out something else.
class CheckedOrders : public BaseModel {
public:
    // Fetches the news first. Runs `order` if `isDue` is still true. Or else tells the player that nothing was done,
    // and the screens to read their data again.
    void send(const std::function<bool()>& isDue, Callable<> order);
    // For orders about which the news don't tell enough: `isDue` judges the answer to `question`.
    void send(ApiRequest question, std::function<bool(Json answer)> isDue, Callable<> order);

private:
    Inject<ReadAgainSignal> _readAgain;
    Inject<Session> _session;
    Inject<ToastNotificationSignal> _toast;
};

}  // namespace korvadia
