/*
 * Lets the player choose an exchange on a slider and sends it to the ledger after a question. The
 * mediator hands the balances to the screen at registration and again on each ledger update. The
 * slider's neutral signal decides whether an obstacle is set and the ribbon is faded. A tap on the
 * bottom button turns the slider's offsets into the kind and number of coins given, and the
 * mediator places that order once the player confirms.
 */
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/premium/PlayerLedgerModel.h"
#include "screens/heroes/HeroesHolder.h"
#include "ui/BaseMediator.h"
#include "ui/sliders/ExchangeSlider.h"
#include "widgets/holder/ActionScreen.h"

namespace korvadia {

// Exchanges coins of war for coins of wisdom, or the other way round. Two coins give one.
class CoinExchangeScreen : public ActionScreen {
public:
    Signal<std::string, int> exchangeCoinsSignal;  // the kind and the number of the coins that the player gives

    CoinExchangeScreen() : ActionScreen(_gettext("Exchange")) {
        _parts->add<Label>(_gettext("Here you can exchange Coins of War for Coins of Wisdom and vice versa."),
                           "MULTILINE ALIGN_CENTER BEIGE_TEXT");
        auto* const slots = _parts->add<LayoutGroup>(make<AnchorLayout>());
        addSlot(*slots, PlayerLedgerModel::COINS_OF_WAR)->anchor().left(0);
        addSlot(*slots, PlayerLedgerModel::COINS_OF_WISDOM)->anchor().right(0);
        auto* const rate = slots->add<LayoutGroup>(column({.gap = scaled(6), .across = Align::center}));
        rate->anchor().center();
        rate->add<Label>(_gettext("Exchange rate"), "TRAJAN YELLOW_TEXT");
        rate->add<Label>("2 : 1", "TRAJAN YELLOW_TEXT");

        _slider = _parts->add<ExchangeSlider>();
        // 10 less than the side of the slots above: 110 - 10 = 100 before scaling.
        _slider->set_boxWidth(scaled(SLOT_SIDE - 10));
        _slider->neutralPositionSignal.add(this, &CoinExchangeScreen::onNeutralPositionChanged);
        // No balances have arrived yet, so the obstacle and the faded ribbon are set by hand for
        // the start.
        onNeutralPositionChanged(true);
    }

    void set_coins(const CoinAmountData& coins) {
        _slider->set_predefinedValues(coins.coinsOfWar, coins.coinsOfWisdom);
        // New balances can go with another slider position, so the obstacle is worked out again. A
        // left offset of 0 counts as neutral.
        onNeutralPositionChanged(_slider->get_leftOffsetValue() == 0);
    }

private:
    static constexpr int SLOT_SIDE = 110;

    static LayoutGroup* addSlot(LayoutGroup& slots, const char* coin) {
        auto* const slot = slots.add<LayoutGroup>(make<AnchorLayout>());
        slot->add<AssetLoadedImage>("inventory_slot")->resize(scaled(SLOT_SIDE), scaled(SLOT_SIDE));
        slot->add<AssetLoadedImage>(coin)->anchor().center();
        return slot;
    }

    void onNeutralPositionChanged(bool isPositionNeutral) {
        set_obstacle(isPositionNeutral ? _gettext("Select an amount") : "");
        _ribbon->banderole->set_alpha(isPositionNeutral ? 0.4 : 1);
    }

    void onBottomButtonTriggered() override {
        const int war = _slider->get_leftOffsetValue(), wisdom = _slider->get_rightOffsetValue();
        // The side with the negative offset gives the coins. A left offset of -10 dispatches 10
        // coins of war, a right offset of -10 dispatches 10 coins of wisdom, and if neither is
        // negative nothing is sent.
        if (war < 0) return exchangeCoinsSignal.dispatch(PlayerLedgerModel::COINS_OF_WAR, -war);
        if (wisdom < 0) exchangeCoinsSignal.dispatch(PlayerLedgerModel::COINS_OF_WISDOM, -wisdom);
    }

    ExchangeSlider* _slider;
};

class CoinExchangeScreenMediator : public BaseMediator<CoinExchangeScreen> {
    void onRegister() override {
        _view->exchangeCoinsSignal.add(this, &CoinExchangeScreenMediator::onExchangeCoins);
        _ledger->get_updateSignal().add(this, &CoinExchangeScreenMediator::showCoins);
        showCoins();
    }

    void showCoins() { _view->set_coins(_ledger->get_coins()); }

    void onExchangeCoins(const std::string& currencyOfferType, int amount) {
        // The order runs long after this method has returned, so the lambda captures by value:
        // `currencyOfferType` is a reference here, but the lambda holds its own string.
        const auto question =
            make<DialogData>(_gettext("Exchange"), _gettext("Are you sure you want to exchange coins?"),
                             Callable<>(this, [=, this] { _ledger->exchangeCoins(currencyOfferType, amount); }));
        // Keeps a copy of the balances from the time of asking. Once they differ, the question is
        // no longer due, as the amount was chosen for the old ones.
        question->isDue = [this, coins = _ledger->get_coins()] { return _ledger->get_coins() == coins; };
        _showDialog->dispatch(question);
    }

    Inject<PlayerLedgerModel> _ledger;
    Inject<ShowDialogSignal> _showDialog;
};

void wireCoinExchangeScreen(Wiring& wiring) {
    wiring.holderScreen<CoinExchangeScreen, CoinExchangeScreenMediator>(ViewStates::HEROES, HeroesHolder::EXCHANGE);
}

}  // namespace korvadia
