/*
 * Shows the server's maintenance message at the top of the screen while an update is upcoming. The
 * mediator treats its signals as mere prompts: whichever arrives, refresh reads the state anew
 * from the models and passes visibility, position and text to the view. Until the first signal the
 * view stays hidden, as its constructor left it.
 */
#include "models/account/WorldLoginSequencer.h"
#include "models/activities/AttackNotificationSignals.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/conquest/ConquestSignals.h"
#include "models/map/TakeoversModel.h"
#include "screens/hud/AttackUI.h"
#include "server/MaintenanceModel.h"
#include "stage/Stage.h"
#include "ui/Kit.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

// The server's announcement of maintenance, between the header's two buttons.
class UpdateNotificationUi : public LayoutGroup {
public:
    UpdateNotificationUi() : LayoutGroup(column({.padding = scaled(18)})) {
        set_background(make<AssetLoadedScale9Image>("notification_server_bg"));
        set_touchable(false);
        set_visible(false);
        // Measured once, at construction: a stage 1001 pixels wide gives 350.35, cut to 350.
        _label->set_width(std::trunc(0.35 * Stage::current().get_stageWidth()));
        _label->allow(Flaw::rawText);
        anchor().centerX();
    }
    void set_messageText(std::string text) { _label->set_text(std::move(text)); }
    // Moves down if the alarm's icon needs the room.
    void set_hasIncomingAttacks(bool hasAlarm) {
        // With an alarm the top edge lies 6 below the icon's bottom, otherwise at 146; both pass
        // through the same offset adjustment and scaling.
        anchor().top(scaled(OverlayFrameOffsets::getAdjustedTopOffset(hasAlarm ? AlarmIcon::BOTTOM + 6 : 146)));
    }

private:
    Label* _label = add<Label>("", "MULTILINE ALIGN_CENTER YELLOW_TEXT NO_GLOW");
};

class MaintenanceNotificationMediator : public Mediator {
    using Self = MaintenanceNotificationMediator;

    void onRegister() override {
        _maintenance->get_updateSignal().add(this, &Self::refresh);
        _loginComplete->add(this, &Self::refresh);
        // Attacks and conquests matter here only for the position, since the alarm's icon may need
        // the room.
        for (const auto told : {AttackNotificationSignals::SHOW, AttackNotificationSignals::HIDE})
            _attacks->add(told, this, &Self::refresh);
        for (const auto told : {ConquestNotificationSignals::SHOW, ConquestNotificationSignals::HIDE})
            _conquests->add(told, this, &Self::refresh);
    }

    void refresh() {
        const auto notification = _maintenance->get_updateNotification();
        _view->set_visible(notification && notification->get_isUpdateUpcoming());
        // Past this line the notification is known to exist, so its message can be read. While
        // hidden, the view keeps its old text and position, which are renewed before it is next
        // drawn with a message.
        if (!_view->get_visible()) return;
        // Either cause is enough to move the message down.
        _view->set_hasIncomingAttacks(_commands->get_incomingAttacks() > 0 || _takeovers->hasOngoingConquest());
        _view->set_messageText(notification->message);
    }

    Inject<AttackNotificationSignals> _attacks;
    Inject<CommandsMenuBubbleModel> _commands;
    Inject<ConquestNotificationSignals> _conquests;
    Inject<LoginCompleteSignal> _loginComplete;
    Inject<MaintenanceModel> _maintenance;
    Inject<TakeoversModel> _takeovers;
    Inject<UpdateNotificationUi> _view;
};

void wireUpdateNotification(Wiring& wiring) {
    wiring.hud<UpdateNotificationUi, MaintenanceNotificationMediator>(HudPlace::UPDATE_NOTIFICATION);
}

}  // namespace korvadia
