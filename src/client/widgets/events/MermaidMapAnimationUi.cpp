#include "widgets/events/MermaidMapAnimationUi.h"

#include "core/Mediator.h"
#include "foundation/Wiring.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/happenings/MermaidModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

class MermaidMapAnimationUiMediator : public Mediator {
    void onRegister() override {
        _view->on(TownFigure::TAPPED, this, [this] { _navigate->to(ViewStates::MERMAID_HAPPENING); });
        _mermaid->get_updateSignal().add(this, [this] { _view->set_activationState(_mermaid->get_isVisible()); });
        _view->set_activationState(_mermaid->get_isVisible() &&
                                   _mermaid->isHappeningActive(_heartbeat->get_currentServertimeInSec()));
    }

    Inject<HeartbeatModel> _heartbeat;
    Inject<MermaidMapAnimationUi> _view;
    Inject<MermaidModel> _mermaid;
    Inject<NavigationSignal> _navigate;
};

void wireMermaidMapAnimation(Wiring& wiring) {
    wiring.mediator<MermaidMapAnimationUi, MermaidMapAnimationUiMediator>();
}

}  // namespace korvadia
