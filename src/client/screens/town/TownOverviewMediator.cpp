#include "messages/LoadingUISignal.h"
#include "messages/ViewStates.h"
#include "models/account/LoginCompletion.h"
#include "models/town/TownSignals.h"
#include "screens/town/TownOverview.h"
#include "ui/Kit.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

class TownOverviewMediator : public Mediator {
    void onRegister() override {
        _activateUis->add(this, [this] { _activation->dispatch(); });
        _activation->dispatch();
        _initialViewInitialized->dispatch();
        _loader->dispatch(false);
    }

    Inject<ActivateUisSignal> _activateUis;
    Inject<InitialViewInitializedSignal> _initialViewInitialized;
    Inject<LoadingUISignal> _loader;
    Inject<TownOverviewActivationSignal> _activation;
};

void wireTownOverview(Wiring& wiring) { wiring.screen<TownOverview, TownOverviewMediator>(ViewStates::CITY); }

}  // namespace korvadia
