#pragma once

#include "core/Mediator.h"
#include "messages/SideBarSignals.h"
#include "ui/guidance/GuidanceSignals.h"

namespace korvadia {

// Lets a ButtonWithCountdown glow together with the others of the side bar. The glow rests while a screen covers them,
// as each of its steps would have the whole picture drawn anew.
template <class View>
class SideBarIconMediator : public Mediator {
public:
    void onRegister() override {
        _sideBar->add(SideBarIconSignalMap::PLAY_GLOW_ANIMATION, this, &SideBarIconMediator::glow);
        _viewChanged->add(this, [this](std::string_view affiliation) {
            _isCovered = affiliation == VIEW_AFFILIATION_SCREEN;
            glow();
        });
    }

protected:
    void glow() { _view->get_visible() && !_isCovered ? _view->restartGlow() : _view->stopGlow(); }

    Inject<SideBarIconSignalMap> _sideBar;
    Inject<View> _view;

private:
    bool _isCovered = false;
    Inject<ViewstateChangedSignal> _viewChanged;
};

}  // namespace korvadia
