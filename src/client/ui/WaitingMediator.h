#pragma once

#include <utility>

#include "core/Inject.h"
#include "messages/LoadingUISignal.h"

namespace korvadia {

// The screens that ask behind the loading indicator and end it themselves. What answers in the background leaves it to
// them.
class WaitingScreens {
public:
    static void endOtherWaits(LoadingUISignal& loader) {
        if (_count == 0) loader.dispatch(false);
    }

protected:
    WaitingScreens() = default;
    ~WaitingScreens() { set_isWaiting(false); }
    bool isWaiting() const { return _isWaiting; }
    void set_isWaiting(bool isWaiting) { _count += int(isWaiting) - int(std::exchange(_isWaiting, isWaiting)); }

private:
    static inline int _count = 0;
    bool _isWaiting = false;
};

// A mediator whose view asks behind the loading indicator. It takes that along if the view is left before the answer.
template <class Base>
class WaitingMediator : public Base, WaitingScreens {
public:
    void onRegister() override {
        _loader->add(this, [this] { set_isWaiting(false); });  // whoever asked last has it
        Base::onRegister();
    }
    void onRemove() override {
        if (isWaiting()) endWait();
        Base::onRemove();
    }

protected:
    void wait(double delay = LoadingUISignal::STANDARD_DELAY) {
        _loader->dispatch(true, delay);
        set_isWaiting(true);
    }
    void endWait() { _loader->dispatch(false); }

private:
    Inject<LoadingUISignal> _loader;
};

}  // namespace korvadia
