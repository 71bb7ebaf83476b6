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

// The mediator of a page of the player's own alliance. When a lost answer has the page read again, the player may have
// left the alliance: then this window is about to close, and nothing is read. If the player has changed to another
// alliance on another device, the page shows that one.
template <class View>
class OwnAllianceMediator : public AllianceMediator<View> {
protected:
    void onRegister() override {
        _allianceChanged->add(this, [this] {
            if (_alliance->get_isInAlliance() && _alliance->get_allianceId() != _readId) this->readAnew();
        });
        AllianceMediator<View>::onRegister();
    }
    virtual void read() = 0;

    Inject<AllianceModel> _alliance;

private:
    void request() final {
        if (_readId && !_alliance->get_isInAlliance()) return;
        _readId = _alliance->get_allianceId();
        read();
    }

    int _readId = 0;  // the alliance that the page shows
    Inject<UpdateAllianceInformationSignal> _allianceChanged;
};

}  // namespace korvadia
