/*
 * Lets the active town collect resources or units from a village. The mediators turn the rules for
 * the village's level into numbered options, lock those whose building level is too low, and hand
 * them to the view, which draws them as rows and counts down to the time when the village is
 * ready. Heartbeats drive the countdown, while changes of buildings, relations, research or hymns
 * rebuild the options. An option's number is its place in the rules' list plus one, and a claim
 * sends that number back.
 */
#include "foundation/dates/DateUtils.h"
#include "models/academy/ResearchesModel.h"
#include "models/activities/HymnWatch.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/units/DataUnits.h"
#include "models/villages/StaticFarmtownDataModel.h"
#include "screens/villages/BattlepointClaimItemRenderer.h"
#include "screens/villages/BattlepointVillageScreen.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/IconWithText.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/lists/BaseList.h"
#include "widgets/buildings/OverlayTitle.h"

namespace korvadia {

// The options that a village offers, and the time until it is ready.
class BattlepointVillageClaimScreen : public BattlepointVillageScreen {
public:
    using Options = std::vector<Ref<ClaimDataWithLockedState>>;

    BattlepointVillageClaimScreen() {
        _cooldown = _scrollContainer->add<LayoutGroup>(
            row({.gap = scaled(10), .along = Align::center, .across = Align::center}));
        _cooldown->add<Label>(_gettext("Ready in:"), "BOLD");
        _remaining = _cooldown->add<IconWithText>();
        _remaining->set_iconTextureName("unlock_timer_icon");
        _remaining->set_gap(0);
        _remaining->set_fontSize("MEDIUM_TEXT");
        // Hidden to match _isOnCooldown, which starts as false. updateState changes the visibility
        // only when that flag flips, so the two must agree from the start.
        setShown(*_cooldown, false);

        _list = _scrollContainer->add<BaseList>();
        _list->set_layout(column({.gap = scaled(8), .across = Align::stretch}));
        _list->set_isSelectable(false);
        _list->set_rowClass<BattlepointClaimItemRenderer>();
    }

    void set_village(const Village& village) override {
        BattlepointVillageScreen::set_village(village);
        _relation = village.farmtownRelationData;
    }

    // An option that was already there keeps its row.
    void set_options(Options options) {
        // New options arrive with isOnCooldown false. They take over the current state here,
        // because updateState touches the options only when the state flips; without this, a
        // refresh during a cooldown would enable the buttons.
        for (const auto& option : options) option->isOnCooldown = _isOnCooldown;
        _options = std::move(options);
        _list->refresh(_options);
    }

    void onHeartbeat(double serverTimeMs) {
        // Heartbeats count in milliseconds, the relation in seconds. With a village ready at 1000
        // and a heartbeat of 940000, 60 seconds are left. Beats that come before a village is set
        // are ignored.
        if (_relation) updateState(difference(get_readyAtInSec(*_relation), serverTimeMs / 1000));
    }

protected:
    // Derived screens override this if something other than the last claim can hold the village
    // back.
    virtual int get_readyAtInSec(const FarmtownRelation& relation) const { return relation.lootableAtInSec; }

private:
    void updateState(int secondsLeft) {
        const bool isOnCooldown = secondsLeft > 0;
        if (isOnCooldown) _remaining->set_text(DateUtils::convertSecondsToFormattedString(secondsLeft));
        // Stores the new state and compares it with the old one. With 2, 1 and 0 seconds left, the
        // first two beats only renew the text, and the third hides the countdown and redraws the
        // rows. This spares the list a redraw on each beat.
        if (std::exchange(_isOnCooldown, isOnCooldown) == isOnCooldown) return;
        setShown(*_cooldown, isOnCooldown);
        for (const auto& option : _options) option->isOnCooldown = isOnCooldown;
        _list->updateListElements();
    }

    Ref<FarmtownRelation> _relation;
    Options _options;
    LayoutGroup* _cooldown;
    IconWithText* _remaining;
    BaseList* _list;
    bool _isOnCooldown = false;
};

class BattlepointVillageResourcesScreen : public BattlepointVillageClaimScreen {
public:
    BattlepointVillageResourcesScreen() {
        auto* const limit =
            add<LayoutGroup>(column({.gap = scaled(6), .padding = scaled(12), .across = Align::stretch}));
        limit->set_background(ground("quest_bg_tasks"));
        limit->add<Label>(_gettext("Remaining amount of resources for today"), "MULTILINE ALIGN_CENTER");
        _remainingToday = limit->add<ProgressBarWithText>(true, "NewUiProgressBarBlue");
        _remainingToday->set_height(scaled(ProgressBarWithText::DEFAULT_HEIGHT));
        _remainingToday->set_touchable(false);
        // The base constructor has already put the countdown and the list into the scrolling part,
        // so the limit is moved to index 0 to stand above them.
        _scrollContainer->addChildAt(limit, 0);
        _limit = limit;
    }

    void setResourcesOfToday(int claimed, int most) {
        // Both values must be stored before isExhausted is asked below; the countdown relies on
        // them as well.
        _claimed = claimed;
        _most = most;
        setShown(*_limit, most > 0);
        // Keeps the bar's range from being empty when there is no daily maximum; the box is hidden
        // in that case anyway. With 300 claimed of 1000, the bar stands at 700 and reads 700/1000.
        _remainingToday->set_maximum(std::max(1, most));
        const int remaining = difference(most, claimed);
        _remainingToday->set_value(remaining);
        _remainingToday->set_text(std::to_string(remaining) + "/" + std::to_string(most));
        _remainingToday->set_isEnabled(!isExhausted());
    }

protected:
    void onEnterStage() override {
        BattlepointVillageClaimScreen::onEnterStage();
        registerForGuidance(*this, GuideViewNames::BATTLEPOINT_VILLAGE_RESOURCE_SCREEN);
    }

private:
    // A level without a daily maximum (0) has no limit.
    bool isExhausted() const { return _most > 0 && _claimed >= _most; }

    int get_readyAtInSec(const FarmtownRelation& relation) const override {
        // Once the daily amount is used up, the end of the normal cooldown is of no use, so the
        // countdown runs to the reset of the limit. With 1000 of 1000 claimed it takes
        // lootCapResetAtInSec, with 999 still lootableAtInSec.
        return isExhausted() ? relation.lootCapResetAtInSec : relation.lootableAtInSec;
    }

    LayoutGroup* _limit;
    ProgressBarWithText* _remainingToday;
    int _claimed = 0, _most = 0;
};

// Adds nothing to its base, but as a type of its own it can be wired to its own mediator and path.
class BattlepointVillageUnitsScreen : public BattlepointVillageClaimScreen {};

// The part that both claim mediators share: it listens for whatever can change the options and
// leaves to the derived class how they are made and claimed.
template <class View>
class BattlepointClaimMediator : public BattlepointVillageScreenMediator<View> {
protected:
    using Base = BattlepointVillageScreenMediator<View>;

    // Called on each refresh, so it must build the list from the current state. The position in
    // the list has to match the number that claim receives.
    virtual BattlepointVillageClaimScreen::Options get_options() = 0;
    virtual void claim(int option) = 0;

    void onRegister() override {
        this->_view->on(BattlepointClaimItemRenderer::CLAIM, this, [this](int option) { claim(option); });
        _heartbeat->add(this, [this](double now) { this->_view->onHeartbeat(now); });
        _buildings->get_updateSignal().add(this, [this](int townId) { refreshFor(townId); });
        // Runs after the listeners are attached, so that nothing the base sets off is missed.
        Base::onRegister();
    }

    void refreshFor(int townId) {
        // Drops updates about other towns, and those that come before the village is known, as the
        // options can't be worked out without its level.
        if (this->hasVillage() && townId == get_townId()) showForTown();
    }
    void onFarmtownRelationUpdated() override {
        Base::onFarmtownRelationUpdated();
        showForTown();  // a higher level of the village gives more
    }
    void showForTown() override {
        this->_view->set_options(get_options());
        // Applies the time at once instead of waiting for the next beat, so a new cooldown
        // disables the buttons as soon as the changed relation arrives.
        this->_view->onHeartbeat(_clock->get_currentServertime());
    }

    // The base class depends on View, so its members are found only through this->.
    int get_townId() const { return this->towns->get_activeTownId(); }
    int get_level() const { return this->relations->getFarmtownLevelByFarmtownId(this->farmtownId); }
    int levelOf(std::string_view building) const { return _buildings->getBuildingLevelFor(get_townId(), building); }

    Inject<HeartbeatModel> _clock;
    Inject<StaticFarmtownDataModel> _rules;

private:
    Inject<BuildingsModel> _buildings;
    Inject<HeartbeatSignal> _heartbeat;
};

class BattlepointVillageResourcesScreenMediator : public BattlepointClaimMediator<BattlepointVillageResourcesScreen> {
    static constexpr const char* CLAIM_RESOURCE_ICONS[]{"goods", "sacks", "wheelbarrow", "goodscart"};

    void onRegister() override {
        // The update's elementId is used as the id of the town whose research changed.
        _researches->get_updateSignal().add(this,
                                            [this](const ResearchUpdateData& update) { refreshFor(update.elementId); });
        // What counts as claimed today changes with the day, so the relations are read anew at
        // local midnight.
        _midnight->add(this, [this] { relations->read(); });
        // A hymn changes the list of claims. The active town is asked for when the callback runs,
        // so it is right after a change of town too.
        _hymns.start([this] { refreshFor(get_townId()); });
        BattlepointClaimMediator::onRegister();
    }

    void showForTown() override {
        // Must come before the base call: that one ends in onHeartbeat, which picks the ready time
        // by the claimed and maximum amounts set here. In the other order the countdown would use
        // the old amounts.
        _view->setResourcesOfToday(get_relation()->getClaimedToday(_clock->get_currentServertime()),
                                   _rules->getMaxResourcesPerDay(get_level()));
        BattlepointClaimMediator::showForTown();
    }

    // Used both to show the options and to claim one, so a number refers to the same place in the
    // list in both cases. Level, research and hymn are read on each call.
    StaticFarmtownDataModel::ResourceClaims get_claimList() const {
        return _rules->getResourceClaimList(get_level(), _researches->isResearchedInTown("booty", get_townId()),
                                            _powers->getHymnToAphroditePowerForTown(get_townId()));
    }

    BattlepointVillageClaimScreen::Options get_options() override {
        BattlepointVillageClaimScreen::Options options;
        for (const auto& claim : get_claimList()) {
            const auto option = make<ClaimDataWithLockedState>();
            // The size before the push gives the number, so the first option is 1.
            option->id = int(options.size()) + 1;
            // The index is held at the last icon: a fifth option, at index 4, gets index 3 and so
            // shows "goodscart" again.
            option->textureId = CLAIM_RESOURCE_ICONS[std::min(options.size(), std::size(CLAIM_RESOURCE_ICONS) - 1)];
            option->amount = claim->amount;
            option->isOfEachResource = true;
            option->cooldownInSec = claim->cooldownInSec;
            option->claimButtonLabel = _gettext("Collect");
            const int needed = _rules->getRequiredStorageLevelByResourceOption(option->id);
            // The text itself is the lock. With level 5 needed, a storage of level 4 sets it and
            // locks the option, while level 5 leaves it empty and the option open.
            if (needed > levelOf("storage"))
                option->requirementText =
                    _ngettext("Requires warehouse level %s.", "Requires warehouse level %s.", needed);
            options.push_back(option);
        }
        return options;
    }

    // Reckons the amount anew, as the one on the screen may be outdated.
    void claim(int option) override {
        const auto claims = get_claimList();
        // The list may have become shorter since the button was drawn, so the number is checked
        // before it serves as an index.
        if (option < 1 || option > std::ssize(claims)) return;
        const double amount = claims[std::size_t(option) - 1]->amount;
        // The option gives the same amount of each of the three resources, so a claim of 100 is
        // checked as 100, 100 and 100. The amount serves only this check; the claim itself sends
        // the option's number.
        _overflow->dispatch(make<CheckResourceOverflowData>(
            make<ResourcesVo>(amount, amount, amount),
            Callable<>(this, [this, option] { relations->claimResources(farmtownId, option); })));
    }

    HymnWatch _hymns;
    Inject<CastPowersModel> _powers;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<LocalMidnightSignal> _midnight;
    Inject<ResearchesModel> _researches;
};

class BattlepointVillageUnitsScreenMediator : public BattlepointClaimMediator<BattlepointVillageUnitsScreen> {
    BattlepointVillageClaimScreen::Options get_options() override {
        BattlepointVillageClaimScreen::Options options;
        for (const auto& claim : _rules->getUnitClaimList(get_level())) {
            // isOfEachResource stays false, which hides the resource icons in the row and leaves
            // the picture to tell which unit is offered.
            const auto option = make<ClaimDataWithLockedState>();
            option->id = int(options.size()) + 1;
            option->textureId = DataUnits::getTextureId(claim->unitType);
            option->amount = claim->amount;
            option->cooldownInSec = claim->cooldownInSec;
            option->claimButtonLabel = _gettext("Accept");
            const int needed = _rules->getRequiredFarmLevelByUnitOption(option->id);
            // Works like the storage check for resources, but with the farm's level.
            if (needed > levelOf("farm"))
                option->requirementText = _ngettext("Requires farm level %s.", "Requires farm level %s.", needed);
            options.push_back(option);
        }
        return options;
    }
    // Units don't fill the storage, so the claim goes out directly, without the overflow check
    // that resources need.
    void claim(int option) override { relations->claimUnits(farmtownId, option); }
};

// Both paths lie below the tab screen, and their last parts are the ids of its tabs.
void wireBattlepointVillageClaimScreens(Wiring& wiring) {
    wiring.screen<BattlepointVillageResourcesScreen, BattlepointVillageResourcesScreenMediator>(
        ViewStates::BATTLEPOINT_VILLAGE_TAB_SCREEN / "BattlepointVillageResourcesScreen");
    wiring.screen<BattlepointVillageUnitsScreen, BattlepointVillageUnitsScreenMediator>(
        ViewStates::BATTLEPOINT_VILLAGE_TAB_SCREEN / "BattlepointVillageUnitsScreen");
}

}  // namespace korvadia
