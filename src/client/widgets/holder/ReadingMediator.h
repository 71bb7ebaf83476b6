#pragma once

#include "models/town/TownSignals.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"

namespace korvadia {

// The mediator of a page that asks the server when it opens, and at every change of town.
template <class Base>
class ReadingMediator : public WaitingMediator<Base> {
public:
    void onRegister() override {  // a subclass adds its listeners first
        WaitingMediator<Base>::onRegister();
        _activeTownChanged->add(this, [this] { onActiveTownChanged(); });
        this->waitFor([this] { request(); });
    }

protected:
    virtual void request() = 0;
    virtual void onActiveTownChanged() { this->readAnew(); }
    void show(Value answer) {  // only for a `Base` with a `_view`
        this->_view->set_data(std::move(answer));
        this->keepAnswer();
    }

private:
    Inject<ActiveTownChangedSignal> _activeTownChanged;
};

}  // namespace korvadia
