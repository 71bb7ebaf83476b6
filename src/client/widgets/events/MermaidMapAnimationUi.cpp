/*
 * Shows the mermaid while her model is visible and her event is active by server time, and opens
 * the event's page at a tap. Both signals lead to show(), which works out the state afresh and may
 * be called at any time.
 */
#include "widgets/events/MermaidMapAnimationUi.h"

#include "core/Mediator.h"
#include "foundation/Wiring.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/happenings/MermaidModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

class MermaidMapAnimationUiMediator : public Mediator {
    void onRegister() override {
        _view->on(TownFigure::TAPPED, this, [this] { _navigate->to(ViewStates::MERMAID_HAPPENING); });
        _mermaid->get_updateSignal().add(this, &MermaidMapAnimationUiMediator::show);
        // The event can begin or end by the mere passing of time, without an update of the model.
        _minute->add(this, &MermaidMapAnimationUiMediator::show);
        show();
    }
    void show() {
        _view->set_activationState(_mermaid->get_isVisible() &&
                                   _mermaid->isHappeningActive(_heartbeat->get_currentServertimeInSec()));
    }

    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<HeartbeatModel> _heartbeat;
    Inject<MermaidMapAnimationUi> _view;
    Inject<MermaidModel> _mermaid;
    Inject<NavigationSignal> _navigate;
};

void wireMermaidMapAnimation(Wiring& wiring) {
    wiring.mediator<MermaidMapAnimationUi, MermaidMapAnimationUiMediator>();
}

}  // namespace korvadia
