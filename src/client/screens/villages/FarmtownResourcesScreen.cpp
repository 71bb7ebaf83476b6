/*
 * Shows a village's mood, its daily loot limit and the options to claim, and sends a chosen option
 * to the model. Each tab's mediator loads a FarmingInfoVo with its own request and hands it to the
 * view, whose refreshData() fills the bars and buttons. Each heartbeat then passes the server time
 * to refreshClaimState(), which compares it with the village's cooldown and turns the options on
 * or off. A tap raises CLAIM, and the mediator sends the claim through the resource overflow
 * check. The end of the file ties the three screens to their mediators.
 */
#include "screens/villages/FarmtownResourcesScreen.h"

#include "foundation/dates/DateUtils.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/activities/HymnWatch.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/villages/FarmTownModel.h"
#include "screens/villages/FarmtownButton.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "widgets/promotion/PromotionFrame.h"

namespace korvadia {

// The message in the constructor has the number 3 in its own text, so a change of LEVEL_FOR_UNITS
// has to be made there too.
static constexpr int LEVEL_FOR_UNITS = 3, GAP = 12;
static constexpr const char* YELLOW_LINES = "YELLOW_TEXT TRAJAN MULTILINE ALIGN_CENTER MEDIUM_GLOW";

FarmtownResourcesScreen::FarmtownResourcesScreen()
    : FarmTownScreen("", _gettext("Your farming village is not on the same island as your active city.")) {
    // The two parts stand side by side, so that the options below are in reach on a small phone.
    auto* const summary = _parts->add<LayoutGroup>(row({.gap = scaled(16), .across = Align::center}));
    auto* const village =
        summary->add<LayoutGroup>(column({.gap = scaled(6), .padding = scaled(6), .across = Align::stretch}));
    village->set_background(make<AssetLoadedScale9Image>("frame"));
    _topImage = village->add<AssetLoadedImage>("demand");
    _happinessBar = village->add<ProgressBarWithText>("barracks-progress-bar-name");

    auto* const limits = summary->add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
    limits->anchor().percentWidth(100);
    limits->add<Label>(_gettext("Maximum amount of resources per day"), YELLOW_LINES);
    _lootCapBar = limits->add<ProgressBarWithText>("barracks-progress-bar-name");
    _nextPillage = limits->add<Label>("", YELLOW_LINES);
    // Mood is shown as a percentage, so this maximum stays fixed, while refreshData() sets the
    // maximum of the loot bar from each village.
    _happinessBar->set_maximum(100);
    for (auto* bar : {_lootCapBar, _happinessBar}) bar->set_touchable(false);

    _expansionLevelInsufficient =
        _parts->add<Label>(_gettext("The farming village needs upgrade level 3 to demand troops."), YELLOW_LINES);
    _options = _parts->add<LayoutGroup>(tiles({.gap = scaled(GAP), .columns = 2, .align = Align::center}));
    setShown(*_ribbon, false);
    _promotion = _bottom->add<PromotionFrame>("captain");
    _promotion->anchor().percentWidth(100);
}

// Hides the frame at once and also sets a flag, by which refreshData() hides it again whenever
// data comes in. Nothing in this class clears the flag.
void FarmtownResourcesScreen::manuallyHidePromotionFrame() {
    _isPromotionFrameManuallyHidden = true;
    setShown(*_promotion, false);
}

// The buttons stay in place but can't be pressed, until refreshClaimState() next runs with a
// village and decides anew.
void FarmtownResourcesScreen::dropData() {
    FarmTownScreen::dropData();
    activateOptions(false);
}

// Needs a FarmingInfoVo in _data, because the village is dereferenced without a check.
void FarmtownResourcesScreen::refreshData() {
    FarmTownScreen::refreshData();
    const FarmingInfoVo& village = *get_farmtownData();
    _topImage->set_textureName(village.get_headerTextureId());
    _happinessBar->set_value(village.mood);
    _happinessBar->set_text(_gettext("Mood %1s%", village.mood));
    _lootCapBar->set_maximum(village.lootCap);
    _lootCapBar->set_value(village.lootValue);
    // The text reads the value back from the bar, so it has to come after set_value(). A bar value
    // of 250.7 with a lootCap of 800 gives "250 / 800".
    _lootCapBar->set_text(toText(cutFraction(_lootCapBar->get_value())) + " / " + std::to_string(village.lootCap));

    // Only a demand for units depends on the village's level. At extensionLevel 2 the message
    // appears and the empty list removes all the buttons; at level 3 the options are shown as
    // usual.
    const bool isTooSmall = village.get_isUnitClaim() && village.extensionLevel < LEVEL_FOR_UNITS;
    setShown(*_expansionLevelInsufficient, isTooSmall);
    showOptions(isTooSmall ? std::vector<Ref<Loot>>() : village.loots);
    // Has to follow showOptions(), as buttons made there have not been given an active or inactive
    // state yet.
    refreshClaimState();
    if (_isPromotionFrameManuallyHidden) setShown(*_promotion, false);
}

void FarmtownResourcesScreen::refreshLayout() {
    FarmTownScreen::refreshLayout();
    // Two buttons and the gap fill one row. With a visible width of 613 and a scaled gap of 12,
    // each button gets 300 and not 300.5, so that the pair can't be wider than the row.
    for (auto* button : _resourceContainers) button->set_width(std::trunc((_visibleRect.width - scaled(GAP)) / 2));
}

// Reuses the buttons, so that none moves away from under a finger.
void FarmtownResourcesScreen::showOptions(const std::vector<Ref<Loot>>& loots) {
    // Surplus buttons go from the end, so the remaining ones keep their places and names. The
    // pointer leaves the vector together with the button, and no later loop can reach a removed
    // one.
    while (_resourceContainers.size() > loots.size()) {
        _resourceContainers.back()->removeFromParent(true);
        _resourceContainers.pop_back();
    }
    while (_resourceContainers.size() < loots.size()) {
        auto* const button = _options->add<FarmtownButton>();
        // Captures the button and not its loot. A reused button gets other loot later, and the tap
        // must claim what it shows at that moment. Without a village the tap does nothing.
        button->on(TRIGGERED, this, [this, button] {
            if (const auto village = get_farmtownData()) raise(CLAIM, button->get_lootData(), village->tileData);
        });
        // The name is formed before the button joins the vector, so the first one is "option1".
        button->set_name("option" + std::to_string(_resourceContainers.size() + 1));
        _resourceContainers.push_back(button);
    }
    // Both vectors have the same length by now, and reused buttons get their new loot here along
    // with the new ones.
    for (std::size_t i = 0; i < loots.size(); ++i) _resourceContainers[i]->set_lootData(loots[i]);
}

void FarmtownResourcesScreen::activateOptions(bool areActive) {
    for (auto* button : _resourceContainers) button->set_isActive(areActive);
}

// Runs for new data and on each heartbeat. A heartbeat can come while there is no village, and
// then nothing changes.
void FarmtownResourcesScreen::refreshClaimState() {
    const auto village = get_farmtownData();
    if (!village) return;
    const double readyAt = village->claimCooldownTimestampInMs;
    // A cooldown that is not a number counts as ready. With readyAt at 90000 and a server time of
    // 30000, the village isn't ready and 60 seconds are left; at 90000 exactly it is ready.
    const bool isClaimable = std::isnan(readyAt) || readyAt <= _serverTimeMs;
    const double secondsLeft = isClaimable ? 0 : (readyAt - _serverTimeMs) / 1000;
    _nextPillage->set_text(getNextPillageText(isClaimable, village->get_isLootClaim(),
                                              DateUtils::convertSecondsToFormattedString(secondsLeft)));
    activateOptions(isClaimable);
}

// The time is used only while the village is not ready. Both kinds of demand, for resources and
// for units, share the second pair of texts.
std::string FarmtownResourcesScreen::getNextPillageText(bool isClaimable, bool isLootClaim, const std::string& time) {
    if (isLootClaim) return isClaimable ? _gettext("Next looting: Ready") : _gettext("Next looting: %1s", time);
    return isClaimable ? _gettext("Next demand: Ready") : _gettext("Next demand: %1s", time);
}

// The guide

void DemandResourcesScreen::initialize() {
    FarmtownResourcesScreen::initialize();
    registerForGuidance(*this, GuideViewNames::FARMTOWN_DEMAND_SCREEN);
}

// The first option exists only once showOptions() has made it, and it can be removed and made
// anew. It is therefore registered at each layout and not once in initialize().
void DemandResourcesScreen::refreshLayout() {
    FarmtownResourcesScreen::refreshLayout();
    if (!_resourceContainers.empty())
        registerForGuidance(*_resourceContainers.front(), GuideViewNames::FARMTOWN_DEMAND_SCREEN_DEMAND_BUTTON);
}

// Gives the first option's bounds, moved up by 10 scaled units with the size unchanged, or nothing
// while there are no options.
std::optional<Rect> DemandResourcesScreen::get_highlightRectangle() const {
    if (_resourceContainers.empty()) return {};
    Rect offer = _resourceContainers.front()->boundsIn(nullptr);
    offer.y -= scaled(10);
    return offer;
}

// The three tabs

template <class View>
class ClaimMediator : public FarmTownMediator<View> {
protected:
    using Arrived = EventId<Ref<FarmingInfoVo>>;
    using Load = void (FarmTownModel::*)(int farmTownId);
    // The tabs differ only in the signal that brings their answer and in the model method that
    // asks for it, so each subclass passes just these two.
    ClaimMediator(Arrived arrived, Load load) : _arrived(arrived), _load(load) {}

    void onRegister() override {
        _signals->add(_arrived, this, [this](const Ref<FarmingInfoVo>& info) {
            // The time goes in before the data. Otherwise the first refresh would compare the
            // cooldown with the initial 0 and show a ready village as still resting.
            this->_view->onHeartbeat(_clock->get_currentServertime());
            this->show(info->farmTownName, info);
        });
        _signals->add(FarmTownsSignalMap::ON_SINGLE_CLAIM_SUCCESS, this, [this] { _navigation->to(ViewStates::BACK); });
        this->_view->on(FarmtownResourcesScreen::CLAIM, this,
                        [this](const Ref<Loot>& loot, const Ref<BaseTileElement>& farmTown) {
                            // Units take no room in the warehouse, so they count as 0. Otherwise
                            // the amount applies to each of the three resources: a loot of 100 is
                            // checked as 100, 100 and 100.
                            const double goods = loot->unit ? 0 : loot->resourcesAmount;
                            // The claim isn't sent here but handed to the overflow check as a
                            // callback. Its copies of the references keep the loot and the tile
                            // alive until it runs.
                            _overflow->dispatch(make<CheckResourceOverflowData>(
                                make<ResourcesVo>(goods, goods, goods),
                                Callable<>(this, [=, this] { _farmTowns->singleClaim(loot, farmTown); })));
                        });
        _heartbeat->add(this, [this](double now) { this->_view->onHeartbeat(now); });
        _hymns.start([this] { this->readQuietly(); });
        // The base class registers last, when all the listeners above are in place.
        FarmTownMediator<View>::onRegister();
    }
    // Loads the village also for a town on another island, as the title needs the village's name.
    void request() override {
        this->checkSameIsland();
        load();
    }
    void load() override { ((*_farmTowns).*_load)(this->get_targetId()); }

private:
    const Arrived _arrived;
    const Load _load;

    HymnWatch _hymns;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<FarmTownModel> _farmTowns;
    Inject<FarmTownsSignalMap> _signals;
    Inject<HeartbeatModel> _clock;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<NavigationSignal> _navigation;
};

struct LootResourcesScreenMediator : ClaimMediator<LootResourcesScreen> {
    LootResourcesScreenMediator() : ClaimMediator(FarmTownsSignalMap::ON_LOOT_DATA, &FarmTownModel::getLootData) {}
};

struct DemandUnitsScreenMediator : ClaimMediator<DemandUnitsScreen> {
    DemandUnitsScreenMediator()
        : ClaimMediator(FarmTownsSignalMap::ON_DEMAND_UNITS_DATA, &FarmTownModel::getDemandUnitsData) {}
};

struct DemandResourcesScreenMediator : ClaimMediator<DemandResourcesScreen> {
    DemandResourcesScreenMediator()
        : ClaimMediator(FarmTownsSignalMap::ON_DEMAND_DATA, &FarmTownModel::getDemandData) {}
};

// The three tabs share one view state, and their names tell them apart.
void wireFarmtownResourcesScreens(Wiring& wiring) {
    wiring.holderScreen<LootResourcesScreen, LootResourcesScreenMediator>(ViewStates::FARMTOWN, "lootResources");
    wiring.holderScreen<DemandUnitsScreen, DemandUnitsScreenMediator>(ViewStates::FARMTOWN, "demandUnits");
    wiring.holderScreen<DemandResourcesScreen, DemandResourcesScreenMediator>(ViewStates::FARMTOWN, "demandResources");
}

}  // namespace korvadia
