#pragma once

#include <functional>

#include "core/Callable.h"
#include "core/Inject.h"
#include "messages/LoadingUISignal.h"
#include "server/api/Question.h"

namespace korvadia {

// Who waits has one of these: the loading indicator is on show until he has what he waits for, or is gone himself.
class Waiting : public Listener {
public:
    static constexpr double UNSEEN = -1;  // without the indicator

    ~Waiting() override { hide(); }

    // For all answers to a question. `onEnd` hears whether they have come, and hears it again when the player has had a
    // lost call tried again.
    void ask(const std::function<void()>& question, Callable<bool> onEnd = {},
             double delay = LoadingUISignal::STANDARD_DELAY);

    // For anything else.
    void begin(double delay = LoadingUISignal::STANDARD_DELAY);
    void end();
    bool isUnderWay() const { return _hide || (_question && _question->isUnderWay()); }

private:
    void follow();
    void hide() { std::exchange(_hide, {})(); }

    Ref<Question> _question;
    Callable<bool> _onEnd;
    Callable<> _hide;
    double _delay = 0;
    Inject<LoadingUISignal> _sign;
};

}  // namespace korvadia
