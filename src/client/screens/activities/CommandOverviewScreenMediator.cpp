/*
 * Loads the command overview while the curator is active, and otherwise has the view describe the
 * advisor. It loads at the start, after a successful cancellation and when a listed command ends.
 * If the last reply still held commands that were over, or the request failed, the next end starts
 * a pause before loading, so that a late server is not asked at every beat.
 */
#include <algorithm>

#include "messages/ViewStates.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumFeatureSignalMap.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/premium/PremiumModel.h"
#include "screens/activities/CommandListMediator.h"
#include "screens/activities/CommandOverviewScreen.h"
#include "server/FeatureModel.h"
#include "server/time/DoublingPause.h"

namespace korvadia {

class CommandOverviewScreenMediator : public CommandListMediator<CommandOverviewScreen> {
    using Self = CommandOverviewScreenMediator;

    void onRegister() override {
        CommandListMediator::onRegister();
        _premiumSignals->add(PremiumFeatureSignalMap::COMMAND_OVERVIEW_DATA_LOADED, this, &Self::onLoaded);
        _activities->add(ActivitiesSignalMap::ON_COMMAND_CANCEL_SUCCESS, this, &Self::load);
        _view->set_isRevoltWorld(_features->isRevoltWorld);
        hasCurator() ? waitFor([this] { load(); }) : _view->showDescription();
    }

    bool hasCurator() const { return _advisors->isAdvisorCurrentlyActive(DataAdvisor::TYPE_CURATOR); }

    void load() {
        // Checked on every call, because the curator may have run out since registering, and the
        // cancel signal and the pause lead here too.
        if (!hasCurator()) return;
        _isLoading = true;
        // Ends a pause that is still running, which would otherwise load once more on top of this
        // request.
        _pause.stop();
        _premium->getCommandOverview({this, &Self::onFailed});
    }

    void onLoaded(const IngameCommands& commands) {
        const int now = _heartbeat->get_currentServertimeInSec();
        _isLoading = false;
        // This is the test the list makes on its heartbeat. With finishAt 100 and now 101 the
        // server is late: the view raises ITEM_COMPLETE at a later beat, unless a filter hides the
        // command, and the pause starts instead of an immediate load.
        _isServerLate = std::ranges::any_of(commands, [now](auto& command) { return command->finishAt < now; });
        if (!_isServerLate) _pause.reset();
        _view->set_commands(commands);
    }

    void onFailed() {
        _isLoading = false;
        _isServerLate = true;
        // No new list has come to reset the view's flag. Without this call it would not raise the
        // event again, and nothing would start the pause.
        _view->tellAgain();
    }

    void onItemComplete() override {
        // An end reported during a load may be dropped: the reply brings a new list and a failure
        // calls tellAgain(), so the view can report it again.
        if (_isLoading || !hasCurator()) return;
        _isServerLate ? _pause.start() : load();
    }

    bool _isLoading = false, _isServerLate = false;
    DoublingPause _pause{this, &Self::load};

    Inject<FeatureModel> _features;
    Inject<PremiumFeatureSignalMap> _premiumSignals;
    Inject<PremiumFeaturesModel> _advisors;
    Inject<PremiumModel> _premium;
};

void wireCommandOverviewScreen(Wiring& wiring) {
    wiring.holderScreen<CommandOverviewScreen, CommandOverviewScreenMediator>(ViewStates::ACTIVITIES,
                                                                              IngameCommandData::OVERVIEW_SCREEN);
}

}  // namespace korvadia
