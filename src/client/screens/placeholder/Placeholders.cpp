#include "core/Timer.h"
#include "messages/LoadingUISignal.h"
#include "ui/Kit.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/NotBuildYet.h"

namespace korvadia {

// Whoever led here may have asked the player to wait for a screen that would have ended it.
class NotBuildYetMediator : public Mediator {
    void onRegister() override {
        _timer.start(1000);
        get_view().on(BaseOverlayFrameScreen::NAVIGATE, this, [this] { _timer.start(1000); });
    }
    void onRemove() override { _timer.stop(); }
    void hideLoadingIndicator() { _loader->dispatch(false); }

    Timer _timer{this, &NotBuildYetMediator::hideLoadingIndicator};
    Inject<LoadingUISignal> _loader;
};

void wirePlaceholders(Wiring& wiring) {
    wiring.mediator<NotBuildYet, NotBuildYetMediator>();
    wiring.mediator<NotBuildYetContent, NotBuildYetMediator>();
}

}  // namespace korvadia
