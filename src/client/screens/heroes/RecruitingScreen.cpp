/*
 * Offers the player up to two heroes, one per tab, with a countdown to the next offer, a button to
 * renew the offer for gold and a way to the coin exchange. The screen only displays values and
 * sends signals; its mediator fills it from the models and turns the signals into questions, whose
 * callbacks then start the recruiting or the renewal. Offer, coins and the state of having all
 * heroes arrive through separate updates, so the screen remembers offer and coins and derives the
 * tab buttons from both. A check on every heartbeat has the next offer read when the present one
 * has run out.
 */
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/heroes/HeroesRecruitmentModel.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/premium/PremiumModel.h"
#include "screens/heroes/CoinExchangeFrame.h"
#include "screens/heroes/Coins.h"
#include "screens/heroes/HeroDetailPanel.h"
#include "screens/heroes/HeroesHolder.h"
#include "server/time/EndWatch.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/BaseMediator.h"
#include "ui/bars/CountdownBars.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/tabs/DualTabFrame.h"

namespace korvadia {

// A hero whom the player can recruit.
class RecruitingTabElement : public LayoutGroup {
public:
    void set_data(Ref<StaticHeroData> hero) { add<HeroDetailPanel>(*hero)->set_width(scaled(246)); }
    // The tab content is created by a factory, so its hero arrives as the property "data" rather
    // than through a constructor. Other names go on to the base class.
    void setProperty(std::string_view name, const Value& value) override {
        if (!value.to("data", name, this, &RecruitingTabElement::set_data)) LayoutGroup::setProperty(name, value);
    }
};

class RecruitingScreen : public BaseScreen {
public:
    // 24 * 60 * 60, the span that the countdown bar treats as its full length.
    static constexpr int ONE_DAY_AS_SECONDS = 86400;

    Signal<Ref<StaticHeroData>> recruitSignal;
    Signal<> callNowSignal;

    // Parts are added from top to bottom. Some take turns: the countdown with the notice that all
    // heroes are recruited, and the tabs with the picture of empty thrones. The setters below
    // switch between them, while the exchange frame stays.
    RecruitingScreen() {
        _contentContainer->set_layout(column({.padding = {scaled(10), scaled(30)}, .across = Align::stretch}));
        auto* const page = _contentContainer->add<LayoutGroup>(column({.gap = scaled(18), .across = Align::center}));
        addText(*page, _gettext("Call your next heroes"), "TRAJAN LARGE_TEXT YELLOW_TEXT");
        _countdown = page->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::center}));
        _countdown->anchor().percentWidth(100);
        addText(*_countdown, _gettext("New heroes in:"));
        _timeLeft = _countdown->add<ProgressBarWithHeartbeat>("blue_progressbar");
        _timeLeft->set_totalDuration(ONE_DAY_AS_SECONDS);
        _timeLeft->anchor().percentWidth(100);
        _countdown->add<AssetLoadedImage>("subscreen_ornament_1");
        _allRecruited =
            addText(*page, _gettext("You already have all the heroes who can be recruited. It's therefore not "
                                    "possible to receive another offer in exchange for gold."));

        _renewalTitle = addText(*page, _gettext("New heroes now"), "TRAJAN YELLOW_TEXT");
        _renewalTitle->allow(Flaw::faint);  // faint when there is nobody left to recruit
        _renew = page->add<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
        _renew->resize(scaled(KorvaButton::DEFAULT_WIDTH), scaled(64));
        _renew->set_name("renew");
        _renew->on(TRIGGERED, this, [this] { callNowSignal.dispatch(); });

        _offer = page->add<DualTabFrame>();
        // The event's value has to be the hero that tabOf stored as contentData; the signal passes
        // it on to the mediator.
        _offer->on(TabFrameElement::TAB_BUTTON, this,
                   [this](const Value& hero) { recruitSignal.dispatch(hero.object<StaticHeroData>()); });
        _noHeroes = page->add<LayoutGroup>(make<AnchorLayout>());
        _noHeroes->add<AssetLoadedImage>("council2_frame");
        auto* const thrones = _noHeroes->add<AssetLoadedImage>("council_no_hero");
        thrones->resize(scaled(297), scaled(198));
        thrones->anchor().bottom(scaled(42)).centerX();
        addText(*_noHeroes, _gettext("No heroes are available at the moment."))
            ->anchor()
            .top(scaled(45))
            .sides(scaled(30));
        _exchange = page->add<CoinExchangeFrame>();
        _exchange->on(TRIGGERED, this, [this] { onChangeScreenSignal.dispatch(HeroesHolder::EXCHANGE, {}); });
        // Gives the countdown and the notice a definite state before the mediator reports the real
        // one.
        set_hasRecruitedAllHeroes(false);
    }

    void set_callNowGoldCost(int gold) { _renew->set_label(std::to_string(gold)); }
    // Takes a point in server time, not a remaining duration.
    void set_nextSwapTime(int serverSeconds) { _timeLeft->set_finishTime(serverSeconds); }
    // The renewal button stays visible but is disabled when nobody is left to recruit, and its
    // title fades with it.
    void set_hasRecruitedAllHeroes(bool hasAll) {
        setShown(*_countdown, !hasAll);
        setShown(*_allRecruited, hasAll);
        _renewalTitle->set_alpha(hasAll ? 0.4 : 1);
        _renew->set_isEnabled(!hasAll);
    }
    // If the offer is the same, the player stays on the present tab.
    void showOffer(Ref<StaticHeroData> heroOfWisdom, Ref<StaticHeroData> heroOfWar) {
        // _hasOffer matters for the first call: an offer without heroes equals the initial null
        // fields and would return here before the empty state was ever shown.
        if (_hasOffer && heroOfWisdom == _heroOfWisdom && heroOfWar == _heroOfWar) return;
        _hasOffer = true;
        // Both heroes must be stored before tabOf is called, because each tab is given the names
        // of both.
        _heroOfWisdom = std::move(heroOfWisdom);
        _heroOfWar = std::move(heroOfWar);
        // One hero is enough to show the tabs; the other tab is then inaccessible.
        const bool isEmpty = !_heroOfWisdom && !_heroOfWar;
        setShown(*_noHeroes, isEmpty);
        setShown(*_offer, !isEmpty);
        // Wisdom comes first and war second, matching the left and right tab in enableTabs.
        _offer->set_data({tabOf(_heroOfWisdom, "decision_frame_1"), tabOf(_heroOfWar, "decision_frame_2")});
        enableTabs();
    }
    // The coins are kept since an offer may arrive later and its buttons are then judged by them.
    void updateCoinValues(const CoinAmountData& coins) {
        _coins = coins;
        _exchange->set_coinValues(coins);
        enableTabs();
    }

private:
    static Label* addText(LayoutGroup& parent, const std::string& text, const std::string& style = "BEIGE_TEXT") {
        auto* const label = parent.add<Label>(text, style + " MULTILINE ALIGN_CENTER");
        label->anchor().percentWidth(100);
        return label;
    }

    // A missing hero gives a tab that is only marked inaccessible; the return comes before
    // anything reads the hero. If just the war hero is missing, the wisdom tab gets the titles
    // {its hero's name, "blank"}.
    Ref<TabFrameContent> tabOf(const Ref<StaticHeroData>& hero, const char* background) const {
        const auto nameOf = [](const Ref<StaticHeroData>& kind) { return kind ? kind->name : _gettext("blank"); };
        auto tab = make<TabFrameContent>();
        tab->isInaccessible = !hero;
        if (!hero) return tab;
        tab->tabTitles = {nameOf(_heroOfWisdom), nameOf(_heroOfWar)};
        tab->contentData = hero;
        tab->viewableContentClass = Factory<Control>::of<RecruitingTabElement>();
        tab->backgroundTextureId = background;
        tab->buttonIconTextureId = coinsOf(*hero);
        tab->buttonLabel = std::to_string(hero->cost);
        tab->buttonPaddingTop = tab->buttonPaddingBottom = scaledDown(-23);
        return tab;
    }

    // Each hero is paid for in the coins of his own kind, and having exactly the cost is enough:
    // at a cost of 50, the button works with 50 coins but not with 49. A side without a hero is
    // left alone.
    void enableTabs() {
        if (_heroOfWisdom) _offer->get_leftTab()->set_enableButton(_heroOfWisdom->cost <= _coins.coinsOfWisdom);
        if (_heroOfWar) _offer->get_rightTab()->set_enableButton(_heroOfWar->cost <= _coins.coinsOfWar);
    }

    Ref<StaticHeroData> _heroOfWisdom, _heroOfWar;
    CoinAmountData _coins;
    bool _hasOffer = false;

    LayoutGroup *_countdown, *_noHeroes;
    ProgressBarWithHeartbeat* _timeLeft;
    Label *_allRecruited, *_renewalTitle;
    KorvaButton* _renew;
    DualTabFrame* _offer;
    CoinExchangeFrame* _exchange;
};

class RecruitingScreenMediator : public BaseMediator<RecruitingScreen> {
    using Self = RecruitingScreenMediator;

    // After the listeners are in place, the screen is filled once by hand. Coins go first, which
    // is possible without an offer because enableTabs skips null heroes; showOffer then judges the
    // new tabs by those coins.
    void onRegister() override {
        _view->recruitSignal.add(this, &Self::askToRecruit);
        _view->callNowSignal.add(this, &Self::askToRenew);
        _ledger->get_updateSignal().add(this, &Self::showCoins);
        _recruitment->get_updateSignal().add(this, &Self::showOffer);
        _heroes->get_updateSignal().add(this, &Self::showHeroes);
        _heartbeat->beatPerSecond->add(this, [this] { _ends.look(); });
        _view->set_callNowGoldCost(_prices->rotateHeroesCost);
        showCoins();
        showOffer();
        showHeroes();
    }

    void showCoins() { _view->updateCoinValues(_ledger->get_coins()); }
    void showHeroes() { _view->set_hasRecruitedAllHeroes(_heroes->hasRecruitedAllHeroes()); }
    // The offer names its heroes only by type, so the static model looks them up. The swap time is
    // set separately because the view's showOffer returns early for the same heroes, and a new end
    // time must still reach the bar.
    void showOffer() {
        const auto offer = _recruitment->getRecruitmentData();
        _view->showOffer(_staticHeroes->getAvailableHeroByType(offer->heroOfWisdom),
                         _staticHeroes->getAvailableHeroByType(offer->heroOfWar));
        _view->set_nextSwapTime(_recruitment->get_nextSwapTimeInSecs());
    }

    // An end of 0 or less never counts as over. The comparison is strict: an end of 1000 is over
    // at 1001, not at 1000. With all heroes recruited, no further offer is fetched.
    bool isOfferOver() const {
        const int end = _recruitment->get_nextSwapTimeInSecs();
        return end > 0 && end < _heartbeat->get_currentServertimeInSec() && !_heroes->hasRecruitedAllHeroes();
    }

    // The cost selects the singular or plural text and fills %s, while the name fills %1s. The
    // callback holds its own reference to the hero, so an offer that changes meanwhile can't swap
    // the hero under the question.
    void askToRecruit(Ref<StaticHeroData> hero) {
        const std::string text =
            hero->get_isWarHero()
                ? _ngettext("Are you sure you want to recruit %1s for %s Coin of War?",
                            "Are you sure you want to recruit %1s for %s Coins of War?", hero->cost, hero->name)
                : _ngettext("Are you sure you want to recruit %1s for %s Coin of Wisdom?",
                            "Are you sure you want to recruit %1s for %s Coins of Wisdom?", hero->cost, hero->name);
        ask(make<DialogData>(_gettext("Recruiting"), text,
                             Callable<>(this, [this, hero] { _recruitment->recruitHero(hero->heroType); })));
    }

    // Spending gold uses the premium kind of dialog data, with the price read at the time of
    // asking.
    void askToRenew() {
        const int gold = _prices->rotateHeroesCost;
        ask(make<PremiumDialogData>(
            GoldSpending::CALL_NEW_HEROES, _gettext("Refresh available heroes"),
            _ngettext("Are you sure you want to refresh the heroes on offer in exchange for %s gold?",
                      "Are you sure you want to refresh the heroes on offer in exchange for %s gold?", gold),
            Callable<>(this, [this] { _recruitment->swapRecruitableHeroes(); })));
    }

    // Shows a question about the present offer. It closes when that offer has ended.
    void ask(const Ref<DialogData>& question) {
        // The offer is captured when the question is made and compared by content with the model's
        // current one. Reading the same offer again thus leaves the question open.
        question->isDue = [this, offer = _recruitment->getRecruitmentData()] {
            return offer->equals(*_recruitment->getRecruitmentData());
        };
        _showDialog->dispatch(question);
    }

    // look() runs once per second. The first function tells whether the offer has ended; the
    // second has the model read the next one and hands it the callback for the end of that work.
    // The new offer reaches the screen through the model's update signal and showOffer.
    EndWatch _ends{[this] { return isOfferOver(); },
                   [this](Callable<> onEnd) { _recruitment->readHeroesRecruitmentModelWithNextTimeSwap(onEnd); }};
    Inject<HeartbeatModel> _heartbeat;
    Inject<HeroesRecruitmentModel> _recruitment;
    Inject<PlayerHeroesModel> _heroes;
    Inject<PlayerLedgerModel> _ledger;
    Inject<PremiumModel> _prices;
    Inject<ShowDialogSignal> _showDialog;
    Inject<StaticHeroesModel> _staticHeroes;
};

// The id must be the one under which HeroesHolder adds its recruiting tab.
void wireRecruitingScreen(Wiring& wiring) {
    wiring.holderScreen<RecruitingScreen, RecruitingScreenMediator>(ViewStates::HEROES, HeroesHolder::RECRUITING);
}

}  // namespace korvadia
