/*
 * Shows an offer of another player and lets the user accept it. navigate brings the offer, while
 * the mediator supplies the town's resources and trade capacity, the player's gold and the
 * smallest tradable amount. New means go through updateSlider, which sets the range and the hint
 * and ends in showAmounts; moving the slider leads to showAmounts alone. The trade button raises
 * ACCEPT_OFFER, which the mediator takes through the overflow check and, for a payment in gold, a
 * confirmation before it calls the market model.
 */
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringHelper.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/trade/BuildingMarketModel.h"
#include "models/trade/DataMarket.h"
#include "screens/market/MarketNavigationTargets.h"
#include "screens/market/OfferTerms.h"
#include "ui/SetTitleEvent.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/sliders/KorvaSlider.h"
#include "widgets/trade/CapacityDisplay.h"
#include "widgets/trade/TownMeansMediator.h"

namespace korvadia {

// An offer of another player, which can also be accepted in part. An offer with gold can only be accepted as a whole.
class OfferByOthersDetailScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<const AcceptOfferData&> ACCEPT_OFFER{"ACCEPT_OFFER"};

    OfferByOthersDetailScreen();

    void navigate(const Ref<NavigationChain>& chain) override;
    void showMeans(const TownVo& town);
    void set_tradableGoldAmount(int gold) { _gold = gold, updateSlider(); }
    // Stores the value without a refresh, so it has to be set before the gold and the town's
    // means, whose setters recompute the slider from it.
    void set_minTradableResourceAmount(int least) { _least = least; }

protected:
    void initialize() override {
        BaseOverlayFrameScreen::initialize();
        bubble(SetTitleEvent::SET_TITLE, _gettext("Offer details"));
    }

private:
    bool isTradePossible() const;
    // The general minimum gives way to a smaller demand, or such an offer could not be accepted at
    // all: with a minimum of 50 and a demand of 30, the least payment is 30.
    int leastPayable() const { return std::min(_least, _offer->demandAmount); }
    // The town's stock caps the payment: a demand of 500 with 320 in stock gives 320. It reads the
    // town's resources, so isTradePossible handles a demand for gold before it gets here.
    int mostPayable() const {
        return std::min(_offer->demandAmount, _resources->getResourceAmount(_offer->demandType));
    }
    int chosenPayment() const { return toInt(_slider->get_currentValue()); }
    // The ratio is the amount paid per unit received, so paying 300 at a ratio of 1.5 buys 200. A
    // payment of 0 means that the slider offers no choice, and the whole offered amount is
    // returned.
    int bought() const {
        const int paid = chosenPayment();
        return paid > 0 ? boundedInt(roundNearest(paid / _offer->tradeRatio)) : _offer->offerAmount;
    }
    void updateSlider();
    std::string hint() const;
    void showAmounts();
    void accept();

    Ref<MarketForeignOfferData> _offer;
    Ref<ResourcesVo> _resources = make<ResourcesVo>(0, 0, 0);
    int _capacity = 0, _gold = 0, _least = 0;

    CapacityDisplay* _capacityDisplay;
    Label* _player;
    OfferTerms* _terms;
    KorvaSlider* _slider;
    Label *_hint, *_duration;
    KorvaButton* _trade;
};

OfferByOthersDetailScreen::OfferByOthersDetailScreen()
    : BaseOverlayFrameScreen(column(
          {.gap = scaled(14), .padding = {scaled(10), scaled(20), scaled(20), scaled(20)}, .across = Align::stretch})) {
    _capacityDisplay = add<CapacityDisplay>();
    _player = add<Label>("", "MULTILINE ALIGN_CENTER");
    _terms = add<OfferTerms>();
    _slider = add<KorvaSlider>(KorvaSlider::KORVA_SLIDER_DEFAULT_STYLE_NAME);
    _slider->set_gap(scaled(10));
    _slider->on(CHANGE, this, &OfferByOthersDetailScreen::showAmounts);
    _hint = add<Label>("", "MULTILINE ALIGN_CENTER");

    auto* const delivery = add<LayoutGroup>(
        row({.gap = scaled(10), .padding = scaled(24), .along = Align::center, .across = Align::center}));
    delivery->set_background(ground("bg_resources"));
    delivery->add<Label>(_gettext("Delivery time") + ":", "BOLD BLACK_TEXT");
    _duration = delivery->add<Label>("", "BLACK_TEXT");

    _trade = addCentred<KorvaButton>(*this, _gettext("verb|Trade"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _trade->set_name("trade");
    _trade->set_width(scaled(KorvaButton::MEDIUM_WIDTH));
    _trade->on(TRIGGERED, this, &OfferByOthersDetailScreen::accept);
}

void OfferByOthersDetailScreen::navigate(const Ref<NavigationChain>& chain) {
    BaseOverlayFrameScreen::navigate(chain);
    _offer = chain->targetAs<MarketOfferByOthersNavigationTarget>()->foreignOffer;
    if (!_offer) return;
    _player->set_markup(_markup("Offer from: %1s", StringHelper::toBold(_offer->playerName)));
    _duration->set_text(DateUtils::convertDurationIntoDurationWithLabels(_offer->duration));
    _terms->showRatio(*_offer);
    updateSlider();
    // updateSlider goes to the maximum by itself only if the slider had no range before. This call
    // makes a newly opened offer start at the largest affordable payment even when an earlier
    // offer left a range behind.
    _slider->setToMaximum();
    showAmounts();
}

void OfferByOthersDetailScreen::showMeans(const TownVo& town) {
    _capacityDisplay->setCapacities(town.availableTradeCapacity, town.maximumTradeCapacity);
    _capacity = town.availableTradeCapacity;
    _resources = town.resources;
    updateSlider();
}

bool OfferByOthersDetailScreen::isTradePossible() const {
    // Gold belongs to the player's ledger and not to the town, so it is compared with _gold. For
    // other demands the stock must cover the full amount if gold is offered, and just the least
    // payment if the offer can be split.
    if (_offer->demandType == MarketOfferData::GOLD) return _gold >= _offer->demandAmount;
    return mostPayable() >= (_offer->get_isGoldTrade() ? _offer->demandAmount : leastPayable());
}

void OfferByOthersDetailScreen::updateSlider() {
    if (!_offer) return;
    // wasFixed has to be read before setRange overwrites the maximum. It tells a slider that is
    // just becoming usable, which jumps to its maximum, from one the player may already have
    // moved, which a refresh of the means must not push back to the top.
    const bool isAdjustable = isTradePossible() && !_offer->get_isGoldTrade(), wasFixed = _slider->get_maximum() == 0;
    // The range from 0 to 0 stands for "no choice": bought and showAmounts take a payment of 0 as
    // the whole offer.
    _slider->setRange(isAdjustable ? leastPayable() : 0, isAdjustable ? mostPayable() : 0);
    _slider->set_step(MarketPlaceHelper::getSliderStepByMaximum(_offer->demandAmount));
    // If the least and the most are equal, the slider keeps that amount as its value range but is
    // disabled, as there is nothing to choose.
    _slider->set_isEnabled(isAdjustable && mostPayable() > leastPayable());
    if (wasFixed) _slider->setToMaximum();
    _hint->set_text(hint());
    showAmounts();
}

std::string OfferByOthersDetailScreen::hint() const {
    // The first matching case wins, so the order is from the strongest obstacle to plain advice.
    // The last line is reached when the least payment is also the most the player can pay.
    if (!isTradePossible()) return _gettext("Insufficient resources");
    if (_offer->get_isGoldTrade()) return _gettext("The amount cannot be changed for gold offers.");
    if (_capacity < leastPayable()) return _gettext("Not enough trading capacity");
    if (mostPayable() > leastPayable()) return _gettext("Adjust the amount of goods with the slider.");
    return _ngettext("You must trade at least %s resource.", "You must trade at least %s resources.", leastPayable());
}

// Shows the chosen amounts, or the whole offer if there is no choice.
void OfferByOthersDetailScreen::showAmounts() {
    // The gold and the town's means can arrive before navigate has set an offer, and the slider
    // can report a change at any time.
    if (!_offer) return;
    const int paid = chosenPayment();
    _terms->showGoods(_offer->offerType, bought(), _offer->demandType, paid > 0 ? paid : _offer->demandAmount);
    _capacityDisplay->set_secondFillValue(paid);
    _trade->set_isEnabled(isTradePossible() && _capacity >= paid);
}

void OfferByOthersDetailScreen::accept() {
    // For a gold trade the slider stands at 0, so the full demand is sent in its place; bought
    // returns the full offer for the same reason.
    raise(ACCEPT_OFFER, AcceptOfferData{_offer->id, _offer->demandType,
                                        _offer->get_isGoldTrade() ? _offer->demandAmount : chosenPayment(),
                                        _offer->offerType, bought()});
}

class OfferByOthersDetailScreenMediator : public TownMeansMediator<> {
    using Self = OfferByOthersDetailScreenMediator;

    void onRegister() override {
        _view->set_minTradableResourceAmount(_rules->minResourcesTradeAmount);
        _view->on(OfferByOthersDetailScreen::ACCEPT_OFFER, this, &Self::onAccept);
        // The signal covers later changes of the ledger, and the direct call below supplies the
        // amount that is already there.
        _ledger->get_updateSignal().add(this, &Self::showGold);
        showGold();
        TownMeansMediator::onRegister();
    }
    void showMeans(const TownVo& town) override { _view->showMeans(town); }
    void showGold() { _view->set_tradableGoldAmount(_ledger->get_goldUnblocked()); }

    // The check is given the goods to be received, not the payment, and askForGold as the step
    // that follows it. The acceptance travels along as its argument, so the mediator keeps no
    // state between the steps.
    void onAccept(const AcceptOfferData& acceptance) {
        _overflow->dispatch(CheckResourceOverflowData::forTrade(acceptance.boughtType, acceptance.boughtAmount,
                                                                {this, &Self::askForGold, acceptance}));
    }
    void askForGold(const AcceptOfferData& acceptance) {
        // The lambda copies the acceptance, because the dialog may call it after the reference
        // passed to askForGold has ended.
        const Callable<> accept(this, [=, this] {
            _market->acceptOffer(acceptance);
            _navigation->to(ViewStates::BACK);
        });
        // Payments in resources are accepted without a further question; a payment in gold first
        // needs the player's consent in the dialog.
        if (acceptance.paidResourceType != MarketOfferData::GOLD) return accept();
        _showDialog->dispatch(make<PremiumDialogData>(
            GoldSpending::ACCEPT_GOLD_TRADE, _gettext("Offer gold"),
            _ngettext("Are you sure you want to spend %s gold to accept this offer?",
                      "Are you sure you want to spend %s gold to accept this offer?", acceptance.paidAmount),
            accept));
    }

    Inject<OfferByOthersDetailScreen> _view;
    Inject<BuildingMarketModel> _market;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<DataMarket> _rules;
    Inject<NavigationSignal> _navigation;
    Inject<PlayerLedgerModel> _ledger;
    Inject<ShowDialogSignal> _showDialog;
};

void wireOfferByOthersDetailScreen(Wiring& wiring) {
    wiring.screen<OfferByOthersDetailScreen, OfferByOthersDetailScreenMediator>(ViewStates::OFFER_BY_OTHERS_POPUP);
}

}  // namespace korvadia
