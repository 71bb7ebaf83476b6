/*
 * Trades resources for gold at the exchange of the active town's ocean. Two PremiumExchangeCards
 * share a card that turns, and their events carry the order to the mediator, which asks the
 * exchange model for an estimate or an offer. Goods are shown only if the model's data belong to
 * the active town's ocean. Turning the card or a new read() resets the player's inputs in the
 * model, and PREMIUM_EXCHANGE_RESET empties both sides.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ShowDialogSignal.h"
#include "messages/TextLinkFollowedSignal.h"
#include "messages/ViewStates.h"
#include "models/player/KeptChoices.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/trade/DataMarket.h"
#include "models/trade/MarketSignalMap.h"
#include "screens/market/BaseMarketTabScreen.h"
#include "screens/market/PremiumExchangeCard.h"
#include "screens/market/PremiumExchangeDialogs.h"
#include "screens/market/TradeCapacityBar.h"
#include "ui/WidgetTools.h"
#include "ui/frames/RevolvableCard.h"
#include "ui/notices/RetryNote.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

// The gold exchange of the active town's ocean: a card that buys on one side and sells on the other.
class MarketPremiumExchangeScreen : public BaseMarketTabScreen {
public:
    static constexpr EventId<> OPEN_RULES_TRIGGER{"OPEN_RULES_TRIGGER"};  // bubbles

    MarketPremiumExchangeScreen() : BaseMarketTabScreen(_gettext("Gold exchange")) {
        auto* const parts = _content->add<KorvaScrollContainer>(
            column({.gap = scaled(10), .padding = {0, 0, scaled(40), 0}, .across = Align::stretch}));
        parts->anchor().percentHeight(100);
        parts->set_gradients(make<SimpleScrollerGradients>());
        auto* const head = parts->add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
        _ocean = head->add<TitleWithOrnamentalLine>("MEDIUM_TEXT BOLD");
        _ocean->set_isOrnamentPointingUp(true);
        _ocean->anchor().percentWidth(100);
        auto* const rules = head->add<KorvaButton>("BUTTON_INFO");
        rules->set_name("rules");
        rules->set_customTriggered(OPEN_RULES_TRIGGER);
        _capacity = parts->add<TradeCapacityBar>();
        _retry = parts->add<RetryNote>("BLACK_TEXT");
        _card = parts->add<RevolvableCard>();
        _card->set_isAsHighAsContent(true);
        // get_choice() and set_choice() rely on buying being the front and selling the back.
        _card->set_frontContent(_buying);
        _card->set_backContent(_selling);
        // With no goods, the card stays hidden until showExchange() brings some.
        showGoods({});
    }

    void showGoods(const PremiumExchangeModel::Goods& goods) {
        _card->set_visible(!goods.empty());
        // Both sides get the goods, so the one behind is up to date when the card turns.
        for (auto& card : {_buying, _selling}) card->showGoods(goods);
    }
    void clearOrder() {
        for (auto& card : {_buying, _selling}) card->clear();
    }
    void offerRetry(bool hasFailed) override { setShown(*_retry, hasFailed); }
    void showMeans(const TownVo& town) {
        _ocean->set_text(_gettext("Ocean %1s exchange", town.seaId));
        _capacity->show(town);
        for (auto& card : {_buying, _selling}) card->showMeans(town);
    }
    // Only the buying side gets the gold, since that's where it is spent.
    void set_playerGold(int gold) { _buying->set_playerGold(gold); }
    // The price goes to the side that the order's type names, not to the one on view.
    void set_estimatedPrice(const PremiumExchangeOrder& order, int gold) {
        (order.type == PremiumExchangeOrder::BUY ? _buying : _selling)->set_estimatedPrice(gold);
    }
    void showTradeNotAvailable(int neededLevel) {
        showHint(_gettext("Gold exchange not available"),
                 _gettext("To use the Gold exchange you need to upgrade your marketplace to level %1s.", neededLevel));
    }
    RevolvableCard& get_card() const { return *_card; }

    // Takes the order of the side on view; what stands on the other side is left out.
    PremiumExchangeOrder get_choice() const {
        return (_card->get_currentSide() == RevolvableCard::SIDE_FRONT ? _buying : _selling)->get_order();
    }
    void set_choice(const PremiumExchangeOrder& order) {
        const bool isBuying = order.type == PremiumExchangeOrder::BUY;
        // Only a sale turns the card, so this counts on the front being on view, as on a fresh
        // screen.
        if (!isBuying) _card->showBack();
        (isBuying ? _buying : _selling)->set_order(order);
    }

private:
    const Ref<PremiumExchangeCard> _buying = make<PremiumExchangeCard>(true),
                                   _selling = make<PremiumExchangeCard>(false);
    TitleWithOrnamentalLine* _ocean;
    TradeCapacityBar* _capacity;
    RetryNote* _retry;
    RevolvableCard* _card;
};

class MarketPremiumExchangeMediator : public MarketTabMediator<MarketPremiumExchangeScreen> {
    using Self = MarketPremiumExchangeMediator;

    void onRegister() override {
        _signals->add(MarketSignalMap::PREMIUM_EXCHANGE_UPDATE, this, &Self::showExchange);
        _signals->add(MarketSignalMap::PREMIUM_EXCHANGE_RESET, this, [this] {
            _view->clearOrder();
            showExchange();
        });
        _ledger->get_updateSignal().add(this, &Self::showGold);
        // The estimate makes a round: the card sends its order when the input changes, the model
        // works out the price, and the view hands it back to the card of that type.
        _view->on(PremiumExchangeCard::USER_INPUT_UPDATED, this, [this](const PremiumExchangeOrder& order) {
            _view->set_estimatedPrice(order, _exchange->getEstimatedPrice(order));
        });
        _view->on(PremiumExchangeCard::FIND_BEST_RATES_TRIGGER, this, [this](const PremiumExchangeOrder& order) {
            _exchange->requestOffer(order, PremiumExchangeModel::MAIN_SOURCE);
        });
        _view->on(PremiumExchangeCard::NO_GOLD_TRIGGER, this, [this] {
            _navigation->to(ViewStates::BUY_GOLD_VIEW);
            _followed->dispatch(nullptr);
        });
        _view->on(MarketPremiumExchangeScreen::OPEN_RULES_TRIGGER, this, [this] {
            _showDialog->dispatch(make<PremiumExchangeRulesDialogData>(
                DateUtils::getHumanReadableDuration(_rules->premiumExchangeTradeDuration)));
        });
        _view->get_card().on(RevolvableCard::REVOLVE_COMPLETE, this, [this] { _exchange->resetPlayerInputs(); });
        // The signal only tells of later changes, so the present gold is shown by hand.
        showGold();
        _choices->restore(*_view);
        MarketTabMediator::onRegister();
        waitFor([this] { _exchange->read(); });
    }

    void onDispose() override { _choices->keep(*_view); }

    void read() override {
        _exchange->resetPlayerInputs();
        // The exchange belongs to an ocean, so moving to a town on the same one needs no new data.
        // It's read anew if the model holds another ocean's data or is still asking. The inputs
        // are reset either way.
        if (_exchange->get_isAsking() || !isOfThisOcean()) readAnew();
    }
    void showExchange() {
        // Another ocean's goods are replaced by an empty list, which hides the card, so that no
        // order is based on foreign prices.
        _view->showGoods(isOfThisOcean() ? _exchange->get_premiumExchangeList() : PremiumExchangeModel::Goods());
    }
    bool isOfThisOcean() const {
        const auto town = _towns->get_activeTown();
        // Without an active town this is false, which hides the goods as well.
        return town && town->seaId == _exchange->get_seaId();
    }
    void showMeans(const TownVo& town) override { _view->showMeans(town); }
    void showGold() { _view->set_playerGold(_ledger->get_gold()); }

    void checkBuildingLevel() override {
        const int needed = _rules->neededMarketLevelForPremiumExchange;
        // Only a marketplace that is too low is handled here. With a needed level of 5, level 3
        // gets the hint, while 0 and 5 go to the base class.
        if (getMarketLevel() > 0 && getMarketLevel() < needed) return _view->showTradeNotAvailable(needed);
        MarketTabMediator::checkBuildingLevel();
    }

    Inject<KeptChoices> _choices;
    Inject<DataMarket> _rules;
    Inject<MarketSignalMap> _signals;
    Inject<NavigationSignal> _navigation;
    Inject<PlayerLedgerModel> _ledger;
    Inject<PremiumExchangeModel> _exchange;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TextLinkFollowedSignal> _followed;
};

void wireMarketPremiumExchangeScreen(Wiring& wiring) {
    wiring.screen<MarketPremiumExchangeScreen, MarketPremiumExchangeMediator>(ViewStates::MARKETPLACE_TAB_SCREEN /
                                                                              "MarketPremiumExchange");
}

}  // namespace korvadia
