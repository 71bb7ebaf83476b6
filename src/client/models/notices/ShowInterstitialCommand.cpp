/*
 * Runs whenever the map or the town overview is activated and takes the first branch whose
 * condition holds. A taken branch ends the choice even if it shows nothing: once the shutdown has
 * begun and its notice was seen, the age of wonders isn't considered any more. The two world
 * notices go through showOnce(), which checks and records a hint in the player settings and
 * navigates after a short delay.
 */
#include "core/Command.h"
#include "core/Timer.h"
#include "foundation/Wiring.h"
#include "messages/LogoutSignals.h"
#include "messages/ViewStates.h"
#include "models/happenings/HappeningModel.h"
#include "models/map/MapSignals.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/quests/QuestModel.h"
#include "models/town/TownSignals.h"
#include "models/wonders/WondersModel.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"

namespace korvadia {

// When town or map has come up, shows the first that is due: the running event's announcements, the end of the world,
// the age of wonders.
class ShowInterstitialCommand : public Command {
public:
    void execute() {
        if (_quests->get_isTutorialGuidanceActive()) return;
        const auto happening = _happenings->get_activeHappening();
        // An event that hasn't started or has no functions to show falls through to the world
        // notices. Otherwise all its functions run, in their order.
        if (happening && happening->hasBeenStarted() && !happening->get_showInterstitialFunctions().empty()) {
            for (const auto& show : happening->get_showInterstitialFunctions()) show();
        } else if (_gameWorld->hasWorldShutdownStarted) {
            showOnce("world_ends", ViewStates::WORLD_SHUTDOWN_COUNTER_STARTED_SCREEN);
        } else if (!_features->isWorldWonderNewEndgame && _wonders->isWorldWondersStartedOrGracePeriod()) {
            showOnce("age_of_wonder_seen_mobile", ViewStates::WORLD_WONDER_STARTED_SCREEN);
        }
    }

private:
    void showOnce(std::string_view hint, const NavigationPath& path) {
        if (!_settings->get_playerSettings().isNoticeDue(hint)) return;
        // Recorded before the delay starts, so the record doesn't depend on the timer having
        // fired.
        _settings->changePremiumConfirmationSetting(false, hint);
        // The timer is a member of this command, so the command stays until the callback or the
        // logout handler calls leave().
        stay();
        _preLogout->addOnce(this, [this] { leave(); });
        // The path is captured by copy, because the callback runs after showOnce() has returned
        // and its reference parameter is gone.
        _delay.callback = {this, [this, path] {
                               leave();
                               _navigate->to(path);
                           }};
        _delay.start(200);
    }

    Timer _delay;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
    Inject<HappeningModel> _happenings;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerSettingsModel> _settings;
    Inject<PreLogoutSignal> _preLogout;
    Inject<QuestModel> _quests;
    Inject<WondersModel> _wonders;
};

void wireInterstitials(Wiring& wiring) {
    wiring.command<MapActivationSignal, ShowInterstitialCommand>();
    wiring.command<TownOverviewActivationSignal, ShowInterstitialCommand>();
}

}  // namespace korvadia
