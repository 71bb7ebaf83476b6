#pragma once

#include <functional>

#include "core/Callable.h"
#include "core/Inject.h"
#include "messages/LoadingUISignal.h"
#include "server/api/Question.h"

namespace korvadia {

// A wait for the servers or anything else. The loading indicator shows until the wait has ended, or its owner is
// deleted.
class Waiting : public Listener {
public:
    static constexpr double UNSEEN = -1;  // as a delay: the indicator isn't shown

    ~Waiting() override { hide(); }

    // Waits for the answers to all calls that `question` sends. `onEnd` is told whether all of them succeeded, and is
    // told again when the player has retried a lost call.
    void ask(const std::function<void()>& question, Callable<bool> onEnd = {},
             double delay = LoadingUISignal::STANDARD_DELAY);

    // Waits for anything else, until `end()`.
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
