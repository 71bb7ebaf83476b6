#include "messages/LoadingUISignal.h"
#include "messages/ViewStates.h"
#include "models/account/LoginCompletion.h"
#include "models/map/MapSignals.h"
#include "screens/map/UIMapView.h"
#include "ui/Kit.h"

namespace korvadia {

class MapViewMediator : public Mediator {
    void onRegister() override {
        _initialViewInitialized->dispatch();
        _loader->dispatch(false);
        _activation->dispatch();
    }

    Inject<InitialViewInitializedSignal> _initialViewInitialized;
    Inject<LoadingUISignal> _loader;
    Inject<MapActivationSignal> _activation;
};

void wireUIMapView(Wiring& wiring) { wiring.screen<UIMapView, MapViewMediator>(ViewStates::MAP); }

}  // namespace korvadia
