#include <set>

#include "foundation/Wiring.h"
#include "messages/Announcements.h"
#include "messages/ViewStates.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/wonders/WondersModel.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"

namespace korvadia {

// Tells each player once that the world closes, or that the age of wonders has begun. The server remembers which player
// was told.
class LastPhase : public Listener {
public:
    bool announce() {
        if (_gameWorld->hasWorldShutdownStarted)
            return showOnce("world_ends", ViewStates::WORLD_SHUTDOWN_COUNTER_STARTED_SCREEN);
        return !_features->isWorldWonderNewEndgame && _wonders->isWorldWondersStartedOrGracePeriod() &&
               showOnce("age_of_wonder_seen_mobile", ViewStates::WORLD_WONDER_STARTED_SCREEN);
    }
    void reset() { _shown.clear(); }

private:
    bool showOnce(std::string_view hint, const NavigationPath& path) {
        if (!_settings->get_playerSettings().isNoticeDue(hint) || !_shown.insert(hint).second) return false;
        _navigate->to(path);
        _settings->noteSeen(hint);
        return true;
    }

    std::set<std::string_view> _shown;  // what was shown since the login, even if the server hasn't heard of it
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerSettingsModel> _settings;
    Inject<WondersModel> _wonders;
};

void wireLastPhase(Wiring& wiring) {
    wiring.model<LastPhase>();
    wiring.entry<Announcements>([](Announcements& all) { all.add<LastPhase>(Announcements::LAST_PHASE); });
}

}  // namespace korvadia
