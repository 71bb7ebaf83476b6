/*
 * Puts messages, reports and published reports side by side as tabs of one screen and shows the
 * number of new items on the first two. The mediator reads both counts once from the status model
 * when it registers. After that each badge follows its own signal, which carries the new amount.
 */
#include "messages/ViewStates.h"
#include "models/reports/ReportStatusModel.h"
#include "ui/Kit.h"
#include "ui/navigation/TabScreen.h"
#include "ui/navigation/TabScreenMediator.h"

namespace korvadia {

class CommunicationTabScreen : public TabScreen {
public:
    CommunicationTabScreen() {
        addTab(make<TabData>(ViewStates::MESSAGES.back(), _gettext("Messages"), "tab_icon_messages"));
        addTab(make<TabData>(ViewStates::REPORTS.back(), _gettext("Reports"), "tab_icon_reports"));
        addTab(
            make<TabData>(ViewStates::PUBLISHED_REPORTS.back(), _gettext("Published"), "tab_icon_reports_published"));
        allowTownChange();
    }
};

class CommunicationTabScreenMediator : public TabScreenMediator {
    void onRegister() override {
        TabScreenMediator::onRegister();
        const ReportStatusData& unread = _status->get_reportStatusData();
        showBadge(ViewStates::MESSAGES, unread.numberOfNewMessages, BadgesSignalMap::ON_MESSAGES_BADGE_UPDATE);
        showBadge(ViewStates::REPORTS, unread.numberOfNewReports, BadgesSignalMap::ON_REPORTS_BADGE_UPDATE);
    }
    void showBadge(const NavigationPath& path, int count, EventId<int> update) {
        TabData& tab = get_tabScreen().getTabDataFor(path.back());
        tab.set_badgeAmount(count);
        // The amount replaces the badge's number and isn't added to it: a badge of 3 that receives
        // 1 shows 1. The handler holds a reference to the tab's data, so that data has to outlive
        // the registration.
        _badges->add(update, this, [&tab](int amount) { tab.set_badgeAmount(amount); });
    }

    Inject<BadgesSignalMap> _badges;
    Inject<ReportStatusModel> _status;
};

void wireCommunicationTabScreen(Wiring& wiring) {
    wiring.screen<CommunicationTabScreen, CommunicationTabScreenMediator>(ViewStates::COMMUNICATION_TAB_SCREEN);
}

}  // namespace korvadia
