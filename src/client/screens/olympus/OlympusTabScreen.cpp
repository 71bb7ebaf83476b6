#include "messages/ViewStates.h"
#include "models/olympus/OlympusStatusModel.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/time/EndWatch.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/WaitingMediator.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"

namespace korvadia {

class OlympusTabScreen : public TabScreen {
public:
    static constexpr bool IS_KEPT_WITH_FRAME = true;

    OlympusTabScreen() {
        for (const auto& [id, icon] : {std::pair{"OlympusInfoScreen", "info"},
                                       {"OlympusSmallTempleScreen", "small_temples"},
                                       {"OlympusLargeTempleScreen", "large_temples"},
                                       {"OlympusMainTempleScreen", "olympus"}})
            addTab(make<TabData>(id, "", "temple_UI_mobile_tab_icons_" + std::string(icon) + "_2"));
    }

    // Asked once: no tab comes or goes while the window is open.
    void decideOnRanking(bool isWanted) {
        if (std::exchange(_isDecided, true) || !isWanted) return;
        addTab(make<TabData>("OlympusRankingScreen", "", "tab_icon_alliance_ranking"));
    }

    std::string getTitleBarTextureName() const override { return "overlay_title_bar_purple"; }

private:
    bool _isDecided = false;
};

// Asks for the news when a stage or Olympus's stay has ended.
class OlympusTabScreenMediator : public TabScreenMediator {
    void preRegister() override { _view->decideOnRanking(_status->arePortalsActive()); }
    void onRegister() override {
        TabScreenMediator::onRegister();
        _heartbeat->beatPerSecond->add(this, [this] { _turns.look(); });
    }

    bool isTurnDue() const {
        return _status->isRunning() && _heartbeat->get_currentServertimeInSec() >= _status->getNextTurn();
    }

    EndWatch _turns{[this] { return isTurnDue(); },
                    [this](Callable<> onEnd) { _notifications->fetchInBackground(std::move(onEnd)); }};

    Inject<OlympusTabScreen> _view;
    Inject<HeartbeatModel> _heartbeat;
    Inject<OlympusStatusModel> _status;
    Inject<RemoteNotificationModel> _notifications;
};

void wireOlympusTabScreen(Wiring& wiring) {
    wiring.screen<OlympusTabScreen, OlympusTabScreenMediator>(ViewStates::OLYMPUS_TAB_SCREEN);
}

}  // namespace korvadia
