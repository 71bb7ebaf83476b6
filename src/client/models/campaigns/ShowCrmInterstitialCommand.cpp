/*
 * Finds the first display point with a campaign that has a picture, then waits for that picture
 * and sends it to a pop-up. The wait ends in end, whether by the loaded picture, the timer, a
 * logout or a change of screen.
 */
#include "models/campaigns/ShowCrmInterstitialCommand.h"

#include "messages/Announcements.h"
#include "messages/LogoutSignals.h"
#include "messages/ViewStates.h"
#include "models/account/WorldLoginModel.h"
#include "models/campaigns/CrmModel.h"
#include "models/quests/QuestModel.h"

namespace korvadia {

void ShowCrmInterstitialCommand::showFirst(std::initializer_list<std::string_view> displayPoints) {
    // A cached campaign means that another picture is already being waited for, so a second search
    // doesn't start.
    if (!_login->get_isAuthenticated() || _quests->get_isTutorialGuidanceActive() || _campaigns->cachedRunningCampaign)
        return;
    for (const auto displayPoint : displayPoints) {
        const auto campaign = _campaigns->runningCampaignWithHighestPriority(displayPoint);
        if (!campaign || campaign->url.empty()) continue;
        stay();
        _campaigns->cachedRunningCampaign = campaign;
        _preLogout->add(this, &ShowCrmInterstitialCommand::end);
        _viewChanges->add(this, &ShowCrmInterstitialCommand::end);
        _wait.start(LONGEST_WAIT_MS);
        _offer = make<CrmOffer>(campaign, Callable<Ref<Texture>>(this, &ShowCrmInterstitialCommand::onImageLoaded));
        return _offer->loader.load(campaign->url, true);
    }
}

void ShowCrmInterstitialCommand::onImageLoaded(Ref<Texture> picture) {
    end();
    // The wait is over even without a picture, so cachedRunningCampaign is already free for the
    // next search.
    if (!picture) return;
    _offer->picture = std::move(picture);
    _show->dispatch(make<NavigationVO>(ViewStates::CRM_INTERSTITIAL_POP_UP, _offer));
}

void ShowCrmInterstitialCommand::end() {
    leave();
    _wait.stop();
    _campaigns->cachedRunningCampaign = nullptr;
    stopListening();
}

}  // namespace korvadia
