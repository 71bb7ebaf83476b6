#pragma once

#include "core/Inject.h"
#include "messages/LoadingUISignal.h"

namespace korvadia {

// A mediator whose view asks behind the loading indicator. It takes that along if the view is left before the answer.
template <class Base>
class WaitingMediator : public Base {
public:
    void onRegister() override {
        _loader->add(this, [this] { _isWaiting = false; });  // whoever asked last has it
        Base::onRegister();
    }
    void onRemove() override {
        if (_isWaiting) endWait();
        Base::onRemove();
    }

protected:
    void wait() {
        _loader->dispatch(true);
        _isWaiting = true;
    }
    void endWait() { _loader->dispatch(false); }

private:
    bool _isWaiting = false;
    Inject<LoadingUISignal> _loader;
};

}  // namespace korvadia
