#pragma once

#include <optional>
#include <vector>

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class ApiCall;
class DoDummyFetchSignal;
class ErrorManager;
class ReadAgainSignal;
class ToastNotificationSignal;

// What becomes of an order that has failed. One that was refused or never arrived was not carried out: "Retry" sends it
// again at once. One whose answer was lost is in doubt, and whatever is given next waits until the news have come, its
// own repetition by "Retry" or by hand, too. If they prove it, it has succeeded after all. If not, it is never sent
// again by itself, as a slow server may still carry it out: the player is told, and only what is `safeToRepeat` goes
// out. In the end screens read again.
class FailedOrders : public BaseModel {
public:
    void add(const ApiCall& failed);
    bool defer(ApiCall& next);  // true: it waits
    void onNoticeClosed();      // whichever it was: it may have hidden the order's
    void giveUp();              // to look for news: the next ones will do
    void onNews(int failures);  // that were known of when they were asked for
    int get_number() const { return _number; }
    bool get_isSettled() const { return _known == _number; }

    void reset();

private:
    void lookWhetherDone(const ApiRequest& order);
    void fetchNews();
    void ask(ApiRequest question, bool isLast = false);
    void hear(Json answer, bool isLast);
    void settle(std::optional<bool> isCarriedOut);       // none: nobody knows
    void end(ApiCall& order, const Ref<AError>& error);  // none: a success
    void tellDoubt();
    void onStillUnknown(AError& error);

    int _number = 0, _known = 0;
    bool _isToCatchUp = false;
    std::optional<ApiRequest> _lost;
    std::vector<Ref<ApiCall>> _waiting;

    Inject<DoDummyFetchSignal> _fetch;
    Inject<ErrorManager> _errors;
    Inject<ReadAgainSignal> _readAgain;
    Inject<ToastNotificationSignal> _toast;
};

}  // namespace korvadia
