/*
 * Lets the player narrow down market offers by the resource received, the resource paid, the ratio
 * and the delivery time. The mediator first sets what is possible with gold, then loads the active
 * filters from the market model into the controls. Changes stay in the controls until Apply turns
 * them into a list and raises it; the mediator stores the list in the model and goes back.
 * Building updates lock or unlock gold while the screen is open.
 */
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingsModel.h"
#include "models/trade/BuildingMarketModel.h"
#include "models/trade/MarketPlaceHelper.h"
#include "screens/market/DeliveryTimeSlider.h"
#include "screens/market/FilterButtonGroup.h"
#include "server/FeatureModel.h"
#include "ui/SetTitleEvent.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

// The filters for the offers of other players. A slider at its maximum filters nothing.
class FilterOfferDetailScreen : public BaseOverlayFrameScreen {
public:
    using Filters = BuildingMarketModel::Filters;
    static constexpr EventId<const Filters&> APPLY_FILTER{"APPLY_FILTER"};

    FilterOfferDetailScreen();

    void set_isGoldTradingEnabled(bool isEnabled) {
        for (auto* const group : {_get, _pay}) group->set_isGoldTradingEnabled(isEnabled);
    }
    void set_isMarketLevelSufficientForGoldTrading(bool isSufficient) {
        for (auto* const group : {_get, _pay}) group->set_isMarketLevelSufficientForGoldTrading(isSufficient);
    }
    void set_activeFilters(const Filters& filters);

protected:
    void initialize() override {
        BaseOverlayFrameScreen::initialize();
        // Not done in the constructor, where the screen has no parent yet to which the event could
        // bubble.
        bubble(SetTitleEvent::SET_TITLE, _gettext("Filter"));
    }

private:
    template <class Slider>
    Slider* addSlider(const std::string& title, Ref<Slider> slider) {
        add<Label>(title, "BOLD ALIGN_CENTER");
        return add(std::move(slider));
    }
    void reset();
    void apply();

    FilterButtonGroup *_get, *_pay;
    KorvaSlider *_ratio, *_deliveryTime;
};

FilterOfferDetailScreen::FilterOfferDetailScreen()
    : BaseOverlayFrameScreen(column(
          {.gap = scaled(16), .padding = {scaled(10), scaled(20), scaled(20), scaled(20)}, .across = Align::stretch})) {
    auto* const groups = add<LayoutGroup>(row({.gap = scaled(20), .along = Align::center}));
    _get = groups->add<FilterButtonGroup>("market_receive");
    _pay = groups->add<FilterButtonGroup>("market_give");
    // The same resource can't be chosen on both sides: choosing it on one resets the other.
    _get->on(FilterButtonGroup::FILTER_SELECTION_CHANGED, this,
             [this](const std::string& chosen) { _pay->resetIfResourceTypeMatches(chosen); });
    // The two listeners can't call each other without end: a reset chooses one of the two values
    // for everything, and resetIfResourceTypeMatches ignores those. If wood is received and then
    // chosen as payment, the receiving side goes back to everything and it stops there.
    _pay->on(FilterButtonGroup::FILTER_SELECTION_CHANGED, this,
             [this](const std::string& chosen) { _get->resetIfResourceTypeMatches(chosen); });

    _ratio = addSlider(_gettext("Ratio"), make<KorvaSlider>(KorvaSlider::KORVA_SLIDER_MARKET_RATIO_STYLE_NAME));
    _ratio->set_gap(scaled(10));
    _ratio->set_isValueLabelEnabled(true);
    _ratio->setRange(-20, 20);
    _deliveryTime = addSlider(_gettext("Delivery time"), make<DeliveryTimeSlider>());
    // Needs both groups and both sliders, so it comes after them. It gives the controls their
    // state for filters that set_activeFilters doesn't find.
    reset();

    auto* const buttons = add<LayoutGroup>(row({.gap = scaled(20), .along = Align::center}));
    const auto addButton = [&](const char* name, std::string label, const char* style,
                               void (FilterOfferDetailScreen::*action)()) {
        auto* const button = buttons->add<KorvaButton>(std::move(label), style);
        button->set_name(name);
        button->set_width(scaled(KorvaButton::MEDIUM_WIDTH));
        button->on(TRIGGERED, this, action);
    };
    addButton("reset", _gettext("Reset"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON,
              &FilterOfferDetailScreen::reset);
    addButton("apply", _gettext("Apply the setting changes|Apply"),
              KorvaButton::STYLE_NAME_LIST_POSITIVE_BLUE_STANDARD_BUTTON, &FilterOfferDetailScreen::apply);
}

// Sets just the controls for which a filter is in the list and leaves the others as they are. A
// resource whose button is locked is passed over. The ratio is stored in another form than the
// slider's, so it is converted here and back again in apply.
void FilterOfferDetailScreen::set_activeFilters(const Filters& filters) {
    for (const auto& filter : filters) {
        if (filter->filterType == FilterData::GET) _get->set_filteredResourceType(filter->filteredResourceType);
        if (filter->filterType == FilterData::PAY) _pay->set_filteredResourceType(filter->filteredResourceType);
        if (filter->filterType == FilterData::RATIO)
            _ratio->set_currentValue(MarketRatioFormatter::calculateRawValueByRatio(filter->internalRatioForSlider));
        if (filter->filterType == FilterData::DELIVERY_TIME)
            _deliveryTime->set_currentValue(filter->deliveryTimeMinutes);
    }
}

// Changes the controls alone; the model keeps its filters until Apply is pressed.
void FilterOfferDetailScreen::reset() {
    for (auto* const group : {_get, _pay}) group->reset();
    for (auto* const slider : {_ratio, _deliveryTime}) slider->setToMaximum();
}

void FilterOfferDetailScreen::apply() {
    // Both resource filters are sent even if everything is chosen, unlike those of the sliders.
    Filters filters{FilterData::forResource(FilterData::PAY, _pay->get_filteredResourceType()),
                    FilterData::forResource(FilterData::GET, _get->get_filteredResourceType())};
    const double ratio = _ratio->get_currentValue(), minutes = _deliveryTime->get_currentValue();
    // The maximum means no limit: a ratio of 20 adds no filter, 19 adds one. In the same way 2880
    // minutes add none and 360 add one.
    if (ratio < _ratio->get_maximum())
        filters.push_back(FilterData::forRatio(MarketRatioFormatter::calculateInternalRatioByRawRatio(ratio)));
    if (minutes < _deliveryTime->get_maximum()) filters.push_back(FilterData::forDeliveryTime(toInt(minutes)));
    raise(APPLY_FILTER, filters);
}

class FilterOfferDetailScreenMediator : public Mediator {
    void preRegister() override {
        _view->set_isGoldTradingEnabled(_features->isPremiumExchangeActive);
        // Must come before the active filters are loaded. The groups start with gold locked, and a
        // stored choice of gold would be skipped by set_filteredResourceType.
        followMarketLevel();
        _view->set_activeFilters(_market->get_activeFilters());
    }

    void onRegister() override {
        // If the market can no longer trade for gold, a group that stands on gold is reset at
        // once, without waiting for Apply.
        _buildings->get_updateSignal().add(this, &FilterOfferDetailScreenMediator::followMarketLevel);
        _view->on(ResourceToggle::TRIGGERED_LOCKED, this, [this] {
            _toast->dispatch(MarketPlaceHelper::get_marketPlaceLevelInsufficentForPremiumExchangeMessage(), true);
        });
        _view->on(FilterOfferDetailScreen::APPLY_FILTER, this, [this](const BuildingMarketModel::Filters& filters) {
            // Stored before leaving, so that the model is up to date when the previous screen
            // returns.
            _market->set_activeFilters(filters);
            _navigation->to(ViewStates::BACK);
        });
    }

    void followMarketLevel() { _view->set_isMarketLevelSufficientForGoldTrading(_market->canTradeForGold()); }

    Inject<FilterOfferDetailScreen> _view;
    Inject<BuildingMarketModel> _market;
    Inject<BuildingsModel> _buildings;
    Inject<FeatureModel> _features;
    Inject<NavigationSignal> _navigation;
    Inject<ToastNotificationSignal> _toast;
};

void wireFilterOfferDetailScreen(Wiring& wiring) {
    wiring.screen<FilterOfferDetailScreen, FilterOfferDetailScreenMediator>(ViewStates::OFFER_FILTER_POPUP);
}

}  // namespace korvadia
