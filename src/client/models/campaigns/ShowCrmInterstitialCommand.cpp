#include "models/campaigns/ShowCrmInterstitialCommand.h"

#include "messages/LogoutSignals.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/account/WorldLoginModel.h"
#include "models/campaigns/CrmModel.h"
#include "models/quests/QuestModel.h"
#include "ui/dialogs/LayoutableDialog.h"

namespace korvadia {

void ShowCrmInterstitialCommand::showFirst(std::initializer_list<std::string_view> displayPoints) {
    if (!_login->get_isAuthenticated() || _quests->get_isTutorialGuidanceActive() || !_campaigns->get_isOfferDue())
        return;
    for (const auto displayPoint : displayPoints) {
        const auto campaign = _campaigns->runningCampaignWithHighestPriority(displayPoint);
        if (!campaign || campaign->url.empty()) continue;
        stay();
        _campaigns->cachedRunningCampaign = campaign;
        _preLogout->add(this, &ShowCrmInterstitialCommand::end);
        _loader->dispatch(true);
        set_isWaiting(true);
        _loader->add(this, [this] { set_isWaiting(false); });  // whoever asked last has it
        _wait.start(LONGEST_WAIT_MS);
        _offer = make<CrmOffer>(campaign, Callable<Ref<Texture>>(this, &ShowCrmInterstitialCommand::onImageLoaded));
        return _offer->loader.load(campaign->url, true);
    }
}

// Where a dialog or another pop-up is in the way, the offer waits for its next moment.
void ShowCrmInterstitialCommand::onImageLoaded(Ref<Texture> picture) {
    end();
    if (!picture || !_campaigns->get_isOfferDue() || LayoutableDialog::isAnyOpen()) return;
    _offer->picture = std::move(picture);
    _navigate->to(ViewStates::CRM_INTERSTITIAL_POP_UP, _offer);
}

void ShowCrmInterstitialCommand::end() {
    leave();
    _wait.stop();
    _campaigns->cachedRunningCampaign = nullptr;
    if (isWaiting()) _loader->dispatch(false);
    stopListening();
}

}  // namespace korvadia
