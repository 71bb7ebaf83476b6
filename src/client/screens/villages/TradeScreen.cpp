/*
 * Lets the player pay one resource to a village and get another at a fixed ratio. The mediator
 * loads a FarmTownTrade, and refreshData() fills the capacity bar, the exchange and the travel
 * times from it. The player picks the payment in the footer, and the bottom button writes it into
 * that same trade object and dispatches tradeSignal. The mediator then works out the goods to be
 * received and sends the trade through the overflow check. A successful trade leads to a reload,
 * since capacity has changed.
 */
#include "messages/ViewStates.h"
#include "models/player/KeptChoices.h"
#include "models/premium/CaptainWatch.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/villages/FarmTownModel.h"
#include "screens/villages/FarmTownScreen.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/times/TravelTimes.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/amounts/ExchangeRate.h"

namespace korvadia {

// Trades with a village, at the village's ratio and with the active town's merchants.
class TradeScreen : public FarmTownScreen {
public:
    // The error text and choosePayment() use the same limit, so the amount can't be picked while
    // the screen says that capacity is lacking.
    static constexpr int LEAST_CAPACITY = 100;

    TradeScreen()
        : FarmTownScreen(_gettext("verb|Trade"),
                         _gettext("Your farming village is not on the same island as your active city."), ERROR_STYLE) {
        _terms = _parts->add<LayoutGroup>(column({.gap = scaled(24), .across = Align::stretch}));
        _terms->add<SectionHeading>(_gettext("Capacity"));
        _capacity = _terms->add<ProgressBarWithText>("barracks-progress-bar-name");
        _capacity->set_touchable(false);

        _exchange = addCentred<ExchangeRate>(*_terms);
        _exchange->set_isYouPayOnLeftSide(true);
        _exchange->set_triggeredSelection(ExchangeRate::YOU_PAY_SELECTION);
        _exchange->get_youPayAmountSelection().set_name("pay");
        _exchange->set_youPayTitle(_gettext("You pay"));
        _exchange->set_youGetTitle(_gettext("You get"));
        // Only the payment can be chosen. A tap on the other side is ignored, as that amount
        // follows from the ratio.
        _exchange->on(ExchangeRate::TRADE_SELECTION_TRIGGERED, this, [this](bool isYouGet) {
            if (!isYouGet) choosePayment();
        });
        // Keeps the amount to be received in step while the player changes the payment in the
        // footer.
        _footer->on(CHANGE, this, [this] { _exchange->updateAmountAccordingToRatio(); });
        _footer->set_steps(50);
        _times = _terms->add<TravelTimes>();
    }

    int get_choice() const { return _exchange->get_youPayAmountSelection().get_value(); }
    void set_choice(int payment) { _exchange->get_youPayAmountSelection().set_value(payment); }

    Signal<Ref<FarmTownTrade>> tradeSignal;

private:
    static constexpr const char* ERROR_STYLE = "ALIGN_CENTER LIGHT_RED_TEXT TRAJAN MEDIUM_GLOW MULTILINE";

    // The marketplace comes first, because a town with no capacity at all would otherwise be told
    // that it has too little. With a maxCapacity of 500, 80 free is an obstacle and 100 is not.
    std::string obstacleTo(const FarmTownTrade& trade) const {
        if (trade.maxCapacity <= 0) return _gettext("Your active city doesn't have a marketplace ");
        return trade.availableCapacity < LEAST_CAPACITY ? _gettext("Not enough capacity available.") : "";
    }

    void choosePayment() {
        const auto trade = _data.object<FarmTownTrade>();
        // The exchange can be tapped before any trade has arrived, so the data is checked here as
        // well.
        if (!trade || trade->availableCapacity < LEAST_CAPACITY) return;
        AmountSelection& payment = _exchange->get_youPayAmountSelection();
        // The lower limit is set on the footer itself, while the upper one goes along with
        // chooseAmount().
        _footer->set_minAmount(trade->minTradingSum);
        chooseAmount(payment, payment.get_imageTextureId(), trade->maxTradingSum);
    }

    void refreshData() override {
        FarmTownScreen::refreshData();
        const FarmTownTrade& trade = *_data.object<FarmTownTrade>();
        _capacity->set_maximum(trade.maxCapacity);
        _capacity->set_value(trade.availableCapacity);
        _capacity->set_text(std::to_string(trade.availableCapacity) + " / " + std::to_string(trade.maxCapacity));
        // There are no buttons to choose the resources, as the village sets both.
        AmountSelection& payment = _exchange->get_youPayAmountSelection();
        payment.set_imageTextureId(trade.get_youPayResourceIconTextureName());
        // A payment chosen or restored earlier may exceed what is possible now: 500 becomes 300 if
        // maxTradingSum is 300. A smaller payment stays as it is.
        payment.set_value(std::min(payment.get_value(), trade.maxTradingSum));
        _exchange->get_youGetAmountSelection().set_imageTextureId(trade.get_youGetResourceIconTextureName());
        _exchange->set_fixedRatio(trade.get_tradeRatio());
        // Has to follow the payment and the ratio, as the amount to be received is worked out from
        // both.
        _exchange->updateAmountAccordingToRatio();
        _times->set_duration(trade.duration);

        // Without a marketplace all the terms are hidden and only the message is left. With too
        // little free capacity they stay visible beside it.
        setShown(*_terms, trade.maxCapacity > 0);
        set_obstacle(obstacleTo(trade));
    }

    void onBottomButtonTriggered() override {
        const auto trade = _data.object<FarmTownTrade>();
        if (!trade) return;
        // The payment is stored in the trade itself, where the mediator reads it when the signal
        // arrives.
        trade->youPayResourceAmount = get_choice();
        tradeSignal.dispatch(trade);
    }

    LayoutGroup* _terms;
    ProgressBarWithText* _capacity;
    ExchangeRate* _exchange;
    TravelTimes* _times;
};

class TradeScreenMediator : public FarmTownMediator<TradeScreen> {
    void onRegister() override {
        // The kept payment is put back before an answer comes, and refreshData() then lowers it if
        // this village allows less.
        _choices->restore(*_view, get_targetId());
        _signals->add(FarmTownsSignalMap::ON_UPDATE_TRADE_DATA, this,
                      [this](const Ref<FarmTownTrade>& trade) { show(trade->farmTownName, trade); });
        _signals->add(FarmTownsSignalMap::ON_TRADE_SUCCESS, this, [this] { reload(); });
        _view->tradeSignal.add(this, [this](const Ref<FarmTownTrade>& trade) {
            // The type of the goods comes from these details, and the overflow check can't be
            // asked without it.
            if (!trade->farmTownDetailData) return;
            const Callable<> send(this, [=, this] { _farmTowns->trade(*trade); });
            const std::string& goods = trade->farmTownDetailData->tradeData.get_youGetResourceType();
            // The town receives the payment times the ratio: 101 paid at 1.25 is 126.25, which is
            // checked as 126.
            const int amount = boundedInt(roundNearest(trade->youPayResourceAmount * trade->get_tradeRatio()));
            _overflow->dispatch(CheckResourceOverflowData::forTrade(goods, amount, send));
        });
        _towns->get_updateSignal().add(this, [this](const TownUpdateData& update) {
            // Loads again only if the active town's own trade capacity has changed and that town
            // is on the village's island.
            if (update.elementId == _towns->get_activeTownId() && update.get_hasTradeCapacityUpdated() &&
                isOnActiveIsland())
                load();
        });
        _captain.start([this] { readQuietly(); });  // the captain makes traders faster
        FarmTownMediator::onRegister();
    }
    void onDispose() override { _choices->keep(*_view); }
    void load() override { _farmTowns->getFarmTownTradeData(get_target()); }

    CaptainWatch _captain;
    Inject<KeptChoices> _choices;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<FarmTownModel> _farmTowns;
    Inject<FarmTownsSignalMap> _signals;
};

void wireTradeScreen(Wiring& wiring) {
    wiring.holderScreen<TradeScreen, TradeScreenMediator>(ViewStates::FARMTOWN, "trade");
}

}  // namespace korvadia
