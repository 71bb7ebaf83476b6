#pragma once

#include "messages/ErrorSignals.h"
#include "models/town/TownSignals.h"
#include "server/sync/ReadingModel.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"
#include "ui/WidgetTools.h"
#include "widgets/holder/RetryNote.h"

namespace korvadia {

// Reads when its screen opens, at every change of town and after a lost answer, behind the loading indicator. It takes
// that along if the screen is left before the answer.
template <class Base>
class ReadingMediator : public WaitingMediator<Base> {
public:
    void onRegister() override {  // a subclass adds its listeners first
        WaitingMediator<Base>::onRegister();
        _activeTownChanged->add(this, &ReadingMediator::onActiveTownChanged);
        _readAgain->add(this, &ReadingMediator::reload);
        readFirst();
    }

protected:
    virtual void request() = 0;
    virtual void readFirst() { reload(); }
    virtual void onActiveTownChanged() { reload(); }

    void reload() {
        this->wait();
        request();
    }
    void show(Value answer) {  // of the view of a BaseMediator
        this->_view->set_data(std::move(answer));
        this->endWait();
    }

    // Without it such a view stays empty when its first answer has failed.
    void offerRetryOf(const ReadingModel& model) {
        const auto note = make<RetryNote>();
        this->_view->get_contentContainer().addChildAt(note, 0);
        this->displayLoadingUiSignal->add(this, [this, &model, shown = note.get()](bool isWaiting) {
            if (!isWaiting) setShown(*shown, model.get_hasFailed() && this->_view->get_data().isNone() && hasContent());
        });
    }
    virtual bool hasContent() const { return true; }  // false: there would be none after a good answer either

private:
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<ReadAgainSignal> _readAgain;
};

}  // namespace korvadia
