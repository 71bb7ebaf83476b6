/*
 * Builds a village for battle points and later upgrades it, showing only the parts that fit its
 * state. Every part of the scrolled column is registered with a bit mask of states, and
 * set_village() works out the one current state and shows or hides each part by it. Prices depend
 * on the village, the player's points and the unlock costs, which arrive in separate calls, so
 * each of their setters calls showPrices(). Presses on the two order buttons reach the mediator as
 * UNLOCK and UPGRADE, and it sends them with a test of the offer. The highest level must be set
 * before the first village.
 */
#include "foundation/dates/DateUtils.h"
#include "models/villages/BattlepointsModel.h"
#include "models/villages/StaticFarmtownDataModel.h"
#include "screens/villages/BattlepointVillageScreen.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithIconAndText.h"
#include "ui/captions/IconWithText.h"
#include "ui/captions/LevelBar.h"
#include "ui/captions/TextListWithTitle.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/buildings/OverlayTitle.h"
#include "widgets/trade/MarketResource.h"
#include "widgets/trade/TradeRatioDisplay.h"

namespace korvadia {

namespace {

// The player's battle points.
class BattlepointDisplayFrame : public LayoutGroup {
public:
    BattlepointDisplayFrame()
        : LayoutGroup(row({.gap = scaled(10), .padding = {scaled(12), scaled(18)}, .across = Align::center})) {
        set_background(ground("quest_bg_tasks"));
        add<Label>(_gettext("Available battle points:"), "BOLD")->anchor().percentWidth(100);
        _points = add<IconWithText>();
        _points->set_iconTextureName("battlepoint_icon");
        set_points(0);
    }
    void set_points(int points) { _points->set_text(std::to_string(points)); }

private:
    IconWithText* _points;
};

// The resource that the village takes, the one that it gives, and the ratio.
class FarmtownBattlepointTradeDisplay : public LayoutGroup {
public:
    FarmtownBattlepointTradeDisplay() : LayoutGroup(row({.gap = scaled(10), .across = Align::end})) {
        _pay = add<AssetLoadedImage>("");
        _ratio = add<TradeRatioDisplay>();
        _ratio->anchor().percentWidth(100);
        _get = add<AssetLoadedImage>("");
    }
    void set_ratio(double ratio) { _ratio->setTradeRatio(1, ratio); }
    void set_resourceTypes(const std::string& youPay, const std::string& youGet) {
        showPicture(*_pay, youPay + "_90x90");
        showPicture(*_get, youGet + "_90x90");
    }

private:
    AssetLoadedImage *_pay, *_get;
    TradeRatioDisplay* _ratio;
};

// A price in battle points, and the button that pays it.
class BattlepointOrderBox : public LayoutGroup {
public:
    BattlepointOrderBox(std::string label, EventId<> order)
        : LayoutGroup(column({.gap = scaled(14), .padding = scaled(18), .across = Align::center})) {
        set_background(ground("quest_bg_tasks"));
        auto* const figures = add<LayoutGroup>(row({.gap = scaled(30), .across = Align::center}));
        _price = addFigure(*figures, "battlepoint_icon");
        _time = addFigure(*figures, "unlock_timer_icon");
        // Only set_time() reveals this figure. The build box never gets a time, so it shows its
        // price alone.
        setShown(*_time, false);
        button = add<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        // The button raises the event given to the constructor, which lets one class serve both
        // building and upgrading.
        button->set_customTriggered(order);
    }

    void set_price(int price, int battlepoints) {
        // A price equal to the points is covered. With a price of 50 and 30 points the text is 50
        // / 30 in dark red and the button is disabled.
        const bool isCovered = battlepoints >= price;
        _price->set_text(std::to_string(price) + " / " + std::to_string(battlepoints));
        _price->set_textColor(isCovered ? TextFormatPool::INK : TextFormatPool::DARK_RED);
        button->set_isEnabled(isCovered);
    }
    void set_time(int seconds) {
        _time->set_text(DateUtils::getDecimalDurationWithLabels(seconds));
        setShown(*_time, true);
    }

    KorvaButton* button;

private:
    static IconWithText* addFigure(LayoutGroup& line, const char* icon) {
        auto* const figure = line.add<IconWithText>();
        figure->set_iconTextureName(icon);
        return figure;
    }

    IconWithText *_price, *_time;
};

// The progress of an upgrade, and how to earn battle points for the next one.
class FarmtownCurrentlyUpgradingUi : public LayoutGroup, public IHeartbeatClient {
public:
    FarmtownCurrentlyUpgradingUi() : LayoutGroup(column({.gap = scaled(10), .across = Align::stretch})) {
        add<AssetLoadedScale3Image>("ornament_scale3");
        add<Label>(_gettext("Keep in mind:"), "BOLD");
        add<Label>(_gettext("Defeat enemy units to gain battle points. With battle points you can build the farming "
                            "village."),
                   "MULTILINE");
        auto* const box = add<LayoutGroup>(column({.gap = scaled(8), .padding = scaled(18), .across = Align::stretch}));
        box->set_background(ground("quest_bg_tasks"));
        box->add<Label>(_gettext("Upgrading"), "BOLD ALIGN_CENTER");
        _progress = box->add<ProgressBarWithIconAndText>(false, "PROGRESS_BAR_WITH_ICON_AND_TEXT");
        _progress->set_iconTextureName("unlock_timer_icon");
        _progress->set_touchable(false);
    }

    void set_upgrade(int finishedAtInSec, int durationInSec) {
        _finishedAt = finishedAtInSec;
        // At least 1, so that the bar keeps a range even for a duration of 0.
        _progress->set_maximum(std::max(1, durationInSec));
        show();
    }
    void onHeartbeat(double serverTimeMs) override {
        // Server time comes in milliseconds and is cut to whole seconds, the unit of _finishedAt:
        // 850999 becomes 850.
        _now = std::trunc(serverTimeMs / 1000);
        show();
    }

private:
    void show() {
        // With an end at 1000 and a duration of 600, at 850 there are 150 seconds left and the bar
        // stands at 450. Once the end is past, left stays 0 and the bar stays full.
        const double left = std::max(0.0, _finishedAt - _now);
        _progress->set_value(_progress->get_maximum() - left);
        _progress->set_text(DateUtils::convertSecondsToFormattedString(left));
    }

    ProgressBarWithIconAndText* _progress;
    double _finishedAt = 0, _now = 0;
};

}  // namespace

// Builds and upgrades a village for battle points.
class BattlepointVillageUpgradeScreen : public BattlepointVillageScreen {
public:
    static constexpr EventId<> UNLOCK{"unlock"}, UPGRADE{"upgrade"};

    BattlepointVillageUpgradeScreen();

    void set_village(const Village& village) override;
    void set_battlepoints(int points);
    void set_unlockCosts(int price);
    void set_maxFarmtownLevel(int level);

protected:
    void onEnterStage() override;

private:
    // Powers of two, so that a part can name several states in one mask; the village itself is in
    // exactly one at a time.
    enum State { LOCKED = 1, UNLOCKED = 2, UPGRADING = 4, MAX_LEVEL_REACHED = 8 };

    // Adds a part to the scrolled column and notes the states that show it. A part added to the
    // container directly would be missing from _parts, and set_village() would never hide it.
    template <class Part, class... Values>
    Part* addPart(int states, Values&&... values) {
        auto* const part = _scrollContainer->add<Part>(std::forward<Values>(values)...);
        _parts.push_back({part, states});
        return part;
    }
    State determineUnlockState() const;
    void showPrices();

    struct Shown {
        DisplayObject* part;
        int states;
    };
    std::vector<Shown> _parts;  // each part is visible in some of the states
    // Kept because showPrices() also runs between two calls of set_village().
    Village _village;
    int _battlepoints = 0, _unlockCosts = 0;

    BattlepointDisplayFrame* _points;
    FarmtownBattlepointTradeDisplay* _trade;
    BattlepointOrderBox *_build, *_upgrade;
    LevelBar* _level;
    FarmtownCurrentlyUpgradingUi* _upgrading;
};

BattlepointVillageUpgradeScreen::BattlepointVillageUpgradeScreen() {
    // Added to the screen itself and not to the scroll container, which begins below it, so the
    // points stay in view while the rest scrolls.
    _points = add<BattlepointDisplayFrame>();
    _points->anchor().top(scaled(10)).sides(0);
    _scrollContainer->anchor().fill().top(0, _points);

    addPart<Label>(LOCKED,
                   _gettext("This farming village will provide resources and units for you. Furthermore you can trade "
                            "resources with it."),
                   "MULTILINE ALIGN_CENTER");
    _trade = addPart<FarmtownBattlepointTradeDisplay>(LOCKED);
    _build = addPart<BattlepointOrderBox>(LOCKED, _gettext("Build"), UNLOCK);
    auto* const level = addPart<LayoutGroup>(UNLOCKED | UPGRADING | MAX_LEVEL_REACHED, row({.along = Align::center}));
    _level = level->add<LevelBar>();
    _level->set_text(_gettext("Current level:"));
    _level->set_textFormat(TextFormatPool::getCalibriBoldText(TextAlign::left, TextFormatPool::INK));
    _level->set_textGlowAmount(0);
    _level->set_gap(scaled(10));
    auto* const advantages = addPart<TextListWithTitle>(UNLOCKED | UPGRADING);
    advantages->set_title(_gettext("Upgrade your farming village to gain the following advantages:"));
    advantages->set_listElements(
        {_gettext("More resources per collection"), _gettext("Increased maximum of daily collectible resources")});
    _upgrade = addPart<BattlepointOrderBox>(UNLOCKED, _gettext("Upgrade"), UPGRADE);
    _upgrade->button->set_name("upgrade");
    _upgrading = addPart<FarmtownCurrentlyUpgradingUi>(UPGRADING);
    addPart<Label>(MAX_LEVEL_REACHED, _gettext("Maximum upgrade level reached."), "MULTILINE ALIGN_CENTER");
    // No part of the list is shown until set_village() knows the state.
    for (const Shown& shown : _parts) setShown(*shown.part, false);
}

void BattlepointVillageUpgradeScreen::onEnterStage() {
    BattlepointVillageScreen::onEnterStage();
    registerForGuidance(*this, GuideViewNames::BATTLEPOINT_VILLAGE_UPGRADE_SCREEN);
    registerForGuidance(*_build->button, GuideViewNames::BATTLEPOINT_VILLAGE_BUILD_BUTTON);
}

BattlepointVillageUpgradeScreen::State BattlepointVillageUpgradeScreen::determineUnlockState() const {
    const FarmtownRelation& relation = *_village.farmtownRelationData;
    // The highest level is tested first, so neither the lock nor a running upgrade matters then.
    // With 6 levels, stage 6 is MAX_LEVEL_REACHED, and an unlocked village at stage 3 is UPGRADING
    // or UNLOCKED. The comparison needs set_maxFarmtownLevel() to have been called.
    if (relation.expansionStage >= _level->get_levels()) return MAX_LEVEL_REACHED;
    if (!relation.get_isUnlocked()) return LOCKED;
    return _village.isUpgradeInProgress ? UPGRADING : UNLOCKED;
}

void BattlepointVillageUpgradeScreen::set_village(const Village& village) {
    BattlepointVillageScreen::set_village(village);
    // Stored before showPrices() and determineUnlockState() run, as both read the copy.
    _village = village;
    // Without a relation there is no state to work out, so the parts stay as they were.
    if (!village.farmtownRelationData) return;
    const FarmtownRelation& relation = *village.farmtownRelationData;
    _level->set_level(relation.expansionStage);
    _trade->set_ratio(relation.tradeRatio);
    if (village.farmtownData)
        _trade->set_resourceTypes(village.farmtownData->youPayResourceType, village.farmtownData->youGetResourceType);
    _upgrade->set_time(relation.expansionTime);
    // expansionTime serves twice, as the time that the next upgrade would take and as the length
    // of the running one.
    _upgrading->set_upgrade(relation.upgradeFinishedAtInSec, relation.expansionTime);
    showPrices();
    const State state = determineUnlockState();
    // In UPGRADING (4) the level's mask of 2 + 4 + 8 = 14 gives 4 and is shown, while the build
    // box's mask of 1 gives 0 and is hidden.
    for (const Shown& shown : _parts) setShown(*shown.part, shown.states & state);
}

void BattlepointVillageUpgradeScreen::set_battlepoints(int points) {
    _battlepoints = points;
    _points->set_points(points);
    showPrices();
}

void BattlepointVillageUpgradeScreen::set_unlockCosts(int price) {
    _unlockCosts = price;
    showPrices();
}

void BattlepointVillageUpgradeScreen::set_maxFarmtownLevel(int level) { _level->set_levels(level); }

void BattlepointVillageUpgradeScreen::showPrices() {
    _build->set_price(_unlockCosts, _battlepoints);
    // The mediator sets the battle points before the first village, when there is no relation to
    // take the cost from.
    if (_village.farmtownRelationData) _upgrade->set_price(_village.farmtownRelationData->expansionCost, _battlepoints);
}

// Supplies the points, the price of building and the highest level, and pairs each order with a
// test that the offer still stands.
class BattlepointVillageUpgradeScreenMediator
    : public BattlepointVillageScreenMediator<BattlepointVillageUpgradeScreen> {
    using Self = BattlepointVillageUpgradeScreenMediator;

    void onRegister() override {
        _view->on(BattlepointVillageUpgradeScreen::UNLOCK, this, &Self::unlock);
        _view->on(BattlepointVillageUpgradeScreen::UPGRADE, this, &Self::upgrade);
        _battlepoints->get_updateSignal().add(this, &Self::showBattlepoints);
        // The highest level and the points go in before the base class listens for NAVIGATE, which
        // leads to set_village().
        _view->set_maxFarmtownLevel(_rules->get_maxFarmtownLevel());
        showBattlepoints();
        BattlepointVillageScreenMediator::onRegister();
    }

    void showBattlepoints() { _view->set_battlepoints(_battlepoints->get_battlepointsForActivePlayer()); }
    void showForTown() override { _view->set_unlockCosts(getUnlockCost()); }
    // The price goes by the number of villages already unlocked, so it is read again after
    // relation updates.
    int getUnlockCost() const { return _rules->getUnlockCost(relations->get_unlockedFarmtownsCount()); }
    void onFarmtownRelationUpdated() override {
        BattlepointVillageScreenMediator::onFarmtownRelationUpdated();
        showForTown();
    }

    void unlock() {
        // The price is captured at the press and compared when the test runs. If it was 5 and is
        // 10 by then, because another village was unlocked, the test fails, as it does if this
        // village is already unlocked.
        const auto isOffered = [this, price = getUnlockCost()] {
            return hasVillage() && !get_relation()->get_isUnlocked() && getUnlockCost() == price;
        };
        _checkedOrders->send(isOffered, {this, [this] { relations->unlock(farmtownId); }});
    }
    void upgrade() {
        // Compares stage and cost of the relation at the press with those looked up when the test
        // runs, and fails while an upgrade is running. The lookup may find nothing, so now is
        // tested before its fields are read.
        const auto isOffered = [this, shown = get_relation()] {
            const auto now = get_relation();
            return now && now->expansionStage == shown->expansionStage && now->expansionCost == shown->expansionCost &&
                   !relations->isFarmtownUpgradeInProgress(farmtownId);
        };
        _checkedOrders->send(isOffered, {this, [this] { relations->upgrade(farmtownId); }});
    }

    Inject<BattlepointsModel> _battlepoints;
    Inject<StaticFarmtownDataModel> _rules;
};

void wireBattlepointVillageUpgradeScreen(Wiring& wiring) {
    // The progress widget gets a mediator of its own through IHeartbeatClient; the screen's
    // mediator doesn't pass it the time.
    wiring.mediator<FarmtownCurrentlyUpgradingUi, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.screen<BattlepointVillageUpgradeScreen, BattlepointVillageUpgradeScreenMediator>(
        ViewStates::BATTLEPOINT_UPGRADE_SCREEN);
}

}  // namespace korvadia
