/*
 * Sets up a tabbed screen for notifications, attacks, movements, trade and spells, and leaves its
 * handling to the general TabScreenMediator.
 */
#include "messages/ViewStates.h"
#include "ui/Kit.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"

namespace korvadia {

class ActivitiesTabScreen : public TabScreen {
public:
    ActivitiesTabScreen() {
        addTab(make<TabData>("TabNotifications", _gettext("Notifications"), "tab_icon_notifications"));
        addTab(make<TabData>("TabAttacks", _gettext("Attacks"), "tab_icon_attack"));
        addTab(make<TabData>("TabMovements", _gettext("Movements"), "tab_icon_movements"));
        // The id is taken from the end of the ACTIVITIES_TAB_TRADE path, so the tab and that path
        // keep the same name.
        addTab(make<TabData>(ViewStates::ACTIVITIES_TAB_TRADE.back(), _gettext("noun|Trade"), "tab_icon_trade"));
        addTab(make<TabData>("TabSpells", _gettext("Spells"), "tab_icon_spells"));
    }
};

void wireActivitiesTabScreen(Wiring& wiring) {
    wiring.screen<ActivitiesTabScreen, TabScreenMediator>(ViewStates::ACTIVITIES_TAB_SCREEN);
}

}  // namespace korvadia
