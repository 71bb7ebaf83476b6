/*
 * Shows the villages on the island of one town, lets the player tick some and claims from them.
 * The mediator requests the villages, completes the answer with town, claim options, earlier ticks
 * and daily limits, and gives it to the holder, which passes it on to the open tab. That one
 * record is shared by mediator, holder, tabs and rows, so a change in it needs only a redraw. A
 * claim goes the other way: it bubbles up from the tab to the mediator, passes the overflow check,
 * and its success updates the same record.
 */
#include "core/Timer.h"
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/activities/HymnWatch.h"
#include "models/buildings/BuildingsModel.h"
#include "models/map/BaseTileElement.h"
#include "models/premium/CaptainWatch.h"
#include "models/premium/PremiumFeatureSignalMap.h"
#include "models/premium/PremiumModel.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/town/TownModel.h"
#include "models/villages/FarmTownModel.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "models/villages/StaticFarmtownDataModel.h"
#include "screens/villages/FarmAssistantClaimUI.h"
#include "server/FeatureModel.h"
#include "server/time/HeartbeatModel.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"
#include "ui/captions/IconWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/forms/FormCheck.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/header/ScreenHeader.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ListWithFoot.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

// A village, with a check box if the player has conquered it. A claim leaves out villages that still rest.
class FarmAssistantFarmTownItemRenderer : public PlaceRow<FarmTownVo>, public IHeartbeatClient {
public:
    // The check box takes no touches itself. It only mirrors the state of the village, which
    // toggle() changes when the row is tapped.
    explicit FarmAssistantFarmTownItemRenderer(bool hasMood) {
        _body->addChildAt(_check, 0);
        _check->set_touchable(false);
        setShown(*_mood, hasMood);
    }

    // A row may have no village yet when the time arrives. The time is stored all the same, and
    // the next show() uses it.
    void onHeartbeat(double serverTimeMs) override {
        _seconds = toInt(serverTimeMs / 1000);
        if (const auto village = get_item()) showRest(*village);
    }

private:
    void show(const FarmTownVo& village) override {
        set_name("village." + std::to_string(village.id));
        _name->set_text(village.name);
        _level->set_text(_gettext("Level %1s", village.level));
        _mood->set_text(_gettext("Mood: %1s", std::to_string(village.moodPercentage) + "%"));
        _check->set_isSelected(village.isCurrentlySelected);
        _body->set_alpha(village.get_canBeClaimed() ? 1 : 0.5);
        _body->allow(Flaw::faint);
        showRest(village);
    }

    // A village that becomes ready at second 1700000600 shows 600 seconds of rest at 1700000000,
    // and none from 1700000600 on. Before the first heartbeat _seconds is 0 and the difference
    // would be decades, so the rest stays hidden until a time is known. Villages that can't be
    // claimed at all show no rest.
    void showRest(const FarmTownVo& village) {
        const bool isResting = village.get_canBeClaimed() && village.lootableAtUTC > _seconds;
        if (isResting)
            _rest->set_text(DateUtils::convertSecondsToFormattedString(difference(village.lootableAtUTC, _seconds)));
        setShown(*_rest, isResting && _seconds > 0);
    }

    int _seconds = 0;
    const Ref<CheckBox> _check = make<CheckBox>();
    Label* _level = _figures->add<Label>("", "BEIGE_TEXT");
    Label* _mood = _figures->add<Label>("", "BEIGE_TEXT");
    Figure* _rest = _figures->add<Figure>("unlock_timer_icon");
};

// The villages on a town's island, and the yield of the ticked ones.
class FarmAssistantVillagesScreen : public ListWithFoot<FarmAssistantClaimUI> {
public:
    static constexpr EventId<Ref<FarmAssistantClaimDataVo>> CLAIM_EVENT{"CLAIM_EVENT"};  // bubbles

protected:
    // The flag for the base class tells the claim panel in the foot whether this is looting.
    explicit FarmAssistantVillagesScreen(std::string_view claimType)
        : ListWithFoot(claimType == FarmAssistantClaimDataVo::LOOT), _claimType(claimType) {
        _town = _head->add<SectionHeading>();
        // Hidden until there are villages. refreshData() also takes this as the sign that it runs
        // with data for the first time.
        _foot->set_visible(false);
        _foot->on(FarmAssistantClaimUI::CLAIM, this, &FarmAssistantVillagesScreen::claim);
        _list->on(FarmAssistantFarmTownItemRenderer::TAPPED, this, &FarmAssistantVillagesScreen::toggle);
    }

private:
    void refreshData() override {
        _villages = _data.object<FarmAssistantFarmTownsDataVo>();
        if (!_villages) return;
        // The rows need to know about moods when they are built, and that comes with the first
        // record. So the factory is set here and not in the constructor, and just once: later
        // records reuse it, whatever their hasMoods says.
        if (!_foot->get_visible())
            _list->set_rowFactory(Factory<ItemRenderer>(
                [hasMoods = _villages->hasMoods] { return make<FarmAssistantFarmTownItemRenderer>(hasMoods); }));
        _town->set_text(_villages->city->name);
        setShown(*_town, _villages->isElsewhere);
        _list->refresh(_villages->farmTowns);
        _foot->set_villages(_villages);
        _foot->set_visible(true);
    }

    // The tick is written into the shared record, where the other tab finds it too.
    // isChoiceOfPlayer is also set when a tick is removed, so that a village left out on purpose
    // can be told from one that was never touched. The foot doesn't notice ticks by itself and has
    // to be updated.
    void toggle(const Ref<FarmTownVo>& village) {
        if (!village->get_canBeClaimed()) return;
        village->isCurrentlySelected = !village->isCurrentlySelected;
        village->isChoiceOfPlayer = true;
        _list->updateListElements();
        _foot->update();
    }

    // Turns the ticks and the chosen time into one claim. The goods are an amount of each
    // resource, not their sum. Ids and map tiles are added in the same pass, so entries at the
    // same position belong to the same village.
    void claim(const Ref<ClaimData>& option) {
        const auto claim = make<FarmAssistantClaimDataVo>();
        claim->claimType = _claimType;
        claim->claimingCityId = _villages->townId;
        claim->timeOption = option->timeInSeconds;
        claim->goods = _foot->getAmount(*option);
        for (const auto& village : _villages->farmTowns) {
            if (!village->isCurrentlySelected) continue;
            claim->farmTownIds.push_back(village->id);
            // This shares the tile that was just appended, so the lines below fill the entry in
            // claimInfo.
            const auto onMap = claim->claimInfo.emplace_back(make<BaseTileElement>());
            onMap->id = village->id;
            onMap->xAbsolute = village->xAbsolute;
            onMap->yAbsolute = village->yAbsolute;
        }
        bubble(CLAIM_EVENT, claim);
    }

    // A view and not a copy: the text must outlive the screen. The derived screens pass constants.
    const std::string_view _claimType;
    SectionHeading* _town;  // names the town if it isn't the active one, which the header shows
    Ref<FarmAssistantFarmTownsDataVo> _villages;
};

struct FarmAssistantVillagesDemandScreen : FarmAssistantVillagesScreen {
    FarmAssistantVillagesDemandScreen() : FarmAssistantVillagesScreen(FarmAssistantClaimDataVo::DEMAND) {}
};

// Does the same as the demand screen. It is a type of its own so that it can be registered under
// its own name.
struct FarmAssistantBattlepointVillagesScreen : FarmAssistantVillagesDemandScreen {};

struct FarmAssistantVillagesLootScreen : FarmAssistantVillagesScreen {
    FarmAssistantVillagesLootScreen() : FarmAssistantVillagesScreen(FarmAssistantClaimDataVo::LOOT) {}
};

// Both tabs show the same villages and share the ticks. A change of the active town doesn't matter: the town was chosen
// in the overview.
class FarmAssistantVillagesHolder : public BaseScreenHolder {
public:
    // The tabs are added under these names and the screens are registered under them, so both
    // places must use the same constant.
    static constexpr const char *DEMAND = "FarmAssistantVillagesDemandScreen",
                                *LOOT = "FarmAssistantVillagesLootScreen",
                                *BATTLEPOINT_VILLAGES = "FarmAssistantBattlepointVillagesScreen";

    // Passing the record that is already shown is allowed and serves as a redraw. The parameter is
    // a Ref of its own, so moving it doesn't empty the member it was copied from.
    void set_villages(Ref<FarmAssistantFarmTownsDataVo> villages) {
        _villages = std::move(villages);
        updateScreenData(_villages);
    }
    const Ref<FarmAssistantFarmTownsDataVo>& get_villages() const { return _villages; }

    bool isBattlepointVillagesActive = false;  // set it before the window is shown

private:
    void preinitialize() override {
        _headerTitle = _gettext("Farming villages");
        addTabbarScreen(isBattlepointVillagesActive ? BATTLEPOINT_VILLAGES : DEMAND, _gettext("verb|Demand"));
        if (!isBattlepointVillagesActive) addTabbarScreen(LOOT, _gettext("Loot"));
    }
    // Data are handed to the open tab only, so a tab that is opened later needs them again here.
    void onScreenNavigatorChanged() override {
        _header->setDetailScreenMode(true, false);
        if (_villages) updateScreenData(_villages);
    }

    Ref<FarmAssistantFarmTownsDataVo> _villages;
};

class FarmAssistantVillagesHolderMediator : public WaitingMediator<BaseMediator<FarmAssistantVillagesHolder>> {
    using Self = FarmAssistantVillagesHolderMediator;

    void preRegister() override {
        WaitingMediator::preRegister();
        // preinitialize() picks the tabs by this flag, which is why it is set this early and not
        // in onRegister().
        _view->isBattlepointVillagesActive = _features->isBattlepointVillagesEnabled;
    }

    void onRegister() override {
        WaitingMediator::onRegister();
        _city = _view->get_deeplinkData().object<CityInfoVo>();
        // The methods below use _city without a check. They are only connected once it is there.
        if (!_city) return;
        _premiumSignals->add(PremiumFeatureSignalMap::FARM_ASSISTANT_DETAIL_DATA_LOADED, this, &Self::onVillages);
        _farmTownSignals->add(FarmTownsSignalMap::ON_MASS_CLAIM_SUCCESS, this, &Self::onClaimed);
        _view->on(FarmAssistantVillagesScreen::CLAIM_EVENT, this, &Self::claim);
        if (_features->isBattlepointVillagesEnabled)
            _relations->get_updateSignal().add(this, [this] { _news.start(1000); });
        _hymns.start([this] { readQuietly(); });
        // without the captain, the overview says what he would do
        _captain.start(
            [this] { _navigation->to(ViewStates::BACK, std::string(ViewStates::PREMIUM_FARMASSISTANT_FARMVILLAGES)); });
        waitFor([this] { read(); });
    }

    void read() { _premium->getFarmTownsForCity(_city->townId); }

    // Sends nothing itself: the claim is wrapped in a callback that goes along with the overflow
    // check. With goods of 400 the check gets 400 of each of the three resources. The callback
    // holds its own Ref, so the claim lives on after this method returns.
    void claim(const Ref<FarmAssistantClaimDataVo>& claim) {
        const auto check =
            make<CheckResourceOverflowData>(make<ResourcesVo>(claim->goods, claim->goods, claim->goods),
                                            Callable<>(this, [=, this] { _farmTowns->massClaim(claim); }));
        check->townId = _city->townId;
        _overflow->dispatch(check);
    }

    // Answers for other towns are ignored. The order counts: hasMoods must be set before
    // getClaimData() and the hymn depend on it, and the earlier ticks must be taken over before
    // show() replaces the record that holds them.
    void onVillages(const Ref<FarmAssistantFarmTownsDataVo>& villages) {
        if (villages->townId != _city->townId) return;
        villages->city = _city;
        villages->hasMoods = !_features->isBattlepointVillagesEnabled;
        villages->isElsewhere = _city->townId != _towns->get_activeTownId();
        villages->claimData = getClaimData(*villages);
        // Only classic villages get the percentage here. For the others the hymn already goes into
        // the options in getClaimData().
        if (const auto hymn = getHymn(); hymn && villages->hasMoods)
            villages->hymnPercent = hymn->get_configuration()["claim_percent"].number(0);
        if (const auto before = _view->get_villages()) villages->keepChoices(*before);
        show(villages);
    }

    // Finds out how much each village can still give today, then shows the record.
    void show(const Ref<FarmAssistantFarmTownsDataVo>& villages) {
        for (const auto& village : villages->farmTowns) {
            const auto relation = _relations->getFarmtownRelationByFarmtownId(village->id);
            const int given = relation ? relation->getClaimedToday(_clock->get_currentServertime()) : 0;
            // If a village may give 5000 a day and has given 3200, 1800 are left; after 5200 it is
            // 0 and not -200. Without a relation nothing counts as given.
            if (!villages->hasMoods)
                village->goodsLeft = std::max(0, difference(_rules->getMaxResourcesPerDay(village->level), given));
            else if (given > 0)  // each classic village has a limit of its own
                _farmTowns->getGoodsLeft(village->id, {this, [=, this](int goods) {
                                                           village->goodsLeft = goods;
                                                           _view->set_villages(_view->get_villages());
                                                       }});
        }
        _view->set_villages(villages);
    }

    // Classic villages offer fixed lists that depend on the research alone. For battle point
    // villages the level of this town's storage decides how many options there are, and the hymn
    // is taken into account as well.
    DataFarmtowns::Options getClaimData(const FarmAssistantFarmTownsDataVo& villages) {
        const bool hasBooty = villages.hasBootyResearched;
        if (villages.hasMoods)
            return hasBooty ? _options->get_availableTimeOptionsForBooty() : _options->get_availableTimeOptions();
        const int level = _buildings->getBuildingLevelFor(_city->townId, "storage");
        return _rules->getFarmAssistantCompliantClaimValues(_rules->getNumberOfUnlockedResourceOptions(level), hasBooty,
                                                            getHymn());
    }
    Ref<Power> getHymn() const { return _powers->getHymnToAphroditePowerForTown(_city->townId); }

    // The result is merged into the record on display, so no new read is needed and the ticks'
    // record stays the same. show() then works out the limits again, as the claim has used up a
    // part of them.
    void onClaimed(const Ref<FarmAssistantUpdateDataVo>& update) {
        const auto villages = _view->get_villages();
        if (!villages) return;
        villages->take(*update);
        show(villages);
    }

    CaptainWatch _captain;
    Ref<CityInfoVo> _city;
    HymnWatch _hymns;
    // Waits a second after a change: one read for many villages. And a village is only ready after the second that it
    // names.
    Timer _news{this, &Self::read};
    Inject<BuildingsModel> _buildings;
    Inject<CastPowersModel> _powers;
    Inject<DataFarmtowns> _options;
    Inject<FarmTownModel> _farmTowns;
    Inject<FarmTownsSignalMap> _farmTownSignals;
    Inject<FarmtownRelationsModel> _relations;
    Inject<HeartbeatModel> _clock;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<FeatureModel> _features;
    Inject<NavigationSignal> _navigation;
    Inject<PremiumFeatureSignalMap> _premiumSignals;
    Inject<PremiumModel> _premium;
    Inject<StaticFarmtownDataModel> _rules;
    Inject<TownModel> _towns;
};

void wireFarmAssistantVillagesHolder(Wiring& wiring) {
    using Holder = FarmAssistantVillagesHolder;
    constexpr auto owner = ViewStates::PREMIUM_FARMASSISTANT_FARMVILLAGES;
    wiring.holder<Holder, FarmAssistantVillagesHolderMediator>(owner);
    wiring.holderScreen<FarmAssistantVillagesDemandScreen>(owner, Holder::DEMAND);
    wiring.holderScreen<FarmAssistantBattlepointVillagesScreen>(owner, Holder::BATTLEPOINT_VILLAGES);
    wiring.holderScreen<FarmAssistantVillagesLootScreen>(owner, Holder::LOOT);
    // Connects the rows to the heartbeat. Without it their _seconds would stay 0 and no rest would
    // ever be shown.
    wiring.mediator<FarmAssistantFarmTownItemRenderer, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
