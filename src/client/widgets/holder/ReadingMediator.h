#pragma once

#include "assets/ViewContracts.h"
#include "messages/ErrorSignals.h"
#include "models/town/TownSignals.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"

namespace korvadia {

class ReadingScreens {
protected:
    static inline bool _isAnswered = false;  // one of them: the loading indicator ends for all
};

// Reads when its screen opens, at every change of town and after a lost answer, behind the loading indicator. It takes
// that along if the screen is left before the answer. When the indicator ends without one, the screen offers another
// try in place of its parts, unless they show an older answer for the same town.
template <class Base>
class ReadingMediator : public WaitingMediator<Base>, ReadingScreens {
public:
    void onRegister() override {  // a subclass adds its listeners first
        WaitingMediator<Base>::onRegister();
        _activeTownChanged->add(this, &ReadingMediator::onActiveTownChanged);
        _readAgain->add(this, &ReadingMediator::reload);
        _indicator->add(this, [this](bool isShown) {
            if (!isShown && _isUnread && !_isAnswered) offerRetry(true);
        });
        readFirst();
    }

protected:
    virtual void request() = 0;
    virtual void readFirst() { reload(); }
    virtual void onActiveTownChanged() { readAnew(); }

    void readAnew() {  // something else: what is on show is of no use any more
        _isUnread = true;
        reload();
    }
    void reload() {
        offerRetry(false);
        this->wait();
        request();
    }
    void endWait() {  // the answer is there, or none is needed
        _isUnread = false;
        offerRetry(false);
        _isAnswered = true;
        WaitingMediator<Base>::endWait();
        _isAnswered = false;
    }
    void giveUp() { WaitingMediator<Base>::endWait(); }  // the answer is of no use
    void show(Value answer) {                            // of the view of a BaseMediator
        this->_view->set_data(std::move(answer));
        endWait();
    }

private:
    void offerRetry(bool hasFailed) {
        if (auto* const page = dynamic_cast<IRetryOffering*>(&this->get_view())) page->offerRetry(hasFailed);
    }

    bool _isUnread = true;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<LoadingUISignal> _indicator;
    Inject<ReadAgainSignal> _readAgain;
};

}  // namespace korvadia
