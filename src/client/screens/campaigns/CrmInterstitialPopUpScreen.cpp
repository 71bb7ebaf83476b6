/*
 * Shows a campaign's picture as one large button and reports the player's answer to the campaign
 * model. The screen only sends signals for a tap and for closing; the mediator turns them into
 * accepting, executing or rejecting. Answers come back through the campaigns' signal map, where
 * the mediator picks out those for its own campaign. While the window is open, the model holds its
 * campaign as the running one.
 */
#include "messages/ViewStates.h"
#include "models/campaigns/CrmModel.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "widgets/popups/PopUpScreen.h"

namespace korvadia {

// The picture of a campaign, in a frame. A tap accepts the offer.
class CrmInterstitialPopUpScreen : public PopUpScreen {
public:
    Ref<CrmOffer> get_offer() const { return get_data().object<CrmOffer>(); }

    Signal<> triggeredSignal;

private:
    void setPaddings() override {
        BG_PADDING_LEFT = BG_PADDING_RIGHT = BG_PADDING_BOTTOM = 45;
        BG_PADDING_TOP = OverlayFrameOffsets::getAdjustedTopOffset(45);
    }

    void initializeDeeplinkData() override {}

    void initializeComponents() override {
        _contentContainer->set_showVerticalGradients(false);
        _button = add<Button>("invisibleButton");
        _button->set_name("offer");
        _button->on(TRIGGERED, this, [this] { triggeredSignal.dispatch(); });
        PopUpScreen::initializeComponents();
        // The close button is named after the base call, as it has to exist by then.
        _closeButton->set_name("close");
    }

    void refreshData() override { _button->set_skin(make<Image>(get_offer()->picture)); }

    // The picture is as wide as the stage allows, unless it would be too high then.
    void refreshLayout() override {
        const auto offer = get_offer();
        // Without an offer there is no picture to measure, and the base layout is used.
        if (!offer) return PopUpScreen::refreshLayout();
        const double width = offer->picture->get_width(), height = offer->picture->get_height();
        // The smaller ratio wins, so the picture fits both ways and keeps its proportions. With
        // room for 900 by 600, a picture of 1800 by 800 gives 0.5 and 0.75 and is drawn at 900 by
        // 400. Small pictures grow: 450 by 400 gives 2 and 1.5 and becomes 675 by 600. The top
        // padding counts twice because the picture is centred and needs the same room below.
        const double scale = std::min((get_width() - get_scaledLeftPadding() - get_scaledRightPadding()) / width,
                                      (get_height() - 2 * get_scaledTopPadding()) / height);
        // Frame and button get the same size and place, so the area that takes the tap covers the
        // frame exactly.
        for (Control* const part : std::initializer_list<Control*>{_background, _button}) {
            part->resize(std::trunc(width * scale), std::trunc(height * scale));
            part->place(centredIn(get_width(), part->get_width()), centredIn(get_height(), part->get_height()));
        }
        // The size of the close button must be up to date before it is read below. Its centre then
        // lies on the top left corner of the picture: with the picture at 100, 80 and a button of
        // 40 by 40, it goes to 80, 60.
        _closeButton->validate();
        _closeButton->place(std::trunc(_button->get_x() - _closeButton->get_width() / 2),
                            std::trunc(_button->get_y() - _closeButton->get_height() / 2));
    }

    Button* _button = nullptr;
};

class CrmInterstitialPopUpScreenMediator : public BaseMediator<CrmInterstitialPopUpScreen> {
    using Answers = CrmCampaignsSignalMap;

    void onRegister() override {
        // Closing is wired before the check for an offer, so a window without one can still be
        // closed.
        _view->closeUISignal.add(this, &CrmInterstitialPopUpScreenMediator::onClosed);
        const auto offer = _view->get_offer();
        if (!offer) return;
        _campaign = offer->campaign;
        _campaigns->cachedRunningCampaign = _campaign;
        _view->triggeredSignal.add(this, &CrmInterstitialPopUpScreenMediator::onTriggered);
        // The signal map serves all campaigns, so both handlers compare the campaign with their
        // own before they act.
        _campaigns->crmCampaignsSignalMap->add(Answers::CRM_CAMPAIGN_EXECUTED, this,
                                               [this](const Ref<CrmCampaign>& campaign) {
                                                   if (campaign == _campaign) close();
                                               });
        _campaigns->crmCampaignsSignalMap->add(Answers::CRM_CAMPAIGN_FAILED, this,
                                               [this](const Ref<CrmCampaign>& campaign) {
                                                   if (campaign == _campaign) _hasFailed = true;
                                               });
        _campaigns->track(*_campaign, "open");
        // Such a campaign is accepted as soon as the window opens. A later tap therefore executes
        // it instead of accepting it a second time.
        if (_campaign->isAcceptedOnView) _campaigns->acceptCrmCampaignReward(_campaign);
    }

    void onRemove() override {
        // The running campaign is cleared only if it is still this one, so that a window opened in
        // the meantime keeps its own.
        if (_campaigns->cachedRunningCampaign == _campaign) _campaigns->cachedRunningCampaign = nullptr;
        BaseMediator::onRemove();
    }

    void onTriggered() {
        _campaigns->track(*_campaign, "allow");
        if (_campaign->isAcceptedOnView)
            _campaigns->executeCampaign(_campaign);
        else
            _campaigns->acceptCrmCampaignReward(_campaign);
    }

    // If the server no longer knows the offer, there is nothing to reject, and the window just closes.
    void onClosed() {
        if (_campaign) _campaigns->track(*_campaign, "dismiss");
        // A rejection is sent only for an offer that is still open: not if it was accepted on
        // opening, and not after a failure.
        if (!_campaign || _campaign->isAcceptedOnView || _hasFailed)
            close();
        else
            _campaigns->rejectCrmCampaignReward(_campaign);
    }

    void close() { _navigate->to(ViewStates::CLOSE_POP_UP_SCREEN); }

    Ref<CrmCampaign> _campaign;
    bool _hasFailed = false;

    Inject<CrmModel> _campaigns;
    Inject<NavigationSignal> _navigate;
};

void wireCrmInterstitial(Wiring& wiring) {
    wiring.popUp<CrmInterstitialPopUpScreen, CrmInterstitialPopUpScreenMediator>(ViewStates::CRM_INTERSTITIAL_POP_UP);
}

}  // namespace korvadia
