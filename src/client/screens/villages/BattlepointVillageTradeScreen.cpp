/*
 * Lets the player choose an amount of one resource on a slider and trades it with a village for
 * another. The mediator collects capacity, market level, stock and ratio in showMeans() and passes
 * them to set_means(), which limits the slider; calculateTradeValues() then derives both amounts
 * from the slider's value. The duration and the hymn bonus come separately, through
 * set_townSpecificData(). The trade button raises TRADE, and the mediator checks overflow, bonus
 * and ratio in that order before the trade is sent. The village must be set before the means,
 * because its resource types decide which stock counts.
 */
#include <optional>

#include "foundation/dates/DateUtils.h"
#include "messages/ErrorSignals.h"
#include "models/activities/HymnWatch.h"
#include "models/buildings/BuildingsModel.h"
#include "models/player/KeptChoices.h"
#include "models/premium/CaptainWatch.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/trade/MarketPlaceHelper.h"
#include "models/villages/StaticFarmtownDataModel.h"
#include "screens/villages/BattlepointVillageScreen.h"
#include "ui/WidgetTools.h"
#include "ui/captions/IconWithText.h"
#include "ui/sliders/KorvaSlider.h"
#include "widgets/buildings/OverlayTitle.h"
#include "widgets/trade/CapacityDisplay.h"
#include "widgets/trade/MarketResource.h"
#include "widgets/trade/TradeRatioDisplay.h"

namespace korvadia {

// Trades resources of the active town for those of the village.
class BattlepointVillageTradeScreen : public BattlepointVillageScreen {
public:
    static constexpr EventId<const BattlepointVillageTradeData&> TRADE{"trade"};

    // What the active town has for a trade.
    struct Means {
        // showMeans() fills this struct by position, so the three ints could be swapped without a
        // compile error.
        int availableCapacity = 0, maximumCapacity = 0, marketLevel = 0;
        Ref<ResourcesVo> resources = make<ResourcesVo>(0, 0, 0);
        double tradeRatio = 0;
    };

    BattlepointVillageTradeScreen();

    void set_village(const Village& village) override;
    // The lower limit is at least 1, so that a town with nothing to give never counts as able to
    // trade: 0 >= 1 fails, where 0 >= 0 would pass.
    void setTradeMinMaxValues(int least, int most) { _least = std::max(1, least), _most = most; }
    // `isChoiceNew`: chooses the amount that was set last or, if there is none, the largest possible amount
    void set_means(Means means, bool isChoiceNew);
    // While the slider is disabled it is set to 0, so the kept amount answers instead.
    double get_choice() const { return _slider->get_isEnabled() ? _slider->get_currentValue() : _chosen; }
    // Waits in _nextChoice until the next set_means() with isChoiceNew takes it.
    void set_choice(double amount) { _nextChoice = amount; }
    const MarketResource& get_purchase() const { return *_get; }
    // The percentage is taken of the received amount, in double because the int product could
    // overflow. 500 received at 20 percent gives 100.
    int get_bonus() const { return boundedInt(double(_get->get_amount()) * _bonus / 100); }  // comes on top of it
    int get_bonusPercent() const { return _bonus; }
    void set_townSpecificData(const TownSpecificData& data);

private:
    int maxTradableAmount() const;
    std::string hint() const;
    void calculateTradeValues();

    Means _means;
    int _farmtownId = 0, _least = 1, _most = 0, _bonus = 0;
    double _chosen = 0;  // the chosen amount, which is kept while no trade is possible
    std::optional<double> _nextChoice;

    CapacityDisplay* _capacity;
    MarketResource *_pay, *_get;
    TradeRatioDisplay* _ratio;
    Label *_hymn, *_hint;
    KorvaSlider* _slider;
    IconWithText* _duration;
    KorvaButton* _trade;
};

BattlepointVillageTradeScreen::BattlepointVillageTradeScreen() {
    _capacity = _scrollContainer->add<CapacityDisplay>();

    auto* const terms = _scrollContainer->add<LayoutGroup>(row({.gap = scaled(20), .across = Align::end}));
    terms->add<AssetLoadedImage>("market_give");
    _ratio = terms->add<TradeRatioDisplay>();
    _ratio->anchor().percentWidth(100);
    terms->add<AssetLoadedImage>("market_receive");
    auto* const goods =
        _scrollContainer->add<LayoutGroup>(row({.gap = scaled(14), .across = Align::stretch, .isDistributed = true}));
    _pay = goods->add<MarketResource>();
    _get = goods->add<MarketResource>();
    _hymn = _scrollContainer->add<Label>("", "ALIGN_CENTER BOLD");
    setShown(*_hymn, false);

    _slider = _scrollContainer->add<KorvaSlider>(KorvaSlider::KORVA_SLIDER_DEFAULT_STYLE_NAME);
    _slider->set_gap(scaled(10));
    _slider->on(CHANGE, this, [this](Event& event) {
        event.stop();
        calculateTradeValues();
    });
    _hint = _scrollContainer->add<Label>("", "MULTILINE ALIGN_CENTER");

    auto* const foot = _scrollContainer->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::center}));
    _duration = foot->add<IconWithText>();
    _duration->set_iconTextureName("subscreen_time_icon");
    _duration->set_text(DateUtils::convertDurationIntoDurationWithLabels("10:00:00"));
    _trade = foot->add<KorvaButton>(_gettext("verb|Trade"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _trade->set_width(scaled(KorvaButton::MEDIUM_WIDTH));
    _trade->set_name("trade");
    // Sends the village's id with the amount; the mediator reads that id back as townId.
    _trade->on(TRIGGERED, this,
               [this] { raise(TRADE, BattlepointVillageTradeData{_farmtownId, toInt(_slider->get_currentValue())}); });
}

void BattlepointVillageTradeScreen::set_village(const Village& village) {
    BattlepointVillageScreen::set_village(village);
    if (!village.farmtownData) return;
    _farmtownId = village.farmtownData->farmtownId;
    _pay->set_resourceType(village.farmtownData->youPayResourceType);
    _get->set_resourceType(village.farmtownData->youGetResourceType);
}

void BattlepointVillageTradeScreen::set_townSpecificData(const TownSpecificData& data) {
    _duration->set_text(DateUtils::getDurationWithLabels(data.tradeDuration));
    // The bonus has to be stored before calculateTradeValues(), which writes it into the hymn
    // line.
    _bonus = data.hymnToAphroditeTradeBonus;
    setShown(*_hymn, _bonus > 0);
    calculateTradeValues();
}

int BattlepointVillageTradeScreen::maxTradableAmount() const {
    // The tightest of the three limits wins: with a rule of 3000, a free capacity of 2500 and a
    // stock of 1200, it is 1200.
    return std::min({_most, _means.availableCapacity, _means.resources->getResourceAmount(_pay->get_resourceType())});
}

void BattlepointVillageTradeScreen::set_means(Means means, bool isChoiceNew) {
    _means = std::move(means);
    const bool hasMarket = _means.marketLevel > 0, canTrade = hasMarket && maxTradableAmount() >= _least;
    const int most = canTrade ? maxTradableAmount() : 0;
    // Read before the slider is changed below, since get_choice() asks the slider. A new choice
    // without a set amount starts from _most and is cut to the possible amount further down. If
    // 800 is chosen and the stock falls below _least, 800 stays in _chosen while the slider is set
    // to 0, and it comes back once the stock allows it.
    _chosen = isChoiceNew ? std::exchange(_nextChoice, {}).value_or(_most) : get_choice();
    _capacity->setCapacities(_means.availableCapacity, _means.maximumCapacity);
    _ratio->setTradeRatio(1, _means.tradeRatio);

    _slider->set_isEnabled(canTrade);
    _slider->set_step(MarketPlaceHelper::getSliderStepByMaximum(most));
    // When no trade is possible the range is 0 to 0, as _least would lie above most.
    _slider->setRange(canTrade ? _least : 0, most);
    _slider->set_currentValue(std::min<double>(_chosen, most));
    setShown(*_slider, hasMarket);
    setShown(*_duration, canTrade);
    setShown(*_trade, hasMarket);
    _trade->set_isEnabled(canTrade);
    _hint->set_text(hint());
    _hint->set_fontColor(hasMarket ? TextFormatPool::INK : TextFormatPool::DARK_RED);
    _hint->set_align(TextAlign::center);
    calculateTradeValues();
}

std::string BattlepointVillageTradeScreen::hint() const {
    const bool lacksGoods = _means.resources->getResourceAmount(_pay->get_resourceType()) < _least;
    const bool lacksCapacity = _means.availableCapacity < _least;
    // The missing market comes first, as no trade is possible without it. With _least at 100, a
    // stock of 50 and a capacity of 80 give the combined message, and a capacity of 500 gives the
    // one about resources.
    if (_means.marketLevel <= 0) return _gettext("Requires a marketplace in your city.");
    if (lacksGoods && lacksCapacity) return _gettext("Not enough trade capacity and resources.");
    if (lacksGoods) return _gettext("Insufficient resources");
    return lacksCapacity ? _gettext("Not enough trading capacity")
                         : _gettext("Adjust the amount of goods with the slider.");
}

void BattlepointVillageTradeScreen::calculateTradeValues() {
    // 400 paid at a ratio of 1.25 gives 500 received.
    const int paid = toInt(_slider->get_currentValue()), received = boundedInt(paid * _means.tradeRatio);
    _pay->set_amount(paid);
    _get->set_amount(received);
    // get_bonus() reads the amount of _get, so this follows set_amount().
    _hymn->set_text(_gettext("Hymn To Aphrodite: + %1s", get_bonus()));
    _capacity->set_secondFillValue(paid);
}

// Renews the means after changes to resources, capacity, buildings or the relation and keeps the
// player's amount then; only showForTown() starts a new choice.
class BattlepointVillageTradeScreenMediator : public BattlepointVillageScreenMediator<BattlepointVillageTradeScreen> {
    void onRegister() override {
        // Added before the base class adds its own NAVIGATE handler at the end of onRegister().
        // That one leads to showMeans(true), which uses up an amount passed to set_choice().
        _view->on(BaseOverlayFrameScreen::NAVIGATE, this, [this](const Ref<NavigationChain>& chain) {
            _choices->restore(*_view, chain->targetAs<BattlepointVillageNavigationTarget>()->selectedFarmTownId);
        });
        _view->on(BattlepointVillageTradeScreen::TRADE, this, [this](const BattlepointVillageTradeData& trade) {
            // The steps are defined from last to first, because each captures its successor. Bonus
            // and ratio are taken when the button is pressed, and only a worse value fails the
            // test: with 20 percent shown, 25 passes and 10 doesn't.
            const auto hasBonus = [bonus = _view->get_bonusPercent()](Json terms) {
                return TownSpecificData::parse(terms).hymnToAphroditeTradeBonus >= bonus;
            };
            // the news needn't tell that the ratio has fallen
            const auto hasRatio = [this, ratio = getRatio()](Json all) {
                // The answer goes to the model first, so that getRatio() compares the fresh ratio
                // with the captured one. hasVillage() comes before it, because getRatio()
                // dereferences the relation.
                relations->take(all);
                return hasVillage() && getRatio() >= ratio;
            };
            const Callable<> order(this, [=, this] { relations->trade(trade.townId, trade.tradeAmount); });
            const Callable<> checkRatio(
                this, [=, this] { _checkedOrders->send(FarmtownRelationsModel::askForAll(), hasRatio, order); });
            const Callable<> send(this, [=, this] {
                _checkedOrders->send(FarmtownRelationsModel::askForTerms(trade.townId), hasBonus, checkRatio);
            });
            const MarketResource& purchase = _view->get_purchase();
            // The overflow check has to count the bonus too: 500 bought plus a bonus of 100 are
            // checked as 600.
            const int received = boundedInt(double(purchase.get_amount()) + _view->get_bonus());
            _overflow->dispatch(CheckResourceOverflowData::forTrade(purchase.get_resourceType(), received, send));
        });
        relations->townSpecificDataReceivedSignal.add(
            this, [this](const TownSpecificData& data) { _view->set_townSpecificData(data); });
        relations->tradeCompleteSignal.add(this, [this] {
            showMeans(false);
            relations->read();  // for the new ratio
        });
        _readAgain->add(this, [this] {
            relations->read();
            readTerms();
        });
        _hymns.start([this] { readTerms(); });
        _captain.start([this] { readTerms(); });  // the captain makes traders faster
        towns->resourceUpdateSignal.add(this, [this] { showMeans(false); });
        towns->get_updateSignal().add(this, [this](const TownUpdateData& update) {
            if (update.get_hasTradeCapacityUpdated()) showMeans(false);
        });
        _buildings->get_updateSignal().add(this, [this] { showMeans(false); });
        BattlepointVillageScreenMediator::onRegister();
    }
    void onDispose() override { _choices->keep(*_view); }

    void readTerms() { relations->getTownSpecificData(farmtownId); }
    void showForTown() override {
        readTerms();
        // The limits go in before showMeans(true), as set_means() compares against them.
        _view->setTradeMinMaxValues(_rules->get_minTradingCapacity(), _rules->get_maxTradingCapacity());
        showMeans(true);
    }
    void onFarmtownRelationUpdated() override {
        BattlepointVillageScreenMediator::onFarmtownRelationUpdated();
        showMeans(false);
    }

    bool hasOffice() const { return _buildings->getBuildingLevelFor(towns->get_activeTownId(), "trade_office") > 0; }
    // The office bonus is added to the ratio, not multiplied: 1.0 and 0.25 give 1.25. The relation
    // must exist.
    double getRatio() const {
        return get_relation()->tradeRatio + (hasOffice() ? _trading->tradeOfficeTradeRatioBonus : 0);
    }

    void showMeans(bool isChoiceNew) {
        const auto town = towns->get_activeTown();
        // Signals can arrive before a village is chosen or while no town is active; the view then
        // keeps its last state.
        if (!hasVillage() || !town) return;
        const int market = _buildings->getBuildingLevelFor(town->id, "market");
        _view->set_means({town->availableTradeCapacity, _trading->getMaxCapacity(hasOffice(), market), market,
                          town->resources, getRatio()},
                         isChoiceNew);
    }

    Inject<BuildingsModel> _buildings;
    CaptainWatch _captain;
    Inject<KeptChoices> _choices;
    HymnWatch _hymns;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<ReadAgainSignal> _readAgain;
    Inject<StaticFarmtownDataModel> _rules;
    Inject<StaticTradeDataModel> _trading;
};

void wireBattlepointVillageTradeScreen(Wiring& wiring) {
    wiring.screen<BattlepointVillageTradeScreen, BattlepointVillageTradeScreenMediator>(
        ViewStates::BATTLEPOINT_VILLAGE_TAB_SCREEN / "BattlepointVillageTradeScreen");
}

}  // namespace korvadia
