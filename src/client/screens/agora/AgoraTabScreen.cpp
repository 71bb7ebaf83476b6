/*
 * Sets up the tabs of the agora: three that are there in every world, and one for the blessing
 * that the mediator adds in casual worlds.
 */
#include "messages/ViewStates.h"
#include "server/FeatureModel.h"
#include "ui/Kit.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"

namespace korvadia {

class AgoraTabScreen : public TabScreen {
public:
    AgoraTabScreen() {
        // The first text of a tab is the name under which its screen is wired below
        // AGORA_TAB_SCREEN, so both places must agree.
        addTab(make<TabData>("AgoraCultureScreen", _gettext("Culture"), "tab_icon_culture"));
        addTab(make<TabData>("AgoraDefenseScreen", _gettext("Defense"), "tab_icon_support"));
        addTab(make<TabData>("AgoraOutsideScreen", _gettext("Outside"), "tab_icon_movements"));
        allowTownChange();
    }
};

class AgoraTabScreenMediator : public TabScreenMediator {
    // The feature model is injected into the mediator, so this tab can't be added in the screen's
    // constructor like the others.
    void preRegister() override {
        if (_features->isCasualWorld)
            get_tabScreen().addTab(make<TabData>("AgoraBlessedScreen", _gettext("Blessing"), "tab_icon_blessing"));
    }

    Inject<FeatureModel> _features;
};

void wireAgoraTabScreen(Wiring& wiring) {
    wiring.screen<AgoraTabScreen, AgoraTabScreenMediator>(ViewStates::AGORA_TAB_SCREEN);
}

}  // namespace korvadia
