#include "widgets/events/MermaidMapAnimationUi.h"

#include "core/Mediator.h"
#include "foundation/Wiring.h"
#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/happenings/MermaidModel.h"
#include "models/quests/QuestModel.h"
#include "models/town/TownSignals.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

class MermaidMapAnimationUiMediator : public Mediator {
    void onRegister() override {
        _view->on(TownFigure::TAPPED, this, [this] { _navigate->to(ViewStates::MERMAID_HAPPENING); });
        _mermaid->get_updateSignal().add(this, [this] { show(_mermaid->get_isVisible()); });
        _townSeen->add(this, &MermaidMapAnimationUiMediator::awaitWelcome);
        show(_mermaid->get_isVisible() && _mermaid->isHappeningActive(_heartbeat->get_currentServertimeInSec()));
    }

    void show(bool isVisible) {
        _view->set_activationState(isVisible);
        awaitWelcome();
    }

    // Whatever else greets the player when he comes into the town goes first.
    void awaitWelcome() { _welcome.start(300); }
    void welcome() {
        if (_view->get_isSeen() && _mermaid->get_isVisible() && !_quests->get_isTutorialGuidanceActive() &&
            _mermaid->get_endsAtMs() > PersistentStorageEventHelper::readEventTimestamp("MERMAID_WELCOME"))
            _navigate->to(ViewStates::MERMAID_WELCOME);
    }

    Timer _welcome{this, &MermaidMapAnimationUiMediator::welcome};
    Inject<HeartbeatModel> _heartbeat;
    Inject<MermaidMapAnimationUi> _view;
    Inject<MermaidModel> _mermaid;
    Inject<NavigationSignal> _navigate;
    Inject<QuestModel> _quests;
    Inject<TownOverviewActivationSignal> _townSeen;
};

void wireMermaidMapAnimation(Wiring& wiring) {
    wiring.mediator<MermaidMapAnimationUi, MermaidMapAnimationUiMediator>();
}

}  // namespace korvadia
