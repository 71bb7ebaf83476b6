#pragma once

#include <optional>
#include <vector>

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class AnswerLostSignal;
class ApiCall;
class DoDummyFetchSignal;
class ErrorManager;
class ReadAgainSignal;
class ToastNotificationSignal;

// Finds out what has become of an order that has failed. The news tell: they are fetched at once after a refusal, and
// after a lost answer when its notice has been closed, whichever notice hid that one. An order that they don't tell of
// is `provenBy` a question. If what it was for is so by now, it succeeds after all; else the screens read again.
class FailedOrders : public BaseModel {
public:
    void add(const ApiRequest& order, const AError& error);
    void onNoticeClosed();
    void onCancel();            // the same, and he gives up what waits
    void onNews(int failures);  // that were known of when they were asked for
    int get_number() const { return _number; }
    // True: nobody knows yet what has become of the order before, so this one waits for that. If it is the same one
    // once more, it goes out only if a question proves that the first does not stand.
    bool defer(ApiCall& next);

    void reset();

private:
    void lookWhetherDone(const ApiRequest& order);
    void fetchNews();
    void ask(ApiRequest question);
    void hear(Json answer);
    void finish(bool isCarriedOut);
    void refuse(ApiCall& repeated);
    void onStillUnknown(AError& error);
    void endWaiting(const Ref<AError>& error);
    void end(ApiCall& order, Ref<AError> error);

    int _number = 0, _known = 0;
    bool _isToCatchUp = false, _isAsking = false, _isOneUnknown = false;
    std::optional<ApiRequest> _lost;
    std::vector<Ref<ApiCall>> _waiting;

    Inject<AnswerLostSignal> _answerLost;
    Inject<DoDummyFetchSignal> _fetch;
    Inject<ErrorManager> _errors;
    Inject<ReadAgainSignal> _readAgain;
    Inject<ToastNotificationSignal> _toast;
};

}  // namespace korvadia
