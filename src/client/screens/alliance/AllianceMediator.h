#pragma once

#include "models/alliance/AllianceModel.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

// The mediator of a page about alliances. A change of the active town changes nothing there.
template <class View>
class AllianceMediator : public TargetMediator<View> {
protected:
    void onActiveTownChanged() override {}
};

// The mediator of a page of the player's own alliance. When the page is read again after a failed order, the player may
// have left the alliance: then this window is about to close, and nothing is read.
template <class View>
class OwnAllianceMediator : public AllianceMediator<View> {
protected:
    virtual void read() = 0;

    Inject<AllianceModel> _alliance;

private:
    void request() final {
        if (!std::exchange(_hasRead, true) || _alliance->get_isInAlliance()) read();
    }

    bool _hasRead = false;
};

}  // namespace korvadia
