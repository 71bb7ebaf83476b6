/*
 * Keeps the campaigns up to date, picks the one to show, and sends the player's answers to the
 * server. The minute signal drives a check about once an hour, whose outcome goes out through the
 * signal map. Picking a campaign also notes on it the display point that matched, which accepting
 * and tracking send along later. Accepting or rejecting goes through answer, and the result of
 * that call decides which signal follows.
 */
#include "models/campaigns/CrmModel.h"

#include "messages/NavigationObject.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/api/EventTrackingModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

void CrmModel::postConstruct() { _minute->add(this, &CrmModel::onNewMinute); }

void CrmModel::initialize(Json initialData) {
    // A world without this entry leaves _lastUpdateAt infinite, which keeps the hourly check
    // switched off.
    if (!initialData.has("crm_campaigns")) return;
    BaseUpdatableModel::initialize(initialData["crm_campaigns"]);
    _lastUpdateAt = _heartbeat->get_currentServertime();
}

void CrmModel::reset() {
    BaseUpdatableModel::reset();
    cachedRunningCampaign = nullptr;
    _lastUpdateAt = NEVER;
}

void CrmModel::onNewMinute(double serverTimeMs) {
    // After a check at 12:00:30 the signal at 13:00:00 is still too early, and the one at 13:01:00
    // passes. With NEVER the sum is infinite, so this returns at every signal.
    if (serverTimeMs < _lastUpdateAt + MS_PER_HOUR) return;
    // The time is noted before the call is made, so a failed check is tried again only after
    // another hour.
    _lastUpdateAt = serverTimeMs;
    checkCrmCampaigns();
}

void CrmModel::checkCrmCampaigns() {
    const auto onChecked = [this] { crmCampaignsSignalMap->dispatch(CrmCampaignsSignalMap::CRM_CAMPAIGNS_CHECKED); };
    apiService->doApiCall(ApiRequest("ApiCrmCampaigns", "read")
                              .withVersion(3)
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, onChecked)
                              .onFailure(this, &CrmModel::onCheckFailed));
}

void CrmModel::onCheckFailed(AError& error) {
    crmCampaignsSignalMap->dispatch(CrmCampaignsSignalMap::CRM_CAMPAIGNS_CHECK_FAILED);
    onApiRequestFail(error);
}

Ref<CrmCampaign> CrmModel::runningCampaignWithHighestPriority(std::string_view displayPoint) const {
    const int now = _heartbeat->get_currentServertimeInSec();
    CrmCampaign* best = nullptr;
    // The comparison is strict, so among equal priorities the first record wins: priorities 3, 5,
    // 5 give the second.
    for (CrmCampaign& campaign : records())
        if (campaign.isRunning(now) && campaign.hasDisplayPoint(displayPoint) &&
            (!best || campaign.priority > best->priority))
            best = &campaign;
    // This writes to the shared record even though the method is const. A later match at another
    // display point replaces the value.
    if (best) best->matchedDisplayPoint = displayPoint;
    return best;
}

// Answers

void CrmModel::acceptCrmCampaignReward(const Ref<CrmCampaign>& campaign) {
    auto request = ApiRequest("ApiCrm", "accept")
                       .withVersion(2)
                       .with("device_size", campaign->deviceType)
                       .with("display_points", campaign->matchedDisplayPoint);
    // Here success sends no CRM_CAMPAIGN_EXECUTED and leads nowhere, but a failure is still
    // reported through answer.
    if (campaign->isAcceptedOnView) return answer(campaign, request);  // no order: the player has only seen the offer
    // The lambda holds its own reference, so the campaign lasts until the server has answered.
    answer(campaign, request.onlyOnce().onSuccess(this, [this, campaign] { executeCampaign(campaign); }));
}

void CrmModel::rejectCrmCampaignReward(const Ref<CrmCampaign>& campaign) {
    const auto onRejected = [this, campaign] {
        crmCampaignsSignalMap->dispatch(CrmCampaignsSignalMap::CRM_CAMPAIGN_EXECUTED, campaign);
    };
    answer(campaign, ApiRequest("ApiCrm", "reject").onlyOnce().onSuccess(this, onRejected));
}

// Adds what both answers share: the campaign's ids and the failure handler, which gets the
// campaign so that its signal can name it.
void CrmModel::answer(const Ref<CrmCampaign>& campaign, ApiRequest request) {
    apiService->doApiCall(request.with("event_id", "crm_campaign")
                              .with("target_id", campaign->campaignId)
                              .with("model_id", campaign->id)
                              .onFailure(this, &CrmModel::onHandleRewardFailed, campaign));
}

void CrmModel::onHandleRewardFailed(AError& error, const Ref<CrmCampaign>& campaign) {
    onApiRequestFail(error);
    crmCampaignsSignalMap->dispatch(CrmCampaignsSignalMap::CRM_CAMPAIGN_FAILED, campaign);
}

// The signal comes first, as it closes the campaign's pop-up. After the navigation it would close the target.
void CrmModel::executeCampaign(const Ref<CrmCampaign>& campaign) {
    crmCampaignsSignalMap->dispatch(CrmCampaignsSignalMap::CRM_CAMPAIGN_EXECUTED, campaign);
    if (const auto target = campaign->get_target()) _navigate->dispatch(target);
}

void CrmModel::track(const CrmCampaign& campaign, const std::string& action) {
    JsonTrackingEvent event("crm-response");
    event.data.set("content_id", campaign.contentId)
        .set("target_id", campaign.campaignId)
        .set("content_type", campaign.contentType)
        .set("content_display_point", campaign.matchedDisplayPoint)
        .set("device_size", campaign.deviceType)
        .set("action", action)
        .set("additional_data", campaign.additionalData);
    _track->dispatch(event);
}

}  // namespace korvadia
