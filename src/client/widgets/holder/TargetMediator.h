#pragma once

#include "messages/ErrorSignals.h"
#include "models/map/TargetElementVO.h"
#include "models/town/TownSignals.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"

namespace korvadia {

// Of a screen about a target on the map. It reads when the screen opens and at every change of town, behind the loading
// indicator, and takes the indicator along if it is left before the answer.
template <class View>
class TargetMediator : public WaitingMediator<BaseMediator<View>> {
public:
    void onRegister() override {  // a subclass adds its listeners first
        WaitingMediator<BaseMediator<View>>::onRegister();
        _activeTownChanged->add(this, &TargetMediator::onActiveTownChanged);
        _readAgain->add(this, &TargetMediator::reload);
        reload();
    }

protected:
    virtual void request() = 0;
    virtual void onActiveTownChanged() { reload(); }

    Ref<TargetElementVO> get_target() const {
        auto target = this->_view->get_deeplinkData().template object<TargetElementVO>();
        return target ? target : make<TargetElementVO>();
    }
    virtual int get_targetId() const { return get_target()->id; }

    void reload() {
        this->wait();
        request();
    }
    void show(Value answer) {
        this->_view->set_data(std::move(answer));
        this->endWait();
    }

private:
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<ReadAgainSignal> _readAgain;
};

}  // namespace korvadia
