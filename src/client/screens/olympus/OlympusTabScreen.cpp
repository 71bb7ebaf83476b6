#include "messages/ViewStates.h"
#include "models/olympus/OlympusStatusModel.h"
#include "server/sync/OverdueNews.h"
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

    // Only the first call counts, so that no tab appears or vanishes while the window is open.
    void decideOnRanking(bool isWanted) {
        if (std::exchange(_isDecided, true) || !isWanted) return;
        addTab(make<TabData>("OlympusRankingScreen", "", "tab_icon_alliance_ranking"));
    }

    std::string getTitleBarTextureName() const override { return "overlay_title_bar_purple"; }

private:
    bool _isDecided = false;
};

// Asks for news when a stage of the contest has ended, or when Olympus should have moved.
class OlympusTabScreenMediator : public TabScreenMediator {
    void preRegister() override { _view->decideOnRanking(_status->arePortalsActive()); }
    void onRegister() override {
        TabScreenMediator::onRegister();
        _turns.start([this](double now) { return _status->isRunning() && now / 1000 >= _status->getNextTurn(); });
    }

    OverdueNews _turns;
    Inject<OlympusTabScreen> _view;
    Inject<OlympusStatusModel> _status;
};

void wireOlympusTabScreen(Wiring& wiring) {
    wiring.screen<OlympusTabScreen, OlympusTabScreenMediator>(ViewStates::OLYMPUS_TAB_SCREEN);
}

}  // namespace korvadia
