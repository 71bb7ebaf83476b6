/*
 * Defines the steps of the four village quests and puts them in order. Each quest leads from a
 * village on the map to a screen, where its last step waits for the result that ends the guidance.
 * The steps hold little state: most read the open views and the models anew in each frame, so a
 * closed menu or screen opens an earlier step again. Only results that leave no lasting trace in a
 * view are remembered, by a flag, a count or a village id. addVillageSteps relies on the order, as
 * getNextStep takes the first open step that fits the view.
 */
#include "controls/Button.h"
#include "messages/LogErrorSignals.h"
#include "messages/NavigationObject.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/commands/IngameCommandData.h"
#include "models/quests/DataQuests.h"
#include "models/quests/TutorialQuest.h"
#include "models/town/TownModel.h"
#include "models/units/DataUnits.h"
#include "models/villages/BattlepointVillageNavigationTarget.h"
#include "models/villages/FarmTownsSignalMap.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "models/villages/UpdatableFarmtownModel.h"
#include "screens/map/RingMenu.h"
#include "screens/map/RingMenuButtonFactory.h"
#include "screens/map/UIMapView.h"
#include "screens/villages/ConquerFarmtownScreen.h"
#include "screens/villages/FarmtownResourcesScreen.h"
#include "shell/guidance/TutorialGuidanceDictionary.h"
#include "ui/Kit.h"
#include "ui/navigation/TabScreen.h"

namespace korvadia {

namespace {

// A step about the village that the quest names for the active town.
class VillageStep : public MapStep {
public:
    using MapStep::MapStep;

protected:
    // Looks up the place under the active town's id, so it changes when the player switches towns.
    // Empty if the quest names no place for this town.
    std::optional<Point> getQuestPlace() const {
        const Json place = activeQuest->configuration["farm_town_coords"][std::to_string(towns->get_activeTownId())];
        if (!place) return {};
        // Both coordinates are moved by the same offset: abs_x 1000 and abs_y 600 give the point
        // (1025, 625).
        return Point(place["abs_x"].integer() + 25.0, place["abs_y"].integer() + 25.0);
    }

    Inject<TownModel> towns;
};

// Classic villages

class SelectFarmtownStep : public VillageStep {
public:
    // With a neededUnit the player is left free until the town has that unit. Without one the step
    // always leads.
    explicit SelectFarmtownStep(std::string_view neededFarmtownType, std::string_view neededUnit = {})
        : VillageStep(neededUnit), _neededFarmtownType(neededFarmtownType) {}

    // Holds only while the ring menu is open on a village of the right type. When the player
    // closes it, this step is open again and comes before the button step. A menu of another type
    // leaves it open too, and getNextStep then asks to close that menu.
    bool get_isRequirementFulfilled() const override {
        const auto* const ring = find<RingMenu>(GuideViewNames::RINGMENU);
        return ring && ring->get_isCurrentlyOpen() && ring->isItemTypeSelected(_neededFarmtownType);
    }
    void startStep() override {
        // A step can start several times, for example after the window was resized. The flag keeps
        // the error from being logged and shown again each time.
        if (!get_place() && !std::exchange(_isErrorTold, true)) handleNoFarmTownError();
    }

private:
    std::optional<Point> get_place() const override { return getQuestPlace(); }

    void handleNoFarmTownError() {
        _log->logMessage("The User seems to have no farmtown for his active town (id=" +
                         std::to_string(towns->get_activeTownId()) + ")");
        _toast->dispatch(_gettext("Due to an error, this quest can't be completed at the moment. Please contact "
                                  "support to have the error resolved. You can hide the quest help by tapping on the "
                                  "dark area to continue playing."),
                         true, 6000);
        _navigation->to(ViewStates::CLOSE_POP_UP_SCREEN);
    }

    const std::string_view _neededFarmtownType;
    bool _isErrorTold = false;
    Inject<LogErrorSignals> _log;
    Inject<NavigationSignal> _navigation;
    Inject<ToastNotificationSignal> _toast;
};

// A button of the open ring menu. It is done as soon as the screen that the button opens can be
// found, whichever way it was opened.
class SelectRingMenuButtonStep : public TutorialGuidanceStep {
public:
    SelectRingMenuButtonStep(std::string_view button, std::string_view requiredView)
        : TutorialGuidanceStep(button, GuideProperties::TOP), _requiredView(requiredView) {}

    // The ring menu belongs to the map, so the view is still the map while the button is waiting
    // for a tap.
    std::string_view get_viewAffiliation() const override { return VIEW_AFFILIATION_MAP; }
    bool get_isRequirementFulfilled() const override { return find(_requiredView); }
    // The target is inside the ring menu. With the default, getNextStep would ask the player to
    // close the very menu they need.
    bool get_isCloseRingMenuRescueStepNeeded() const override { return false; }

private:
    const std::string_view _requiredView;
};

// The last step of its quest, so its flag ends the guidance. The claim is reported by a signal
// alone, and the flag keeps it for the frames that follow.
class SelectDemandResourcesFromFarmtownButtonStep : public ScreenStep {
public:
    SelectDemandResourcesFromFarmtownButtonStep()
        : ScreenStep(GuideViewNames::FARMTOWN_DEMAND_SCREEN, GuideViewNames::FARMTOWN_DEMAND_SCREEN_DEMAND_BUTTON,
                     GuideProperties::RIGHT) {}

    void postConstruct() {
        // Listens from the step's creation and not from startStep, so a claim also counts if it
        // succeeds while another step is shown.
        _signals->add(FarmTownsSignalMap::ON_SINGLE_CLAIM_SUCCESS, this, [this] { _isAccepted = true; });
    }
    bool get_isRequirementFulfilled() const override { return _isAccepted; }
    void startStep() override {
        // The screen may be gone or not built yet, and then there is no frame to hide.
        if (auto* const screen = find<DemandResourcesScreen>(GuideViewNames::FARMTOWN_DEMAND_SCREEN))
            screen->manuallyHidePromotionFrame();
    }

private:
    bool _isAccepted = false;
    Inject<FarmTownsSignalMap> _signals;
};

// Base of the three steps on the conquest screen. They differ in their target and in the state of
// the screen that fulfils them.
class ConquestStep : public ScreenStep {
public:
    explicit ConquestStep(std::string_view target)
        : ScreenStep(GuideViewNames::CONQUER_FARMTOWN_SCREEN, target, GuideProperties::TOP) {}

protected:
    // The player has to see the units while choosing them, so the hint keeps clear of their
    // container in all three steps.
    std::string_view get_subject() const override { return GuideViewNames::UNIT_SELECTION_CONTAINER; }
    // Null while the screen is not open. The steps that read its state then count as open, but
    // they don't fit the view.
    const ConquerFarmtownScreen* screen() const {
        return find<ConquerFarmtownScreen>(GuideViewNames::CONQUER_FARMTOWN_SCREEN);
    }
};

// Done when the amount footer has opened for the swordsman, and still done when the footer has
// closed with at least one selected. If the footer closes with none selected, the step is open
// again and the player is led back to the selection.
class SelectSwordmanStep : public ConquestStep {
public:
    SelectSwordmanStep() : ConquestStep(GuideViewNames::CONQUER_FARMTOWN_SWORDMAN_SELECTION) {}

    bool get_isRequirementFulfilled() const override {
        return screen() && (screen()->get_isFooterOpenForSwordman() || screen()->get_isAtLeastOneSwordmanSelected());
    }
};

class ConfirmSwordmanStep : public ConquestStep {
public:
    ConfirmSwordmanStep() : ConquestStep(GuideViewNames::CONQUER_FARMTOWN_AMOUNT_FOOTER_CONFIRM_BUTTON) {}

    // The footer is also closed before anything is selected, so this alone proves no confirmation.
    // It works because SelectSwordmanStep stands before it in the list and is still open at that
    // time.
    bool get_isRequirementFulfilled() const override { return screen() && screen()->get_isFooterClosed(); }
};

// The last step of the conquest. Either the signal or the model's list of commands can fulfil it,
// so an attack that was already on its way when the guidance began ends it at once.
class AttackFarmtownStep : public ConquestStep {
public:
    AttackFarmtownStep() : ConquestStep(GuideViewNames::CONQUER_FARMTOWN_ATTACK_BUTTON) {}

    void postConstruct() {
        _signals->add(FarmTownsSignalMap::ON_CONQUER_ATTACK_STARTED, this, [this] { _isAccepted = true; });
    }
    bool get_isRequirementFulfilled() const override { return _isAccepted || isUnderWay(); }

private:
    // Also asks the model, as the answer to the order may have been lost.
    bool isUnderWay() const {
        // There may be no activities yet, which counts as no attack.
        const auto& activities = _commands->get_activities();
        return activities && std::ranges::any_of(activities->commands, [](auto& command) {
                   // Attacks on their way to the player have the same command type in this check,
                   // so the direction decides.
                   return command->commandType == IngameCommandData::ATTACK_FARM && !command->isIncoming;
               });
    }

    bool _isAccepted = false;
    Inject<CommandsMenuBubbleModel> _commands;
    Inject<FarmTownsSignalMap> _signals;
};

// For villages that cost battle points. Their relation's status is 0 for a ruin, and 1 for a built village.

class OpenVillage {
public:
    // Finds the village through the target of the screen's navigation chain. Null if the screen is
    // closed or has no chain yet, so callers have to check the result.
    Ref<FarmtownRelation> get_relation(const TabScreen* screen) const {
        if (!screen || !screen->get_navigationChain()) return nullptr;
        const auto target = screen->get_navigationChain()->targetAs<BattlepointVillageNavigationTarget>();
        return relations->getFarmtownRelationByFarmtownId(target->selectedFarmTownId);
    }

    // Public, as the steps also ask it for counts and for villages that are not open.
    Inject<FarmtownRelationsModel> relations;
};

// Done while the tab screen shows a village with the required status. With status 0, opening a
// village that is already built doesn't count.
class SelectFarmingVillageStep : public VillageStep {
public:
    explicit SelectFarmingVillageStep(int requiredRelationStatus) : _requiredRelationStatus(requiredRelationStatus) {}

    bool get_isRequirementFulfilled() const override {
        const auto open = _open.get_relation(find<TabScreen>(GuideViewNames::BATTLEPOINT_VILLAGE_TABSCREEN));
        return open && open->relationStatus == _requiredRelationStatus;
    }

private:
    std::optional<Point> get_place() const override {
        // The quest's own place comes first. The search below is only for quests that name none
        // for this town.
        if (const auto place = getQuestPlace()) return place;
        const auto* const map = find<UIMapView>(GuideViewNames::MAP);
        const auto town = towns->get_activeTown();
        if (!map || !town) return {};
        // Takes the first village on the town's island that has the required status and an element
        // on the map. With status 0 and relations 1, 0, 0, the second village is chosen, or the
        // third if the second has no element on the stage.
        for (const auto& village : _villages->getFarmtownDataByIslandCoordinates(town->islandX, town->islandY)) {
            const auto relation = _open.relations->getFarmtownRelationByFarmtownId(village->farmtownId);
            if (!relation || relation->relationStatus != _requiredRelationStatus) continue;
            if (const auto element = map->getElementOnStageByTypeAndId(BaseTileElement::FARMTOWN, village->farmtownId))
                return Point(element->xAbsolute + MapViewport::ELEMENT_CENTER_OFFSET_X,
                             element->yAbsolute + MapViewport::ELEMENT_CENTER_OFFSET_Y);
        }
        return {};
    }

    const int _requiredRelationStatus;
    OpenVillage _open;
    Inject<UpdatableFarmtownModel> _villages;
};

// Base of the steps on the village's tab screen. It compares the status as well as the screen, so
// that the guide doesn't explain a built village on the screen of a ruin.
class FarmingVillageStep : public ScreenStep {
public:
    FarmingVillageStep(int requiredRelationStatus, std::string_view target, std::string_view arrowDirection)
        : ScreenStep(GuideViewNames::BATTLEPOINT_VILLAGE_TABSCREEN, target, arrowDirection),
          _requiredRelationStatus(requiredRelationStatus) {}

    bool isViewAffiliationMatching(std::string_view current) const override {
        // On a village with another status no step fits. SelectFarmingVillageStep is then the
        // first open one, and as a screen covers the map, getRescueStep gives closeOverlayScreen.
        return ScreenStep::isViewAffiliationMatching(current) && relation() &&
               relation()->relationStatus == _requiredRelationStatus;
    }

protected:
    Ref<FarmtownRelation> relation() const {
        return open.get_relation(find<TabScreen>(GuideViewNames::BATTLEPOINT_VILLAGE_TABSCREEN));
    }

    OpenVillage open;

private:
    const int _requiredRelationStatus;
};

// Waits for the number of unlocked villages to grow. The status of the open village can't serve
// here: it turns from 0 to 1 with the building, and from then on the step no longer fits the
// screen.
class UpgradeFarmingVillageStep : public FarmingVillageStep {
public:
    UpgradeFarmingVillageStep()
        : FarmingVillageStep(0, GuideViewNames::BATTLEPOINT_VILLAGE_BUILD_BUTTON, GuideProperties::RIGHT) {}

    // The count is taken when the step is made, before the player can act on it. With 2 villages
    // at that time, the step is done at 3.
    void postConstruct() { _villagesBefore = open.relations->get_unlockedFarmtownsCount(); }
    bool get_isRequirementFulfilled() const override {
        return open.relations->get_unlockedFarmtownsCount() > _villagesBefore;
    }

private:
    int _villagesBefore = 0;
};

// Needed only while another tab is selected. If the screen opens with the resource tab, this step
// is passed over at once.
class SelectBPVResourceTabStep : public FarmingVillageStep {
public:
    SelectBPVResourceTabStep()
        : FarmingVillageStep(1, GuideViewNames::BATTLEPOINT_VILLAGE_RESOURCE_TAB, GuideProperties::RIGHT) {}

    bool get_isRequirementFulfilled() const override {
        // No button means no tab screen, and the step stays open.
        const auto* const tab = find<Button>(GuideViewNames::BATTLEPOINT_VILLAGE_RESOURCE_TAB);
        return tab && tab->get_isSelected();
    }
};

// Done when the village that the player was sent to is no longer ready to claim. It remembers that
// village by its id, so the result also counts after the screen was closed or another village was
// opened.
class CollectResourcesBPVStep : public FarmingVillageStep {
public:
    CollectResourcesBPVStep()
        : FarmingVillageStep(1, GuideViewNames::BATTLEPOINT_VILLAGE_CLAIM_OPTION, GuideProperties::BOTTOM) {}

    bool get_isRequirementFulfilled() const override {
        // A village that was not ready from the start is never noted by findTarget, so it can't
        // pass for one that has been collected from.
        const auto village = open.relations->getFarmtownRelationByFarmtownId(_readyVillage);
        return village && !village->isReadyToClaim;
    }
    std::optional<GuideProperties> findTarget() override {
        // A relation exists here, as getNextStep chooses this step only if
        // isViewAffiliationMatching has found one. While the village isn't ready there is nothing
        // to tap, and the guide hides after a while.
        if (!relation()->isReadyToClaim) return {};
        // Has to be noted while the village is still ready, as the requirement looks for the
        // change from ready to not ready.
        _readyVillage = relation()->farmtownId;
        return FarmingVillageStep::findTarget();
    }

private:
    int _readyVillage = 0;  // the village from which the player was asked to collect
};

}  // namespace

// A quest that is not listed here leaves the guidance as it was. In each block the first step is
// on the map and the last one is the goal that get_isFinished asks for.
void addVillageSteps(TutorialGuidance& guidance, std::string_view quest) {
    if (quest == DataQuests::CLAIM_LOAD_QUEST) {
        // No unit is needed, so the player is led to the village from the start.
        guidance.addStep<SelectFarmtownStep>(
            _gettext("This farming village already belongs to you. You can see this from the green flag."),
            RingMenuButtonFactory::MY_FARMTOWN);
        guidance.addStep<SelectRingMenuButtonStep>(_gettext("Select the action \"Demand\"."),
                                                   GuideViewNames::RING_MENU_BUTTON_DEMAND,
                                                   GuideViewNames::FARMTOWN_DEMAND_SCREEN);
        guidance.addStep<SelectDemandResourcesFromFarmtownButtonStep>(
            _gettext("The resources are instantly added to your warehouse. Afterward, the farming village will need "
                     "some time before new resources are ready."));
    }
    if (quest == DataQuests::CONQUER_FARM_QUEST) {
        // Until the town has a swordsman this step leaves the player free, so they can train one
        // without the guide in their way.
        guidance.addStep<SelectFarmtownStep>(_gettext("You can conquer farming villages with red flags. Tap on the "
                                                      "highlighted village to attack it."),
                                             RingMenuButtonFactory::UNCONQUERED_FARMTOWN, DataUnits::SWORD);
        guidance.addStep<SelectRingMenuButtonStep>(
            _gettext("Select \"Attack\" to demonstrate your power to the village."),
            GuideViewNames::RING_MENU_BUTTON_CONQUER_FARMTOWN, GuideViewNames::CONQUER_FARMTOWN_SCREEN);
        // No hint text: the guide only points at the selection.
        guidance.addStep<SelectSwordmanStep>({});
        guidance.addStep<ConfirmSwordmanStep>(_gettext("Now confirm the number of swordsmen for this attack."));
        guidance.addStep<AttackFarmtownStep>(_gettext("Now give the order to attack."));
    }
    if (quest == DataQuests::BUILD_FARMING_VILLAGE_1_QUEST) {
        // The status 0 has to match the one in UpgradeFarmingVillageStep. Otherwise the village
        // chosen on the map would open a screen that the next step doesn't fit.
        guidance.addStep<SelectFarmingVillageStep>(_gettext("This is a ruin. You can build a farming village here."),
                                                   0);
        guidance.addStep<UpgradeFarmingVillageStep>(
            _gettext("Build your first farming village by spending a few battle points."));
    }
    if (quest == DataQuests::DEMAND_RESOURCES_BPV_QUEST) {
        // Here both steps that follow need status 1, a built village.
        guidance.addStep<SelectFarmingVillageStep>(
            _gettext("This is a farming village. You can collect resources here."), 1);
        guidance.addStep<SelectBPVResourceTabStep>(
            _gettext("Change to the Resource tab to collect resources from the village."));
        guidance.addStep<CollectResourcesBPVStep>(
            _gettext("Accept the first resource offer from the villagers. The resources are instantly added to your "
                     "warehouse. Afterward, the farming village will need some time before new resources are ready."));
    }
}

}  // namespace korvadia
