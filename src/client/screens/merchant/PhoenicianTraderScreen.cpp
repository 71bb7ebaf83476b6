/*
 * Shows where the merchant is and, while he is in the active town, what he offers. The mediator
 * requests his data, and each answer goes through onTrader(), which sets the town first and then
 * passes the data to the screen's refreshData(). That shows either the offers with the dismiss
 * button or the ribbon for summoning him, never both. A tap on an offer opens the detail screen,
 * while summoning asks for confirmation of the gold price first. The mediator also remembers where
 * the offers were last seen, to announce his departure.
 */
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringUtils.h"
#include "messages/Announcements.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/premium/PremiumModel.h"
#include "models/town/DataResources.h"
#include "models/town/TownModel.h"
#include "models/trade/PhoenicianTraderModel.h"
#include "models/units/DataUnits.h"
#include "ui/WidgetTools.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/lists/BaseList.h"
#include "ui/times/ServertimeLabel.h"
#include "widgets/buildings/OfferRow.h"
#include "widgets/holder/ActionScreen.h"
#include "widgets/holder/ReadingMediator.h"

namespace korvadia {

// A good with its amount in stock, and the price of a single one.
class PhoenicianGoodItemRenderer : public OfferRow<PhoenicianTraderGoodVO> {
    void show(const PhoenicianTraderGoodVO& good) override {
        // Goods are units or resources under one kind of id. If no unit has it, the name is looked
        // up among the resources.
        const auto unit = DataUnits::getUnitByID(good.offerName);
        set_name("offer");
        showOffer(unit ? unit->name : DataResources::getTypeString(good.offerName), good.offerTextureId, true, false);
        _picture->set_amountText(std::to_string(good.offerAmount));
        _costIcon->set_textureName(good.listItemCostTextureId);
        // Only the displayed text is rounded; the good keeps its exact ratio, which the detail
        // screen calculates with.
        _price->set_text(StringUtils::toRoundedString(good.costRatio, 2));
    }

    // The icon and price are added to this group as the members are initialized, so it has to be
    // declared before them.
    LayoutGroup* _cost = _texts->add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
    AssetLoadedImage* _costIcon = _cost->add<AssetLoadedImage>("phoenician_wood");
    Label* _price = _cost->add<Label>("", "BEIGE_TEXT");
};

// Tells where the Phoenician merchant is, and lists his offers while he is in the active town. From elsewhere he can be
// summoned to a town with a harbor.
class PhoenicianTraderScreen : public ActionScreen {
public:
    // DETAIL must equal the SCREEN_ID of PhoenicianTraderDetailScreen, or a tap on an offer won't
    // find it.
    static constexpr const char *SCREEN_ID = "phoenicianTraderScreen", *DETAIL = "phoenicianTraderDetailScreen";

    PhoenicianTraderScreen() : ActionScreen(_gettext("Summon the merchant")) {
        _picture = addCentred<AssetLoadedImage>(*_parts, "");
        _picture->resize(scaled(210), scaled(224));  // small enough to leave the offers in sight
        _description = _parts->add<Label>("", "BEIGE_TEXT MULTILINE ALIGN_CENTER");

        _stay = _parts->add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
        _stay->add<SectionHeading>(_gettext("Offers"));
        _offers = _stay->add<BaseList>();
        _offers->set_layout(column({.across = Align::stretch}));
        _offers->set_isSelectable(false);
        _offers->set_rowClass<PhoenicianGoodItemRenderer>();
        // The good itself is passed on under "tradeData", the name that the detail screen's
        // setProperty() looks for.
        _offers->on(PhoenicianGoodItemRenderer::TAPPED, this, [this](Ref<PhoenicianTraderGoodVO> good) {
            onChangeScreenSignal.dispatch(DETAIL, {{"tradeData", good}});
        });
        _departure = _stay->add<DurationLabel>(_gettext("Merchant's departure"));
        // The casts give both labels one type, as a list in braces needs for the loop.
        for (DurationLabel* const label : {_departure, static_cast<DurationLabel*>(_stay->add<ServertimeLabel>())})
            label->set_lineVisibility(true);
        auto* const dismiss = _stay->add<ActionRibbon>(_gettext("Dismiss merchant"))->button;
        dismiss->set_name("dismiss");
        dismiss->on(TRIGGERED, this, [this] { dismissSignal.dispatch(); });
        // Both parts stay hidden until the first data tells which one applies, so that the wrong
        // button can't be tapped meanwhile.
        for (DisplayObject* const part : {static_cast<DisplayObject*>(_stay), static_cast<DisplayObject*>(_ribbon)})
            setShown(*part, false);
    }

    // Doesn't redraw anything. It has to be called before new data is shown, since refreshData()
    // compares the merchant's place with this town.
    void set_currentTownId(int townId) { _townId = townId; }

    Signal<> dismissSignal, callForGoldSignal;

private:
    void refreshData() override {
        const auto trader = _data.object<PhoenicianTraderDataVO>();
        if (!trader) return;  // the harbor also passes data for its other screens
        // Decides on its own between the two states of the screen: text, visible part and obstacle
        // all follow from it.
        const bool isHere = trader->isTraderInTown(_townId);
        _picture->set_textureName(trader->traderImageTextureId);
        _description->set_text(describe(*trader, isHere));
        _offers->refresh(trader->goods);
        _departure->set_text("~ " + DateUtils::getColloquialDateWithServerTime(
                                        DateUtils::createDateFromTimestamp(trader->departureTimeUTC), true));
        setShown(*_stay, isHere);
        setShown(*_ribbon, !isHere);
        // Summoning needs a harbor of at least level 1 in this town. At level 0 the button gets
        // the reason instead; while the merchant is here the ribbon is hidden, so there is no
        // obstacle to name.
        set_obstacle(isHere || trader->currentHarbourLevel > 0
                         ? ""
                         : _gettext("The merchant can't be summoned to this city because it doesn't have a harbor."));
    }

    // The order matters: a travelling merchant is described by destination and arrival, then any
    // state other than IN_TOWN by the text that comes with the data. Only after that is it certain
    // that he is in a town, and isHere picks between naming it and his greeting.
    static std::string describe(const PhoenicianTraderDataVO& trader, bool isHere) {
        if (trader.state == PhoenicianTraderDataVO::TRAVELLING)
            return _gettext("The Phoenician merchant is currently on his way to %1s.", trader.nextTownName) + "\n\n" +
                   _gettext("Arrival: %1s", DateUtils::getColloquialDate(trader.arrivalTimeUTC));
        if (trader.state != PhoenicianTraderDataVO::IN_TOWN) return trader.description;
        if (!isHere) return _gettext("The Phoenician merchant is currently in %1s.", trader.currentTownName);
        return _gettext(
            "Greetings, %1s, my name is Zozivuvi. I bring you noble warriors from distant lands and offer you "
            "merchandise at excellent prices. Go ahead and take a look.",
            trader.playerName);
    }

    void onBottomButtonTriggered() override { callForGoldSignal.dispatch(); }

    int _townId = 0;
    AssetLoadedImage* _picture;
    Label* _description;
    LayoutGroup* _stay;  // only shown while the merchant is here
    BaseList* _offers;
    DurationLabel* _departure;
};

class PhoenicianTraderMediator : public ReadingMediator<BaseMediator<PhoenicianTraderScreen>> {
    using Self = PhoenicianTraderMediator;
    using Signals = PhoenicianTraderSignalMap;

    void onRegister() override {
        // Takes over the note left by the detail screen and clears it, so that one departure is
        // announced only once. Without a note this is 0, and the first answer stays silent if he
        // is away.
        _offersSeenIn = std::exchange(_trader->leftWhileTradingIn, 0);
        // Loading, summoning and dismissing all bring the trader's full data, so one handler
        // serves them.
        for (const auto news :
             {Signals::ON_INITIAL_DATA_LOADED, Signals::ON_TRADER_CALLED, Signals::ON_TRADER_DISMISSED})
            _signals->add(news, this, &Self::onTrader);
        // An update only says that something has changed; the data itself is requested anew.
        _trader->get_updateSignal().add(this, [this] { _trader->getInitialData(); });
        _view->dismissSignal.add(this, [this] {
            if (!_towns->tellsOfConquest()) _trader->dismissTrader();
        });
        _view->callForGoldSignal.add(this, &Self::onCall);
        // Comes last, so that the handlers above are in place for whatever the base class sets
        // off.
        ReadingMediator::onRegister();
    }
    void request() override { _trader->getInitialData(); }

    void onTrader(Ref<PhoenicianTraderDataVO> trader) {
        const int townId = _towns->get_activeTownId();
        _view->set_currentTownId(townId);
        show(trader);
        const bool isHere = trader->isTraderInTown(townId);
        // The exchange stores the new state on every call and gives back the old one. If the
        // offers were seen in town 7 and he is gone from 7, it returns 7 and the message follows.
        // If the player has switched from 7 to 9, it returns 7, which isn't 9, and nothing is
        // said. While he is here the method also ends.
        if (std::exchange(_offersSeenIn, isHere ? townId : 0) != townId || isHere) return;
        _toast->dispatch(_gettext("The Phoenician merchant has left."), true);
        // a button that costs gold has taken the offers' place, and a tap may still be meant for them
        _unasked->dispatch();
    }

    // Only asks the question. The gold is spent in the callback, once the dialog calls it.
    void onCall() {
        if (_towns->tellsOfConquest()) return;
        const int price = _premium->immediateCallPhoenicianSalesmanCost;
        const auto question = make<PremiumDialogData>(
            GoldSpending::IMMEDIATE_CALL_PHOENICIAN_SALESMAN, _gettext("Summon Phoenician merchant"),
            _ngettext("Summon the Phoenician merchant to the current city for %s gold?",
                      "Summon the Phoenician merchant to the current city for %s gold?", price),
            Callable<>(this, [this] { _trader->callForGold(); }));
        // The same price is used for the text and for the dialog's amount, so the two can't differ
        // even if the model's price changes while the dialog is open.
        question->goldAmount = price;
        _showDialog->dispatch(question);
    }

    int _offersSeenIn = 0;  // the town in which the player last saw the offers; 0: the merchant wasn't there
    Inject<PhoenicianTraderModel> _trader;
    Inject<PhoenicianTraderSignalMap> _signals;
    Inject<PremiumModel> _premium;
    Inject<ShowDialogSignal> _showDialog;
    Inject<ToastNotificationSignal> _toast;
    Inject<TownModel> _towns;
    Inject<UnaskedSignal> _unasked;
};

void wirePhoenicianTraderScreen(Wiring& wiring) {
    // Placed under the harbor's view state, like the detail screen, so that each can switch to the
    // other by its screen id.
    wiring.holderScreen<PhoenicianTraderScreen, PhoenicianTraderMediator>(ViewStates::BUILDING_HARBOUR,
                                                                          PhoenicianTraderScreen::SCREEN_ID);
}

}  // namespace korvadia
