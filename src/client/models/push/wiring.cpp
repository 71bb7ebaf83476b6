/*
 * Registers the push notification services, their places among the announcements, and the command
 * that reacts when a tapped notification brings the app forward. The command goes one of two ways:
 * a support notification becomes an open-support signal at once, while a CRM notification starts a
 * campaign check and keeps the command going until the check or a logout ends it.
 */
#include "foundation/Wiring.h"

#include "core/Command.h"
#include "messages/Announcements.h"
#include "messages/LogoutSignals.h"
#include "messages/OpenSupportSignal.h"
#include "models/campaigns/CrmModel.h"
#include "models/push/ClientSideTrackingService.h"
#include "models/push/PushNotificationData.h"
#include "models/push/PushNotificationsService.h"
#include "server/api/Waiting.h"

namespace korvadia {

namespace {

// Opens what the tapped notification is about. A campaign's offer opens by itself when the campaigns have been read.
class AppBroughtToForegroundFromPushCommand : public Command {
public:
    void execute(const Ref<PushNotificationData>& data) {
        // A support notification wins if both flags are set, and data with neither flag has no
        // effect.
        if (data->get_isSupportToolNotification()) return openTicket(data->supportTicketId);
        if (!data->get_isCrmNotification()) return;
        stay();
        // The listeners are added before the check is asked for, so that a quick result can't be
        // missed.
        _preLogout->add(this, &AppBroughtToForegroundFromPushCommand::end);
        auto& checks = *_campaigns->crmCampaignsSignalMap;
        checks.add(CrmCampaignsSignalMap::CRM_CAMPAIGNS_CHECKED, this, &AppBroughtToForegroundFromPushCommand::end);
        checks.add(CrmCampaignsSignalMap::CRM_CAMPAIGNS_CHECK_FAILED, this,
                   &AppBroughtToForegroundFromPushCommand::end);
        _waiting.ask([this] { _campaigns->checkCrmCampaigns(); });
    }

private:
    void openTicket(int ticketId) {
        const auto ticket = make<SupportTicketData>();
        ticket->ticketId = ticketId;
        ticket->set_ticketType(SupportTicketData::EXISTING_TYPE);
        _openSupport->dispatch(ticket);
    }
    // Whichever of logout, finished check or failed check comes first gets here; leave() matches
    // the stay() in execute().
    void end() {
        leave();
        stopListening();
    }

    Waiting _waiting;
    Inject<CrmModel> _campaigns;
    Inject<OpenSupportSignal> _openSupport;
    Inject<PreLogoutSignal> _preLogout;
};

}  // namespace

void wirePush(Wiring& wiring) {
    wiring.service<ClientSideTrackingService>();
    wiring.service<PushNotificationsService>();
    wiring.entry<Announcements>([](Announcements& all) {
        // The service takes part twice: under QUESTS through announceTapped, and under
        // FROM_OUTSIDE with no method named.
        all.add<PushNotificationsService, &PushNotificationsService::announceTapped>(Announcements::QUESTS);
        all.add<PushNotificationsService>(Announcements::FROM_OUTSIDE);
    });
    wiring.command<AppBroughtToForegroundFromPushNotificationSignal, AppBroughtToForegroundFromPushCommand>();
}

}  // namespace korvadia
