/*
 * Lets the player put together a trade offer and sends it off to be created. Two OfferSideChoice
 * blocks hold a resource and an amount each; a change that bubbles up from them runs
 * updateOffer(), which renews the payable range, the ratio, the capacity bar and the create
 * button. showMeans() brings in a town's stock and capacity and swaps the form for an explanation
 * if no offer is possible. The mediator sets the rules first, since ranges and checks build on
 * them, then restores the kept choice, and passes CREATE_OFFER on to the market model.
 */
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/player/KeptChoices.h"
#include "models/trade/BuildingMarketModel.h"
#include "models/trade/DataMarket.h"
#include "models/trade/MarketPlaceHelper.h"
#include "screens/market/BaseMarketTabScreen.h"
#include "screens/market/DeliveryTimeSlider.h"
#include "screens/market/ResourceToggle.h"
#include "ui/WidgetTools.h"
#include "ui/boxes/HintTextDisplay.h"
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"
#include "ui/choices/ToggleGroupWithHeadline.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/TitleWithOrnamentalLine.h"
#include "widgets/trade/CapacityDisplay.h"
#include "widgets/trade/OfferInfoDisplay.h"
#include "widgets/trade/TradeRatioDisplay.h"

namespace korvadia {

namespace {

std::string needOf(int least) {
    return _ngettext("You need at least %s of a resource to create offers.",
                     "You need at least %s of a resource to create offers", least);
}

}  // namespace

// One side of an offer: a resource and its amount.
class OfferSideChoice : public LayoutGroup {
public:
    OfferSideChoice(const char* icon, const std::string& title)
        : LayoutGroup(column({.gap = scaled(12), .padding = scaled(16), .across = Align::stretch})) {
        set_background(ground("quest_bg_tasks"));
        auto* const head = add<LayoutGroup>(row({.gap = scaled(10), .along = Align::center, .across = Align::center}));
        head->add<AssetLoadedImage>(icon);
        head->add<Label>(title, "BOLD");
        auto* const resources = add<LayoutGroup>(row({.gap = scaled(10), .isDistributed = true}));
        // The toggles join the group in the same order as they enter _resources, so the group's
        // selected index also finds the toggle in _resources. Keep both in step.
        for (const auto resource : Resource::ALL) {
            _resources.push_back(resources->add<ResourceToggle>(resource));
            _resources.back()->set_toggleGroup(_group);
        }
        _amount = add<KorvaSlider>(KorvaSlider::KORVA_SLIDER_DEFAULT_STYLE_NAME);
        _amount->set_name("amount");
        _amount->set_gap(scaled(10));
        _amount->set_isValueLabelEnabled(true);
        // The group isn't a child of this layout, so its event wouldn't climb to the screen by
        // itself.
        _group->on(CHANGE, this, [this] { bubble(CHANGE); });
    }

    std::string get_selectedResourceType() const { return _resources[_group->get_selectedIndex()]->resourceType; }
    int get_amount() const { return toInt(_amount->get_currentValue()); }
    // Selects the resource before the amount: on the paying side a new resource can change the
    // slider's range through updateOffer(), and the amount has to fit the range of the new
    // resource.
    void choose(std::string_view resource, int amount) {
        for (auto* const toggle : _resources)
            if (toggle->resourceType == resource) toggle->set_isSelected(true);
        _amount->set_currentValue(amount);
    }
    void setRange(int least, int most) {
        _amount->setRange(least, most);
        // The step depends on the maximum, so it's renewed with each new range.
        _amount->set_step(MarketPlaceHelper::getSliderStepByMaximum(most));
    }

    // Locks the resources that aren't available. If the selected one is locked by that, the first free one is selected,
    // with the least amount.
    template <class IsFree>
    void limitResources(IsFree isFree) {
        // All locks are set before the search, so that neither the first free resource nor the
        // check of the selected one uses the state of an earlier town. If none is free, the
        // selection stays on a locked resource; showMeans() then hides the form.
        for (auto* const resource : _resources) resource->set_isLocked(!isFree(resource->resourceType));
        const auto first = std::ranges::find_if(_resources, [](auto* resource) { return !resource->get_isLocked(); });
        if (first != _resources.end() && _resources[_group->get_selectedIndex()]->get_isLocked())
            choose((*first)->resourceType, toInt(_amount->get_minimum()));
    }
    // Picks the first resource, or the second if the first is the one to avoid. Needs at least two
    // resources.
    void selectOtherThan(std::string_view resource) {
        _resources[resource == _resources[0]->resourceType ? 1 : 0]->set_isSelected(true);
    }

private:
    Ref<ToggleGroup> _group = make<ToggleGroup>();
    std::vector<ResourceToggle*> _resources;
    KorvaSlider* _amount;
};

class MarketCreateOfferScreen : public BaseMarketTabScreen {
public:
    static constexpr EventId<Ref<MarketOfferData>> CREATE_OFFER{"CREATE_OFFER"};
    static constexpr EventId<const std::string&> SHOW_CREATE_OFFER_ERROR_TOAST{"SHOW_CREATE_OFFER_ERROR_TOAST"};

    MarketCreateOfferScreen();

    void set_rules(const DataMarket& rules);
    void set_isPlayerAllianceMember(bool isMember) {
        _visibility->set_disabledButtonIndices(isMember ? std::vector<int>{} : std::vector{1, 2});
    }
    void showMeans(const TownVo& town);
    Ref<MarketOfferData> get_choice() const;
    void set_choice(const Ref<MarketOfferData>& offer);

private:
    bool canPay(std::string_view resource) const { return _resources->getResourceAmount(resource) >= _least; }
    bool hasSameResources() const { return _get->get_selectedResourceType() == _pay->get_selectedResourceType(); }
    void showWhyNot(bool hasCapacity, bool hasResource);
    void updateOffer();
    void sayWhyNot();

    // The stock of the town last given to showMeans(), zero until then. updateOffer() reads it
    // whenever the form changes.
    Ref<ResourcesVo> _resources = make<ResourcesVo>(0, 0, 0);
    int _capacity = 0, _least = 0, _most = 0;
    // Whether the two sides hold a choice that showMeans() must not replace with its default pair.
    bool _hasChosen = false;

    CapacityDisplay* _capacityDisplay;
    HintTextDisplay* _impossible;
    LayoutGroup* _form;
    KorvaScrollContainer* _parts;
    OfferSideChoice *_get, *_pay;
    TradeRatioDisplay* _ratio;
    Label* _ratioHint;
    KorvaSlider* _deliveryTime;
    ToggleGroupWithHeadline* _visibility;
    KorvaButtonWithDisabledStateTouchHandler* _create;
};

MarketCreateOfferScreen::MarketCreateOfferScreen() : BaseMarketTabScreen(_gettext("Create offer")) {
    _capacityDisplay = _content->add<CapacityDisplay>();
    _impossible = _content->add<HintTextDisplay>();
    _form = _content->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
    _form->anchor().percentHeight(100);

    _parts = _form->add<KorvaScrollContainer>(
        column({.gap = scaled(14), .padding = {0, 0, scaled(20), 0}, .across = Align::stretch}));
    _parts->anchor().percentHeight(100);
    _parts->set_gradients(make<SimpleScrollerGradients>());
    _get = _parts->add<OfferSideChoice>("market_receive", _gettext("You get"));
    _get->set_name("get");
    _ratio = addCentred<TradeRatioDisplay>(*_parts, true, false);
    _ratioHint =
        _parts->add<Label>(_gettext("Please choose a ratio between 3:1 and 1:3."), "MULTILINE ALIGN_CENTER SMALL_TEXT");
    _pay = _parts->add<OfferSideChoice>("market_give", _gettext("You pay"));
    _pay->set_name("pay");
    for (auto* const side : {_get, _pay}) side->on(CHANGE, this, &MarketCreateOfferScreen::updateOffer);
    // Only the paying side ever locks resources. The text is built at the tap, since _least is
    // still 0 while the constructor runs.
    _pay->on(ResourceToggle::TRIGGERED_LOCKED, this, [this] { raise(SHOW_CREATE_OFFER_ERROR_TOAST, needOf(_least)); });

    auto* const title = _parts->add<TitleWithOrnamentalLine>("BOLD");
    title->set_text(_gettext("Maximum delivery time"));
    title->set_isOrnamentPointingUp(true);
    _deliveryTime = _parts->add<DeliveryTimeSlider>();
    _visibility = _parts->add<ToggleGroupWithHeadline>(4);
    _visibility->set_toggleLabels(OfferInfoDisplay::visibilityTexts());

    _form->add<AssetLoadedScale3Image>("subscreen_h_line");
    _create = addCentred<KorvaButtonWithDisabledStateTouchHandler>(*_form, _gettext("Create offer"),
                                                                   KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _create->set_name("create");
    _create->set_minWidth(scaled(KorvaButton::DEFAULT_WIDTH));
    _create->on(TRIGGERED, this, [this] { raise(CREATE_OFFER, get_choice()); });
    _create->on(KorvaButtonWithDisabledStateTouchHandler::TRIGGERED_INACTIVE, this,
                &MarketCreateOfferScreen::sayWhyNot);
}

void MarketCreateOfferScreen::set_rules(const DataMarket& rules) {
    _least = rules.minResourcesTradeAmount;
    _most = rules.maxResourcesTradeAmount;
    _ratio->set_maxValidRatioFactor(rules.maxTradeRatio);
    // Only the side that gets has a fixed range. The range of the paying side also hangs on stock
    // and capacity, so updateOffer() sets it.
    _get->setRange(_least, _most);
}

void MarketCreateOfferScreen::showMeans(const TownVo& town) {
    _resources = town.resources;
    _capacity = town.availableTradeCapacity;
    _capacityDisplay->setCapacities(_capacity, town.maximumTradeCapacity);
    // Comes before the default pair is chosen, because it may move the paying side to another
    // resource.
    _pay->limitResources([this](auto& resource) { return canPay(resource); });
    const bool hasCapacity = _capacity >= _least,
               hasResource = std::ranges::any_of(Resource::ALL, [this](auto resource) { return canPay(resource); });
    const bool isPossible = hasCapacity && hasResource;
    // On the first town that allows an offer, the side that gets moves off the paid resource, so
    // the form opens with two different ones. The flag isn't touched while no offer is possible,
    // since && stops before std::exchange.
    if (isPossible && !std::exchange(_hasChosen, true)) _get->selectOtherThan(_pay->get_selectedResourceType());
    if (!isPossible) showWhyNot(hasCapacity, hasResource);
    // The form's visibility has to be set before updateOffer(), which reads it to decide whether
    // there is an offer to work out.
    setShown(*_form, isPossible);
    setShown(*_impossible, !isPossible);
    updateOffer();
}

void MarketCreateOfferScreen::showWhyNot(bool hasCapacity, bool hasResource) {
    // Runs only if capacity or stock is lacking. So if a resource is there, it's the capacity that
    // falls short; the last branch is left for both.
    if (hasResource) {
        _impossible->set_titleText(_gettext("Not enough trading capacity"));
        _impossible->set_hintText(
            _gettext("Your marketplace is used to capacity. Please delete an existing offer, upgrade your marketplace, "
                     "or wait until one of your offers has been purchased before creating a new offer."));
    } else if (hasCapacity) {
        _impossible->set_titleText(_gettext("Insufficient resources"));
        _impossible->set_hintText(needOf(_least));
    } else {
        _impossible->set_titleText(_gettext("You can't create a new offer"));
        _impossible->set_hintText(needOf(_least) + " " +
                                  _gettext("Please also note that your marketplace is currently used to capacity. "
                                           "Please delete an existing offer, upgrade your marketplace, or wait until "
                                           "one of your offers has been purchased before creating a new offer."));
    }
}

void MarketCreateOfferScreen::updateOffer() {
    if (!_form->get_visible()) return _capacityDisplay->set_secondFillValue(0);
    // The most that can be paid is the smallest of stock, free capacity and the rules' limit: with
    // 800 in stock, a capacity of 500 and a limit of 1000, the slider ends at 500. This comes
    // before the amount is read, so that the amount belongs to the new range.
    _pay->setRange(_least,
                   std::min({_resources->getResourceAmount(_pay->get_selectedResourceType()), _capacity, _most}));
    const double got = _get->get_amount(), paid = _pay->get_amount();
    _capacityDisplay->set_secondFillValue(paid);
    // The smaller amount counts as 1: getting 300 for 100 gives 3 and 1, getting 100 for 200 gives
    // 1 and 2. If an amount is 0, the division is left out and the last ratio stays.
    if (got > 0 && paid > 0) _ratio->setTradeRatio(std::max(1.0, got / paid), std::max(1.0, paid / got));
    _ratioHint->set_fontColor(_ratio->get_isInInvalidRange() ? TextFormatPool::DARK_RED : TextFormatPool::INK);
    _ratioHint->set_align(TextAlign::center);
    _create->set_isEnabled(!_ratio->get_isInInvalidRange() && !hasSameResources());
}

// Answers a tap on the disabled create button with the reason. updateOffer() disables it for a bad
// ratio or equal resources, so with two different resources the ratio must be the cause. A further
// condition there needs its own text here.
void MarketCreateOfferScreen::sayWhyNot() {
    const bool isRatioInvalid = _ratio->get_isInInvalidRange();
    _parts->scrollToChild(hasSameResources() ? static_cast<DisplayObject&>(*_get) : *_ratio->get_parent());
    raise(
        SHOW_CREATE_OFFER_ERROR_TOAST,
        !hasSameResources() ? _gettext("Please choose a ratio between 3:1 and 1:3.")
        : isRatioInvalid
            ? _gettext(
                  "Please choose a ratio between 3:1 and 1:3, as well as two different resources, to create an offer.")
            : _gettext("Please choose two different resources to create an offer."));
}

Ref<MarketOfferData> MarketCreateOfferScreen::get_choice() const {
    auto offer = make<MarketOfferData>();
    offer->offerType = _pay->get_selectedResourceType();
    offer->offerAmount = _pay->get_amount();
    offer->demandType = _get->get_selectedResourceType();
    offer->demandAmount = _get->get_amount();
    // The slider counts minutes and the offer seconds: 90 becomes 5400 here, and set_choice()
    // turns 5400 back into 90.
    offer->maxDeliverySeconds = toInt(_deliveryTime->get_currentValue()) * 60;
    offer->visibilityIndex = _visibility->get_selectedIndex();
    return offer;
}

void MarketCreateOfferScreen::set_choice(const Ref<MarketOfferData>& offer) {
    _pay->choose(offer->offerType, offer->offerAmount);
    _get->choose(offer->demandType, offer->demandAmount);
    _deliveryTime->set_currentValue(offer->maxDeliverySeconds / 60);
    _visibility->set_selectedIndex(offer->visibilityIndex);
    // A choice with two equal resources doesn't count as made, so the next showMeans() that allows
    // an offer still separates them.
    _hasChosen = !hasSameResources();
}

class MarketCreateOfferScreenMediator : public MarketTabMediator<MarketCreateOfferScreen> {
    void preRegister() override {
        // The rules must be in place before showMeans(), whose checks compare with _least; at 0,
        // even a resource with no stock would count as payable.
        _view->set_rules(*_rules);
        _view->set_isPlayerAllianceMember(_alliance->get_isInAlliance());
    }
    void onRegister() override {
        _view->on(MarketCreateOfferScreen::CREATE_OFFER, this, [this](Ref<MarketOfferData> offer) {
            if (!_towns->tellsOfConquest()) _market->createOffer(*offer);
        });
        _view->on(MarketCreateOfferScreen::SHOW_CREATE_OFFER_ERROR_TOAST, this,
                  [this](const std::string& text) { _toast->dispatch(text, true); });
        // Restored before the base class registers, so that a later showMeans() checks the choice
        // against the town's stock. Put in afterwards, it could select a locked resource.
        _choices->restore(*_view);
        MarketTabMediator::onRegister();
    }
    void onDispose() override { _choices->keep(*_view); }
    void showMeans(const TownVo& town) override { _view->showMeans(town); }

    Inject<AllianceModel> _alliance;
    Inject<BuildingMarketModel> _market;
    Inject<DataMarket> _rules;
    Inject<KeptChoices> _choices;
    Inject<ToastNotificationSignal> _toast;
};

void wireMarketCreateOfferScreen(Wiring& wiring) {
    wiring.screen<MarketCreateOfferScreen, MarketCreateOfferScreenMediator>(ViewStates::MARKETPLACE_TAB_SCREEN /
                                                                            "MarketCreateOfferScreen");
}

}  // namespace korvadia
