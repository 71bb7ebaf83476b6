/*
 * Lets the player buy an amount of one good from the merchant. The list screen passes the good as
 * "tradeData", and the town's resources arrive through showMeans(); both end in updateTrade(),
 * which works out the price and checks whether the purchase is possible. The button sends good and
 * amount through tradeSignal to the mediator, which checks for resource overflow before it calls
 * the model. The answer comes back as a signal and lowers the remaining offer. The screen goes
 * back to the list when the town changes or the merchant leaves.
 */
#include "messages/ErrorSignals.h"
#include "messages/ViewStates.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/trade/PhoenicianTraderModel.h"
#include "models/units/DataUnits.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/amounts/ExchangeRate.h"
#include "widgets/holder/ActionScreen.h"
#include "widgets/trade/TownMeansMediator.h"

namespace korvadia {

// An offer of the Phoenician merchant, from which the player buys any amount.
class PhoenicianTraderDetailScreen : public ActionDetailScreen {
public:
    // PhoenicianTraderScreen opens this screen by an equal string of its own, DETAIL, so the two
    // have to be changed together.
    static constexpr const char* SCREEN_ID = "phoenicianTraderDetailScreen";

    PhoenicianTraderDetailScreen() : ActionDetailScreen(_gettext("verb|Trade")) {
        set_titleText(_gettext("Offer from Zozivuvi"));
        _exchange = addCentred<ExchangeRate>(*_parts);
        _exchange->set_youGetTitle(_gettext("You get"));
        _exchange->set_youPayTitle(_gettext("You pay"));
        _exchange->set_showArrows(false);
        get().set_name("get");
        // Only the amount to receive can be chosen, and only while something is left; the price
        // follows from the ratio.
        _exchange->on(ExchangeRate::TRADE_SELECTION_TRIGGERED, this, [this](bool isYouGet) {
            if (isYouGet && _good->offerAmount > 0) chooseAmount(get(), _good->offerTextureId, _good->offerAmount);
        });
        // A new amount in the footer leads to a new price and a new check.
        _footer->on(CHANGE, this, &PhoenicianTraderDetailScreen::updateTrade);
        _error = _parts->add<Label>("", "LIGHT_RED_TEXT MULTILINE ALIGN_CENTER");
    }

    void setProperty(std::string_view name, const Value& value) override {
        if (!value.to("tradeData", name, this, &PhoenicianTraderDetailScreen::set_tradeData))
            ActionDetailScreen::setProperty(name, value);
    }
    void update(const Value&) override {}  // ignores the harbor's recruit list

    void set_tradeData(Ref<PhoenicianTraderGoodVO> good);
    // The resources are kept, as the means may arrive before or after the offer. updateTrade()
    // waits until there is an offer.
    void showMeans(const TownVo& town) { _resources = town.resources, updateTrade(); }
    void adjustRemainingOfferAmountAndTradeRatio(int tradedAmount, const PhoenicianTraderDataVO::Goods& goods);

    Signal<Ref<PhoenicianTraderGoodVO>, int> tradeSignal;

private:
    AmountSelection& get() const { return _exchange->get_youGetAmountSelection(); }
    std::string problem() const;
    void updateTrade();
    void onBottomButtonTriggered() override;

    Ref<PhoenicianTraderGoodVO> _good;
    // Starts at zero rather than null, so that problem() can run before the town's means are
    // known. Until then anything with a price counts as too expensive.
    Ref<ResourcesVo> _resources = make<ResourcesVo>(0, 0, 0);
    ExchangeRate* _exchange;
    Label* _error;  // stays visible while the player chooses the amount
};

// Also used to refresh an offer that is already shown. A chosen amount is kept but cut to what is
// left: with 80 chosen and 60 remaining it becomes 60.
void PhoenicianTraderDetailScreen::set_tradeData(Ref<PhoenicianTraderGoodVO> good) {
    _good = std::move(good);
    // There are no buttons to choose the resources, as the merchant sets both.
    get().set_imageTextureId(_good->offerTextureId);
    _exchange->get_youPayAmountSelection().set_imageTextureId(_good->costTextureId);
    _exchange->set_fixedRatio(_good->costRatio);
    get().set_value(std::min(get().get_value(), _good->offerAmount));
    // Resources are chosen in steps of 50, other goods one by one.
    _footer->set_steps(_good->type == PhoenicianTraderGoodVO::RESOURCE ? 50 : 1);
    updateTrade();
}

// Returns the first obstacle found, or an empty text if the purchase is possible. The sold-out
// case comes first because the other checks would say nothing useful about it. It needs _good to
// be set.
std::string PhoenicianTraderDetailScreen::problem() const {
    if (_good->offerAmount <= 0) return _gettext("All goods in this offer have already been bought.");
    const auto unit = _good->type == PhoenicianTraderGoodVO::UNIT ? DataUnits::getUnitByID(_good->offerName) : nullptr;
    // Units also take up population: 3 units of 20 each need 60, which is too much for a town with
    // 50 free. The product is calculated as a double so that large amounts can't overflow an int.
    if (unit && double(unit->population) * get().get_value() > _resources->population)
        return _gettext("Not enough free population.");
    const bool canPay =
        _exchange->get_youPayAmountSelection().get_value() <= _resources->getResourceAmount(_good->costResource);
    return canPay ? "" : _gettext("Insufficient resources for this trade!");
}

void PhoenicianTraderDetailScreen::updateTrade() {
    if (!_good) return;
    // Has to come before problem(), which reads the price that this works out from the chosen
    // amount.
    _exchange->updateAmountAccordingToRatio();
    _exchange->set_isEnabled(_good->offerAmount > 0);
    const std::string problem = this->problem();
    _error->set_text(problem);
    // the price of a few cheap goods is rounded to 0
    const bool isNothingPaid = _exchange->get_youPayAmountSelection().get_value() == 0;
    // A missing amount is named on the button only if there is no real problem, as _error already
    // shows that one. The button is then disabled directly in the next step.
    set_obstacle(problem.empty() && isNothingPaid ? _gettext("Select an amount") : "");
    if (!problem.empty()) _bottomButton->set_isEnabled(false);
}

void PhoenicianTraderDetailScreen::onBottomButtonTriggered() {
    _footer->hide();
    tradeSignal.dispatch(_good, get().get_value());
}

// After a purchase, takes over the rest of the offer: buying resources changes their price.
void PhoenicianTraderDetailScreen::adjustRemainingOfferAmountAndTradeRatio(int tradedAmount,
                                                                           const PhoenicianTraderDataVO::Goods& goods) {
    // A completed purchase clears the choice, while a mere new reading (0) leaves it in place.
    if (tradedAmount > 0) get().set_value(0);
    // If the fresh goods include this offer, they replace it with its new amount and price.
    // Otherwise the bought amount is taken off: 5 bought of 12 leave 7. Without a purchase the
    // offer drops to 0 and shows as sold out.
    const auto rest = std::ranges::find_if(goods, [this](auto& good) { return good->isSameAs(*_good); });
    if (rest != goods.end()) return set_tradeData(*rest);
    // a new reading without this offer means that all is sold
    _good->offerAmount = tradedAmount > 0 ? difference(_good->offerAmount, tradedAmount) : 0;
    // Passing the same good again brings the chosen amount, the price and the button in line with
    // the new rest.
    set_tradeData(_good);
}

class PhoenicianTraderDetailMediator : public TownMeansMediator<BaseMediator<PhoenicianTraderDetailScreen>> {
    using Self = PhoenicianTraderDetailMediator;
    using Signals = PhoenicianTraderSignalMap;

    void onRegister() override {
        // This signal brings no goods, so the rest is always found by subtraction.
        _signals->add(Signals::ON_UNITS_TRADED, this,
                      [this](int amount) { _view->adjustRemainingOfferAmountAndTradeRatio(amount, {}); });
        _signals->add(Signals::ON_RESOURCES_TRADED, this,
                      [this](int amount, const PhoenicianTraderDataVO::Goods& goods) {
                          _view->adjustRemainingOfferAmountAndTradeRatio(amount, goods);
                      });
        // The 0 marks a plain reading and not a purchase.
        _signals->add(Signals::ON_INITIAL_DATA_LOADED, this, [this](const Ref<PhoenicianTraderDataVO>& trader) {
            _view->adjustRemainingOfferAmountAndTradeRatio(0, trader->goods);
        });
        _readAgain->add(this, [this] { _trader->getInitialData(); });
        _view->tradeSignal.add(this, &Self::onTrade);
        // The offer belongs to the former town, or may have changed.
        _activeTownChanged->add(this, &Self::goBack);
        _trader->get_updateSignal().add(this, [this] {
            const int townId = _towns->get_activeTownId();
            if (_trader->isInTown(townId)) return;
            // Has to be noted before going back: the list screen reads it once on registering, and
            // can then tell the player that the merchant has left.
            _trader->leftWhileTradingIn = townId;
            goBack();
        });
        TownMeansMediator::onRegister();
    }
    void showMeans(const TownVo& town) override { _view->showMeans(town); }
    void goBack() { _view->onChangeScreenSignal.dispatch("phoenicianTraderScreen", {}); }

    void onTrade(Ref<PhoenicianTraderGoodVO> good, int amount) {
        if (_towns->tellsOfConquest()) return;
        // The trade runs in the callback, and so possibly after this method has returned. The
        // lambda therefore holds its own copies of the good's reference and the amount.
        _overflow->dispatch(CheckResourceOverflowData::forTrade(good->offerName, amount,
                                                                {this, [=, this] { _trader->trade(*good, amount); }}));
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<PhoenicianTraderModel> _trader;
    Inject<PhoenicianTraderSignalMap> _signals;
    Inject<ReadAgainSignal> _readAgain;
};

void wirePhoenicianTraderDetailScreen(Wiring& wiring) {
    wiring.holderScreen<PhoenicianTraderDetailScreen, PhoenicianTraderDetailMediator>(
        ViewStates::BUILDING_HARBOUR, PhoenicianTraderDetailScreen::SCREEN_ID);
}

}  // namespace korvadia
