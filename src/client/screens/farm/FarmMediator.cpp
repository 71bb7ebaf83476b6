/*
 * Links the farm's page with its model: it requests the data, passes the answers on to the view
 * and has the player confirm before the militia is enlisted. When the countdown is over, it asks
 * again after a pause, until the data no longer shows an active militia.
 */
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/farm/BuildingFarmModel.h"
#include "models/farm/FarmData.h"
#include "screens/farm/BuildingFarmScreen.h"
#include "server/time/DoublingPause.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

class FarmMediator : public BuildingMediator<BuildingFarmScreen> {
    void onRegister() override {
        _view->on(BuildingFarmScreen::REQUEST_MILITIA, this, &FarmMediator::onRequestMilitia);
        _view->on(BuildingFarmScreen::TRIGGER_UPDATE, this, &FarmMediator::onMilitiaOver);
        _answers->add(this, &FarmMediator::onFarmData);
        _buildings->get_updateSignal().add(this, [this] { _view->set_currentFarmLevel(levelOf("farm")); });
        _heartbeat->add(this, [this](double now) { _view->onHeartbeat(now); });
        // Comes last, when the listeners above are in place, so that no answer to a request can be
        // missed.
        BuildingMediator::onRegister();
    }
    void request() override { _farm->getFarmData(); }

    void onFarmData(Ref<FarmData> farm) {
        // The level shown is that of the town's buildings, which replaces the one in the answer.
        farm->currentFarmLevel = levelOf("farm");
        // Must come before show(), because the time left is worked out from this clock.
        _view->set_serverTime(_clock->get_currentServertime());
        show(farm);
    }

    void onMilitiaOver() {
        // The view raises this at each heartbeat, so no pause is started while an answer is still
        // awaited.
        if (!_farm->get_isAsking()) _pause.start();
    }

    void onRequestMilitia() {
        if (_towns->tellsOfConquest()) return;
        // Only handed to the dialog here; the militia is requested when the dialog calls it.
        const Callable<> enlist(this, [this] { _farm->requestMilitia(); });
        const std::string question = _gettext("Should the militia be enlisted now?");
        _showDialog->dispatch(make<DialogData>(BuildingFarmScreen::get_militiaTitle(), question, enlist));
    }

    // after the countdown the server may still list the militia for a while
    DoublingPause _pause{this, [this] { request(); }};
    Inject<BuildingFarmModel> _farm;
    Inject<FarmDataSignal> _answers;
    Inject<HeartbeatModel> _clock;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<ShowDialogSignal> _showDialog;
};

void wireFarmScreen(Wiring& wiring) {
    SingleScreenHolder::enter<BuildingFarmScreen, FarmMediator>(wiring, ViewStates::BUILDING_FARM,
                                                                "BuildingFarmScreen");
}

}  // namespace korvadia
