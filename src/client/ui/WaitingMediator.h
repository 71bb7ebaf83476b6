#pragma once

#include <functional>

#include "assets/ViewContracts.h"
#include "core/Timer.h"
#include "messages/ErrorSignals.h"
#include "server/api/Waiting.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/choices/AmountPanel.h"

namespace korvadia {

// The mediator of a view that shows what the server answers. It shows the loading indicator meanwhile, and asks again
// after an order has failed. If the question fails, the page offers "Retry" in place of its parts, unless they
// show an older answer.
template <class Base>
class WaitingMediator : public Base {
protected:
    void waitFor(std::function<void()> question, double delay = LoadingUISignal::STANDARD_DELAY) {
        _readAgain->add(this, &WaitingMediator::reload);
        _midnight->add(this, &WaitingMediator::readQuietly);  // "Tomorrow" has become "Today"
        _question = std::move(question);
        _delay = delay;
        readAnew();
    }
    void reload() {
        if (!_question) return;
        _afterNews.stop();
        offerRetry(false);
        const double delay = std::exchange(_delay, LoadingUISignal::STANDARD_DELAY);
        _waiting.ask(std::function(_question), {this, &WaitingMediator::onEnd}, delay);
    }
    void readAnew() {  // for another subject: what the page shows is outdated
        _hasAnswer = false;
        reload();
    }
    void readAfterNews() { _afterNews.start(0); }  // asks once, however much an answer tells of
    // Asks again though the player hasn't asked for it: nobody waits for the answer. While the player sets an amount,
    // the question waits, as new data would close the panel under their fingers.
    void readQuietly() {
        if (AmountPanel::isAnyOpen())
            this->get_view().once(AmountPanel::CLOSE, this, &WaitingMediator::readQuietly);
        else if (hasAnswer())
            readAfterNews();
    }
    void keepAnswer() {  // from now on the page stays, even if the rest of the question fails
        _hasAnswer = true;
        offerRetry(false);
    }
    bool isWaiting() const { return _waiting.isUnderWay(); }
    bool hasAnswer() const { return _hasAnswer && !isWaiting(); }

private:
    void onEnd(bool isAnswered) {
        _hasAnswer |= isAnswered;
        offerRetry(!_hasAnswer);
    }
    void offerRetry(bool hasFailed) { IRetryOffering::offerAround(this->get_view(), hasFailed); }

    std::function<void()> _question;
    double _delay = LoadingUISignal::STANDARD_DELAY;
    bool _hasAnswer = false;
    Waiting _waiting;
    Timer _afterNews{this, [this] { _question(); }};
    Inject<LocalMidnightSignal> _midnight;
    Inject<ReadAgainSignal> _readAgain;
};

}  // namespace korvadia
