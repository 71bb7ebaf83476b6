#pragma once

#include <optional>

#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class AnswerLostSignal;
class ApiCall;
class ApiCallRequestedSignal;
class DoDummyFetchSignal;
class ErrorManager;
class ReadAgainSignal;

// Finds out what has become of an order that has failed. The news tell: they are fetched at once after a refusal, and
// after a lost answer when its notice has been closed, whichever notice hid that one. An order that they don't tell of
// is `provenBy` a question. If what it was for is so by now, it succeeds after all; else the screens read again.
class FailedOrders : public BaseModel {
public:
    void add(const ApiRequest& order, const AError& error);
    void onNoticeClosed();
    void onNews(int failures);  // that were known of when they were asked for
    int get_number() const { return _number; }
    // True: the same order was lost before, and nobody knows yet what has become of that. This one only finds it out:
    // it goes out if a question proves that the other does not stand.
    bool defer(ApiCall& again);

    void reset();

private:
    void lookWhetherDone(const ApiRequest& order);
    void fetchNews();
    void ask(ApiRequest question);
    void hear(Json answer);
    void finish(bool isCarriedOut);
    void drop(const Ref<ApiCall>& order);

    int _number = 0, _known = 0;
    bool _isToCatchUp = false, _isAsking = false, _isOneUnknown = false;
    std::optional<ApiRequest> _lost;
    Ref<ApiCall> _deferred;

    Inject<AnswerLostSignal> _answerLost;
    Inject<ApiCallRequestedSignal> _callRequested;
    Inject<DoDummyFetchSignal> _fetch;
    Inject<ErrorManager> _errors;
    Inject<ReadAgainSignal> _readAgain;
};

}  // namespace korvadia
