#pragma once

#include "messages/ErrorSignals.h"
#include "models/map/TargetElementVO.h"
#include "models/town/TownSignals.h"
#include "server/sync/ReadingModel.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"
#include "widgets/holder/RetryNote.h"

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

    // Without it a page stays empty whose first answer has failed.
    void offerRetryOf(const ReadingModel& model) {
        const auto note = make<RetryNote>();
        this->_view->get_contentContainer().addChildAt(note, 0);
        this->displayLoadingUiSignal->add(this, [this, &model, shown = note.get()](bool isWaiting) {
            if (!isWaiting) setShown(*shown, model.get_hasFailed() && this->_view->get_data().isNone());
        });
    }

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
