/*
 * Shows the two buttons for communication and troop movements, and keeps the number of unread
 * items on the first. Any of three badge signals makes the mediator read the counts afresh from
 * the status model, so their order doesn't matter. A tap is told apart by the type of button that
 * raised it.
 */
#include "messages/ViewStates.h"
#include "models/reports/ReportStatusModel.h"
#include "ui/Kit.h"
#include "widgets/activity/ActivityButtonUi.h"
#include "widgets/activity/DecoratedFrame.h"

namespace korvadia {

// The buttons to the player's mail and to the troop movements.
class CommunicationButtonFrame : public DecoratedFrame {
public:
    // The initializer of _messages runs before this body, so the message button is added first and
    // the activities button second.
    CommunicationButtonFrame() : DecoratedFrame(RIGHT) { addButton(ActivityButtonUi::ACTIVITIES); }
    void set_unreadMessagesAmount(int amount) { _messages->set_amount(amount); }

private:
    ActivityButtonUi* _messages = addButton(ActivityButtonUi::MESSAGE_HUB);
};

class CommunicationButtonFrameMediator : public Mediator {
    using Self = CommunicationButtonFrameMediator;

    void onRegister() override {
        _badges->add(BadgesSignalMap::ON_MESSAGES_BADGE_UPDATE, this, &Self::showUnread);
        _badges->add(BadgesSignalMap::ON_REPORTS_BADGE_UPDATE, this, &Self::showUnread);
        _badges->add(BadgesSignalMap::ON_REPORT_STATUS_MODEL_INITIALIZED, this, &Self::showUnread);
        _view->on(ActivityButtonUi::ACTIVITY_TRIGGERED, this, &Self::onTriggered);
    }

    void showUnread() {
        const auto& status = _status->get_reportStatusData();
        // New messages and reports share one badge: 3 and 2 give 5. The sum is made in double, so
        // it can't overflow an int before boundedInt limits it.
        _view->set_unreadMessagesAmount(boundedInt(double(status.numberOfNewMessages) + status.numberOfNewReports));
    }

    void onTriggered(const std::string& activityType) {
        if (activityType == ActivityButtonUi::ACTIVITIES) return _navigate->to(ViewStates::ACTIVITIES);
        const auto& status = _status->get_reportStatusData();
        // Reports open only if they alone are new. With both or neither new, the messages open.
        _navigate->to(status.hasNewReports && !status.hasNewMessages ? ViewStates::REPORTS : ViewStates::MESSAGES);
    }

    Inject<BadgesSignalMap> _badges;
    Inject<CommunicationButtonFrame> _view;
    Inject<NavigationSignal> _navigate;
    Inject<ReportStatusModel> _status;
};

void wireCommunicationButtonFrame(Wiring& wiring) {
    wiring.hud<CommunicationButtonFrame, CommunicationButtonFrameMediator>(HudPlace::COMMUNICATION_FRAME);
}

}  // namespace korvadia
