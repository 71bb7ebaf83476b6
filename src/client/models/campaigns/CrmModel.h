#pragma once

#include <limits>

#include "core/SignalMap.h"
#include "models/campaigns/CrmCampaign.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class ApiRequest;
class HeartbeatByMinuteSignal;
class HeartbeatModel;
class NavigationSignal;
class TrackJsonEventSignal;

class CrmCampaignsSignalMap : public ASignalMap {
public:
    // An offer is over, as the player has accepted or rejected it; or the server didn't take his answer.
    static constexpr EventId<Ref<CrmCampaign>> CRM_CAMPAIGN_EXECUTED{
        "com.dravenholt.korvadia.signal.CrmCampaignExectuted"};
    static constexpr EventId<Ref<CrmCampaign>> CRM_CAMPAIGN_FAILED{"CRM_CAMPAIGN_FAILED"};
    static constexpr EventId<> CRM_CAMPAIGNS_CHECKED{"com.dravenholt.korvadia.signal.CrmCampaignsChecked"};
    static constexpr EventId<> CRM_CAMPAIGNS_CHECK_FAILED{"CRM_CAMPAIGNS_CHECK_FAILED"};
};

// The campaigns that this world has for the player, and his answers to them.
class CrmModel : public BaseUpdatableModel<CrmCampaign> {
public:
    void postConstruct();
    void initialize(Json initialData) override;
    void reset() override;
    void checkCrmCampaigns();  // the news in the answer bring the changes

    // A campaign that runs now; null if there is none for this moment of play.
    Ref<CrmCampaign> runningCampaignWithHighestPriority(std::string_view displayPoint) const;

    void acceptCrmCampaignReward(const Ref<CrmCampaign>& campaign);
    void rejectCrmCampaignReward(const Ref<CrmCampaign>& campaign);
    void executeCampaign(const Ref<CrmCampaign>& campaign);  // ends the campaign's offer, and leads to its target
    void track(const CrmCampaign& campaign, const std::string& action);

    Ref<CrmCampaign> cachedRunningCampaign;  // the campaign whose picture is loading or on show
    Inject<CrmCampaignsSignalMap> crmCampaignsSignalMap;

private:
    void onNewMinute(double serverTimeMs);
    void onCheckFailed(AError& error);
    void answer(const Ref<CrmCampaign>& campaign, ApiRequest request);
    void onHandleRewardFailed(AError& error, const Ref<CrmCampaign>& campaign);

    static constexpr double MS_PER_HOUR = 3'600'000, NEVER = std::numeric_limits<double>::infinity();
    double _lastUpdateAt = NEVER;  // infinite if this world has no campaigns

    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<HeartbeatModel> _heartbeat;
    Inject<NavigationSignal> _navigate;
    Inject<TrackJsonEventSignal> _track;
};

}  // namespace korvadia
