#pragma once

#include "models/map/TargetElementVO.h"
#include "server/sync/ReadingModel.h"
#include "ui/WidgetTools.h"
#include "widgets/holder/ReadingMediator.h"
#include "widgets/holder/RetryNote.h"

namespace korvadia {

// Of a screen about a target on the map.
template <class View>
class TargetMediator : public ReadingMediator<BaseMediator<View>> {
protected:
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
            if (!isWaiting) setShown(*shown, model.get_hasFailed() && this->_view->get_data().isNone() && hasContent());
        });
    }
    virtual bool hasContent() const { return true; }  // false: there would be none after a good answer either
};

}  // namespace korvadia
