#pragma once

#include "models/alliance/AllianceModel.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

// Of a page about alliances. Another town changes nothing there.
template <class View>
class AllianceMediator : public TargetMediator<View> {
protected:
    void onActiveTownChanged() override {}
};

// Of a page of the player's alliance. After a lost answer he may be no member any more: then his window is about to
// close, and there is nothing to read again.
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
