/*
 * Shows one of the player's own offers and lets the player delete it or close the screen. On
 * navigation the mediator takes the offer from the target, looks up the name of its town and hands
 * both to the view, which remembers the offer's id for the delete button. The buttons raise events
 * without acting themselves; the mediator navigates back on closing, and deletes after a
 * confirmation. The town's trade capacity arrives separately through showMeans.
 */
#include "messages/ViewStates.h"
#include "models/player/ConfirmationPrompts.h"
#include "models/trade/BuildingMarketModel.h"
#include "screens/market/MarketNavigationTargets.h"
#include "screens/market/OfferTerms.h"
#include "screens/market/TradeCapacityBar.h"
#include "ui/SetTitleEvent.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/trade/OfferInfoDisplay.h"
#include "widgets/trade/TownMeansMediator.h"

namespace korvadia {

// One of the player's own offers.
class OwnOfferDetailScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<int> DELETE_OWN_OFFERS{"DELETE_OWN_OFFERS"};
    static constexpr EventId<> CLOSE_OWN_OFFER_DETAILS{"CLOSE_OWN_OFFER_DETAILS"};

    OwnOfferDetailScreen()
        : BaseOverlayFrameScreen(column({.gap = scaled(20),
                                         .padding = {scaled(10), scaled(20), scaled(20), scaled(20)},
                                         .across = Align::stretch})) {
        _capacity = add<TradeCapacityBar>();
        _terms = add<OfferTerms>();
        _facts = add<OfferInfoDisplay>();
        auto* const buttons =
            add<LayoutGroup>(row({.gap = scaled(30), .padding = {scaled(20), 0, 0, 0}, .along = Align::center}));
        auto* const trash = buttons->add<KorvaButton>("BACKGROUND_RED BORDER_GOLD_THIN ICON_DELETE");
        trash->set_name("trash");
        // The id is read when the button is pressed, so the event names the offer shown last and
        // not the 0 that _id holds during construction.
        trash->on(TRIGGERED, this, [this] { raise(DELETE_OWN_OFFERS, _id); });
        auto* const close =
            buttons->add<KorvaButton>(_gettext("OK"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        close->set_width(scaled(KorvaButton::MEDIUM_WIDTH));
        close->on(TRIGGERED, this, [this] { raise(CLOSE_OWN_OFFER_DETAILS); });
    }

    void showMeans(const TownVo& town) { _capacity->show(town); }
    void showOffer(const MarketOwnOfferData& offer, std::string townName) {
        _id = offer.id;
        // The sides are the reverse of a foreign offer: the owner receives what the offer demands
        // and pays what it offers. An offer of 200 wood for 300 clay shows 300 clay as received
        // and 200 wood as given.
        _terms->showGoods(offer.demandType, offer.demandAmount, offer.offerType, offer.offerAmount);
        _terms->showRatio(offer);
        _facts->set_creationDate(offer.createdAt);
        _facts->set_townName(std::move(townName));
        _facts->set_maxDeliveryTime(offer.maxDeliveryTime);
        _facts->set_visibleFor(offer.visibleFor);
    }

protected:
    void initialize() override {
        BaseOverlayFrameScreen::initialize();
        bubble(SetTitleEvent::SET_TITLE, _gettext("Offer details"));
    }

private:
    int _id = 0;
    TradeCapacityBar* _capacity;
    OfferTerms* _terms;
    OfferInfoDisplay* _facts;
};

class OwnOfferDetailScreenMediator : public TownMeansMediator<> {
    void onRegister() override {
        _view->on(BaseOverlayFrameScreen::NAVIGATE, this, [this](const Ref<NavigationChain>& chain) {
            // A target without an offer leaves the screen unchanged. If the town can't be found,
            // the offer is still shown, with an empty town name.
            const auto offer = chain->targetAs<OwnMarketOfferNavigationTarget>()->ownOfferData;
            const auto town = offer ? _towns->getTownById(offer->townId) : nullptr;
            if (offer) _view->showOffer(*offer, town ? town->name : "");
        });
        _view->on(OwnOfferDetailScreen::CLOSE_OWN_OFFER_DETAILS, this, [this] { _navigation->to(ViewStates::BACK); });
        _view->on(OwnOfferDetailScreen::DELETE_OWN_OFFERS, this, &OwnOfferDetailScreenMediator::onDelete);
        // The base class registers last, when the handlers for navigation and for both buttons are
        // in place.
        TownMeansMediator::onRegister();
    }
    void showMeans(const TownVo& town) override { _view->showMeans(town); }

    void onDelete(int id) {
        // The id is captured by value because the prompt may run this after onDelete has returned.
        // The model takes a list of ids, so the single one is wrapped; going back then leaves the
        // details of an offer that was just deleted.
        const Callable<> remove(this, [this, id] {
            _market->deleteOffers({id});
            _navigation->to(ViewStates::BACK);
        });
        // Nothing is deleted at this point: the deletion is handed to the prompt as the action to
        // run on consent.
        _prompts->ask(ConfirmationPromptsSettingsData::DELETE_TRADE_OFFER, _gettext("Delete offer"),
                      _gettext("Are you sure you want to delete this offer?"), remove);
    }

    Inject<OwnOfferDetailScreen> _view;
    Inject<BuildingMarketModel> _market;
    Inject<NavigationSignal> _navigation;
    Inject<ConfirmationPrompts> _prompts;
};

void wireOwnOfferDetailScreen(Wiring& wiring) {
    wiring.screen<OwnOfferDetailScreen, OwnOfferDetailScreenMediator>(ViewStates::OWN_OFFER_POPUP);
}

}  // namespace korvadia
