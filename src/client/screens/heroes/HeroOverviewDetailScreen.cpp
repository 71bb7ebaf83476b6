/*
 * Shows one of the player's heroes with its assignment, values, injury, experience and coins, and
 * handles what can be bought for it. The mediator looks up the current record of the hero, passes
 * the meta data and the training price to the screen and only then selects the hero, as the
 * refresh that follows reads them. The frames inside bubble their taps up to the screen, where the
 * mediator answers with a question, and `ask` ties each question to the record it was asked about.
 * Ledger updates and heartbeats refresh only the coins and the injury frame's visibility.
 */
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/premium/PremiumModel.h"
#include "models/units/UnitsHelper.h"
#include "screens/heroes/CoinExchangeFrame.h"
#include "screens/heroes/Coins.h"
#include "screens/heroes/HeroAssignmentFrame.h"
#include "screens/heroes/HeroAssignments.h"
#include "screens/heroes/HeroInjuryFrame.h"
#include "screens/heroes/HeroesHolder.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "widgets/heroes/HeroFrame.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/units/UnitDetailsGrids.h"

namespace korvadia {

// A hero's progress to the next level, and a button that buys the rest of it for coins.
class HeroExperienceFrame : public LayoutGroup {
public:
    static constexpr EventId<Ref<PlayerHeroData>> LEVELUP_HERO{"levelup_hero"};  // bubbles

    HeroExperienceFrame() : LayoutGroup(column({.gap = scaled(16), .across = Align::center})) {
        add<Label>(_gettext("Experience"), "TRAJAN YELLOW_TEXT");
        _experience = add<ProgressBarWithText>("blue_progressbar");
        _experience->anchor().percentWidth(100);
        _levelUp = add<KorvaButton>(
            "", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON + std::string(" ICON_POSITION_RIGHT"));
        _levelUp->resize(scaled(KorvaButton::DEFAULT_WIDTH), scaled(64));
        _levelUp->set_name("levelUp");
        _levelUp->on(TRIGGERED, this, [this] { bubble(LEVELUP_HERO, _hero); });
    }

    // Coins and hero can arrive in either order, so both this and `showHero` work out anew whether
    // the button is enabled.
    void set_coinValues(const CoinAmountData& coins) {
        _coins = coins;
        enableLevelUp();
    }
    // `hero` and `kind` are kept for later taps and coin updates, while `metaData` is read only
    // during the call.
    void showHero(Ref<PlayerHeroData> hero, StaticHeroData& kind, const HeroesMetaModelData& metaData, int price) {
        _hero = std::move(hero);
        _kind = &kind;
        _price = price;
        const int missing = metaData.getMissingExperience(*_hero);
        // `gained` counts from the start of the present level. If the level begins at 1000 points
        // and a hero with 1200 lacks 300, `gained` is 200, the maximum 500 and the text "200 /
        // 500".
        const double points = _hero->experiencePoints,
                     gained = points - metaData.getRequiredExperienceForLevel(_hero->level);
        // At least 1, so the bar has a range even when both numbers are 0.
        _experience->set_maximum(std::max(1.0, gained + missing));
        // With 0 missing, the value equals the maximum and the bar is full, even for a hero with
        // exactly the points of its level: both are then 1 rather than 0.
        _experience->set_value(missing > 0 ? gained : std::max(1.0, gained));
        // With nothing missing there is no goal to name, so the text gives the hero's total
        // points.
        _experience->set_text(missing > 0 ? toText(gained) + " / " + toText(gained + missing) : toText(points));
        // The icon depends on the kind of hero, so it is made anew for each hero shown.
        const auto coin = make<AssetLoadedImage>(coinsOf(kind));
        coin->resize(scaled(44), scaled(44));
        _levelUp->set_icon(coin);
        _levelUp->set_label(std::to_string(_price));
        // With nothing missing there is nothing to buy.
        setShown(*_levelUp, missing > 0);
        enableLevelUp();
    }

private:
    // Without a kind it isn't known which coins count, so the button stays disabled until the
    // first hero. Coins equal to the price are enough.
    void enableLevelUp() { _levelUp->set_isEnabled(_kind && _price <= amountFor(*_kind, _coins)); }

    Ref<PlayerHeroData> _hero;
    Ref<StaticHeroData> _kind;
    CoinAmountData _coins;
    int _price = 0;

    ProgressBarWithText* _experience;
    KorvaButton* _levelUp;
};

class HeroOverviewDetailScreen : public BaseDetailScreen {
public:
    // Builds all parts once. The refreshes below only fill them in, show or hide them, unlike a
    // screen that clears its content for each hero.
    HeroOverviewDetailScreen() {
        _contentContainer->set_layout(
            column({.gap = scaled(24), .padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
        _portrait = addCentred<HeroFrame>(*_contentContainer);
        _description = _contentContainer->add<Label>("", "MULTILINE ALIGN_CENTER BEIGE_TEXT");
        _assignment = _contentContainer->add<HeroAssignmentFrame>();
        _contentContainer->add<SectionHeading>(_gettext("Unit details"));
        _values = _contentContainer->add<UnitDetailsGrid>(7, 3, true);
        _contentContainer->add<SectionHeading>(_gettext("Status"));
        _injury = _contentContainer->add<HeroInjuryFrame>();
        _experience = _contentContainer->add<HeroExperienceFrame>();
        _exchange = _contentContainer->add<CoinExchangeFrame>();
        _exchange->on(TRIGGERED, this, [this] { onChangeScreenSignal.dispatch(HeroesHolder::EXCHANGE, {}); });
    }

    Ref<PlayerHeroData> get_playerHeroData() const { return _data.object<PlayerHeroData>(); }
    void set_selectedHero(Ref<PlayerHeroData> hero) {
        _injury->set_playerHero(hero);  // not only at the next refresh, as the frame's mediator reads this hero
        set_data(hero);
    }
    void setProperty(std::string_view name, const Value& value) override {
        // Takes the hero that comes with the change of screen, and leaves other properties to the
        // base class.
        if (!value.to("selectedHero", name, this, &HeroOverviewDetailScreen::set_selectedHero))
            BaseDetailScreen::setProperty(name, value);
    }

    void set_staticHeroData(StaticHeroes heroes) { _staticHeroes = std::move(heroes); }
    void set_heroMetaData(Ref<HeroesMetaModelData> metaData) { _metaData = std::move(metaData); }
    void set_trainingPrice(int coins) { _trainingPrice = coins; }  // the price for the hero who is selected next
    void set_halveInjuryCosts(int gold) { _injury->set_halveCosts(gold); }
    void updateCoinValues(const CoinAmountData& coins) {
        _experience->set_coinValues(coins);
        _exchange->set_coinValues(coins);
    }
    void set_currentServerTimeMillis(double now) {
        const auto hero = get_playerHeroData();
        // Runs on each heartbeat, so the frame disappears by itself when the cure ends. Without a
        // hero it is hidden too.
        setShown(*_injury, hero && hero->isInjured(now));
    }

private:
    // Needs a hero in `_data`. Reads what the mediator has set before the selection: static
    // heroes, meta data and price.
    void refreshData() override {
        const auto hero = get_playerHeroData();
        const auto kind = _staticHeroes.find(hero->heroType);
        _portrait->set_playerHeroData(hero);
        _assignment->set_playerHeroData(hero);
        // The portrait and the assignment need only the hero. The rest needs the static values and
        // the meta data, and without either it stays as it was.
        if (kind == _staticHeroes.end() || !_metaData) return;
        StaticHeroData& values = *kind->second;
        set_titleText(values.name);
        _description->set_text(values.getDescriptionForLevel(hero->level));
        // A hero at the maximum level has no next level to compare with, so it gets its own set of
        // details. `refreshLayout` makes the same distinction for the columns.
        _values->setUnitDetailItems(isAtMaxLevel() ? UnitsHelper::getDetailsForMaxLevelHero(values, *_metaData)
                                                   : UnitsHelper::getDetailsForLevelingHero(values, *hero, *_metaData));
        _experience->showHero(hero, values, *_metaData, _trainingPrice);
        // Coins serve here to level up, which a hero at the maximum level no longer does.
        setShown(*_exchange, !isAtMaxLevel());
    }

    void refreshLayout() override {
        BaseDetailScreen::refreshLayout();
        const int quarter = toInt((_visibleRect.width - scaled(10)) / 4);
        // With a width of 410 and a scaled margin of 10, a quarter is 100. The boundaries are then
        // 100, 0 and 300 at the maximum level, and 100, 100 and 200 below it.
        isAtMaxLevel() ? _values->setBoundaries(quarter, 0, 3 * quarter)
                       : _values->setBoundaries(quarter, quarter, 2 * quarter);
    }

    // False as long as the hero or the meta data is absent, so the screen then takes the layout of
    // a hero who can still rise.
    bool isAtMaxLevel() const {
        const auto hero = get_playerHeroData();
        return hero && _metaData && _metaData->isMaxLevel(hero->level);
    }

    StaticHeroes _staticHeroes;
    Ref<HeroesMetaModelData> _metaData;
    int _trainingPrice = 0;

    HeroFrame* _portrait;
    Label* _description;
    HeroAssignmentFrame* _assignment;
    UnitDetailsGrid* _values;
    HeroInjuryFrame* _injury;
    HeroExperienceFrame* _experience;
    CoinExchangeFrame* _exchange;
};

class HeroOverviewDetailScreenMediator : public BaseMediator<HeroOverviewDetailScreen> {
    using Self = HeroOverviewDetailScreenMediator;

    // The static heroes go in before `showHero`, as the refresh looks the hero up among them. The
    // listeners are in place before the first values are shown.
    void onRegister() override {
        _view->set_staticHeroData(_staticHeroes->get_allHeroes());
        _view->set_halveInjuryCosts(_prices->halveHeroCureTimeCost);
        _assignments.serve(*_view);
        _view->on(HeroExperienceFrame::LEVELUP_HERO, this, &Self::askToLevelUp);
        _view->on(HeroInjuryFrame::HALVE_INJURY_TIME, this, &Self::askToHalve);
        _view->on(HeroInjuryFrame::INSTANT_HEAL_HERO, this, &Self::askToHeal);
        _ledger->get_updateSignal().add(this, &Self::showCoins);
        _heroes->get_updateSignal().add(this, [this](const BaseUpdateData& change) {
            // Updates that don't touch the hero on show are ignored, which spares a refresh.
            const auto shown = _view->get_playerHeroData();
            if (shown && change.isUpdatedElement(shown->id)) showHero();
        });
        _heartbeat->beatPerSecond->add(this, &Self::onHeartbeat);
        showCoins();
        showHero();
    }

    // Takes the hero's record from the model, as the holder may have kept an old one.
    void showHero() {
        const auto shown = _view->get_playerHeroData();
        const auto hero = shown ? _heroes->getPlayerHeroById(shown->id) : nullptr;
        // Covers both a screen opened without a hero and a hero who has left the model while on
        // show: the player goes back to the overview.
        if (!hero) return _view->onChangeScreenSignal.dispatch(HeroesHolder::OVERVIEW, {});
        // This and the price must come before `set_selectedHero`, or the refresh would show the
        // new hero with the data of the previous one.
        _view->set_heroMetaData(_meta->get_heroesMetaModelData());
        _view->set_trainingPrice(_meta->getTrainingPrice(*hero));
        _view->set_selectedHero(hero);
        // Decides at once whether the new hero's injury is shown, rather than at the next beat.
        onHeartbeat();
    }

    void showCoins() { _view->updateCoinValues(_ledger->get_coins()); }
    void onHeartbeat() { _view->set_currentServerTimeMillis(_heartbeat->get_currentServertime()); }

    void askToLevelUp(Ref<PlayerHeroData> hero) {
        const auto kind = _staticHeroes->getAvailableHeroByType(hero->heroType);
        // Worked out at the time of asking and sent with the order. As the question lapses when
        // the record changes, the number still fits the hero on confirmation.
        const int experience = _meta->get_heroesMetaModelData()->getMissingExperience(*hero);
        const int price = _meta->getTrainingPrice(*hero);
        // The two kinds of coins have separate sentences, each with its own singular and plural.
        // The price selects the form and fills %s, and the hero's name fills %1s.
        const std::string text =
            kind->get_isWarHero()
                ? _ngettext("Are you sure you want to level up %1s in exchange for %s Coin of War?",
                            "Are you sure you want to level up %1s in exchange for %s Coins of War?", price, kind->name)
                : _ngettext("Are you sure you want to level up %1s in exchange for %s Coin of Wisdom?",
                            "Are you sure you want to level up %1s in exchange for %s Coins of Wisdom?", price,
                            kind->name);
        ask(make<DialogData>(_gettext("Train or level up a unit|Train"), text), hero,
            [this, hero, experience] { _meta->levelUpHero(hero->heroType, experience); });
    }

    void askToHalve(Ref<PlayerHeroData> hero) {
        const int gold = _prices->halveHeroCureTimeCost;
        const std::string text =
            _ngettext("Are you sure you want to halve the recovery time of %1s in exchange for %s gold?",
                      "Are you sure you want to halve the recovery time of %1s in exchange for %s gold?", gold,
                      _staticHeroes->getNameOf(hero->heroType));
        // The last argument lets the question lapse when halving is too late or the cure has
        // shrunk too far since it was asked. With a threshold of 300 and 1000 seconds left the
        // limit is 500; with 400 left it is 300, as half would be only 200.
        ask(
            make<PremiumDialogData>(GoldSpending::HALVE_CURE_TIME, _gettext("Halve"), text), hero,
            [this, hero] { _meta->halveCureTime(hero->heroType); },
            std::max(_meta->get_heroesMetaModelData()->halveCureTimeThreshold, secondsLeft(*hero) / 2));
    }

    void askToHeal(const InstantHealOrderVo& order) {
        // Uses the price from the order, not the present one. The injury frame's price can change
        // with each beat, but the player confirms and pays the number in the question.
        const std::string text = _ngettext("Are you sure you want to heal your hero %1s instantly for %s gold?",
                                           "Are you sure you want to heal your hero %1s instantly for %s gold?",
                                           order.goldCosts, _staticHeroes->getNameOf(order.heroType));
        // The order names only the hero's type, so the record that `ask` watches comes from the
        // view.
        ask(make<PremiumDialogData>(GoldSpending::INSTANT_BUY_HERO_HEAL, _gettext("Heal hero"), text),
            _view->get_playerHeroData(), [this, order] { _meta->instantHealHero(order.heroType, order.goldCosts); });
    }

    int secondsLeft(const PlayerHeroData& hero) {
        // Seconds minus milliseconds / 1000, rounded as in the injury frame's mediator, so both
        // count the same seconds.
        return boundedInt(std::round(hero.curedAtInSeconds - _heartbeat->get_currentServertime() / 1000));
    }

    // Shows a question about a hero. It closes as soon as the hero's record changes, or the cure takes less than
    // `leastCure` seconds.
    void ask(const Ref<DialogData>& question, const Ref<PlayerHeroData>& hero, std::function<void()> order,
             int leastCure = std::numeric_limits<int>::min()) {
        // Set here and not by the callers, so no question of this screen is shown without an order
        // and a condition.
        question->callback = Callable<>(this, std::move(order));
        // Copies the record's reference and the limit, as the check runs while the dialog is open.
        // With the default limit, the smallest int, the second test always holds, so only a change
        // of the record closes the question.
        question->isDue = [=, this] {
            return _heroes->getPlayerHeroById(hero->id) == hero && secondsLeft(*hero) >= leastCure;
        };
        _showDialog->dispatch(question);
    }

    // A member, as its listeners and questions must outlive `onRegister`, where it is set to serve
    // the view.
    HeroAssignments _assignments;
    Inject<HeartbeatModel> _heartbeat;
    Inject<HeroesMetaModel> _meta;
    Inject<PlayerHeroesModel> _heroes;
    Inject<PlayerLedgerModel> _ledger;
    Inject<PremiumModel> _prices;
    Inject<ShowDialogSignal> _showDialog;
    Inject<StaticHeroesModel> _staticHeroes;
};

void wireHeroOverviewDetailScreen(Wiring& wiring) {
    wiring.holderScreen<HeroOverviewDetailScreen, HeroOverviewDetailScreenMediator>(ViewStates::HEROES,
                                                                                    HeroesHolder::HERO);
}

}  // namespace korvadia
