#pragma once

#include "messages/AError.h"
#include "messages/ErrorSignals.h"
#include "server/errors/ErrorManager.h"
#include "ui/WaitingMediator.h"

namespace korvadia {

// Of a window that shows nothing without the data for which it asks. When they can't be had it closes, unless the
// player has them asked for again.
template <class Base>
class OpeningMediator : public WaitingMediator<Base> {
public:
    void onRegister() override {
        WaitingMediator<Base>::onRegister();
        _answer->add(this, [this](std::string_view answer) {
            if (!std::exchange(_isPlayerAsked, false)) return;
            answer == ErrorNotificationButtonData::BUTTON_TARGET_CANCEL ? close() : open();
        });
    }

protected:
    virtual void open() = 0;
    virtual void close() = 0;
    void onAnswered(bool hasAllCome) {
        _isPlayerAsked = !hasAllCome && _errors->get_isShowing();
        if (!hasAllCome && !_isPlayerAsked) close();
    }

private:
    bool _isPlayerAsked = false;
    Inject<ErrorManager> _errors;
    Inject<ErrorNotificationRespondSignal> _answer;
};

}  // namespace korvadia
