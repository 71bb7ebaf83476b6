/*
 * Guides the player through the first attack on the bandits' camp: enter it, choose units, attack,
 * open the reward and collect it. Steps on the map find their place by the camp's icon, the others
 * by the names of a page and a control on it. They hand no results to each other but read the
 * state of the camp through AttackSpot, so the first three also count as done when the attack is
 * already running or won.
 */
#include "core/Number.h"
#include "core/Timer.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/quests/DataQuests.h"
#include "models/quests/TutorialQuest.h"
#include "models/units/DataUnits.h"
#include "models/villages/AttackSpotModel.h"
#include "screens/map/AttackSpotIcon.h"
#include "shell/guidance/TutorialGuidanceDictionary.h"
#include "stage/Stage.h"
#include "ui/Kit.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "widgets/units/UnitSelectors.h"

namespace korvadia {

namespace {

// How things stand with the bandits' camp.
struct AttackSpot {
    bool isRewardAvailable() const {
        // Without data for the camp there is no reward.
        const auto camp = camps->get_attackSpotData();
        return camp && camp->isRewardAvailable;
    }
    // A waiting reward outranks a running attack, so the two states never hold at once.
    bool isAttacked() const { return !isRewardAvailable() && commands->get_hasRunningAttackOnAttackSpot(); }
    bool isAttackedOrWon() const { return isRewardAvailable() || isAttacked(); }

    Inject<AttackSpotModel> camps;
    Inject<CommandsMenuBubbleModel> commands;
};

class AttackSpotOnMapStep : public MapStep {
public:
    using MapStep::MapStep;

protected:
    std::optional<Point> get_place() const override {
        // An icon that is missing or still has no width gives no place to point at.
        const auto* const icon = find<AttackSpotIcon>(GuideViewNames::ATTACK_SPOT_ICON);
        if (!icon || icon->get_width() == 0) return {};
        // the icon is scaled, so its own size does not tell its middle
        return icon->boundsIn(icon->get_parent()).center();
    }

    AttackSpot camp;
};

class SelectAttackSpotStep : public AttackSpotOnMapStep {
public:
    SelectAttackSpotStep() : AttackSpotOnMapStep(DataUnits::SLINGER) {}

    bool get_isRequirementFulfilled() const override {
        return camp.isAttackedOrWon() || find(GuideViewNames::BANDITSCAMP_ATTACKABLE_SCREEN);
    }
};

// On a page of the camp.
class CampStep : public ScreenStep {
public:
    using ScreenStep::ScreenStep;

protected:
    std::string_view get_subject() const override { return GuideViewNames::ATTACK_SPOT_SUBJECT; }

    AttackSpot camp;
};

class SelectAttackSpotUnitStep : public CampStep {
public:
    SelectAttackSpotUnitStep()
        : CampStep(GuideViewNames::BANDITSCAMP_ATTACKABLE_SCREEN, GuideViewNames::ATTACK_SPOT_UNIT_SELECTOR,
                   GuideProperties::TOP) {}

    bool get_isRequirementFulfilled() const override {
        // The selector is found only while it is on view, so it is tested before its amount is
        // read.
        return camp.isAttackedOrWon() || (selector() && selector()->get_selectedAmount() > 0);
    }
    // Switches the number field off, so that the player can only tap, which chooses all units of the kind.
    std::optional<GuideProperties> findTarget() override {
        if (selector()) selector()->set_isTextInputEnabled(false);
        return CampStep::findTarget();
    }

private:
    StandardUnitSelector* selector() const {
        return find<StandardUnitSelector>(GuideViewNames::ATTACK_SPOT_UNIT_SELECTOR);
    }
};

class AttackAttackSpotStep : public CampStep {
public:
    AttackAttackSpotStep()
        : CampStep(GuideViewNames::BANDITSCAMP_ATTACKABLE_SCREEN, GuideViewNames::ATTACK_SPOT_ATTACK_BUTTON,
                   GuideProperties::TOP) {}

    bool get_isRequirementFulfilled() const override { return camp.isAttackedOrWon(); }
};

// While the troops fight, the guide says so for a moment, and the player may do anything.
class SelectAttackSpotRewardStep : public AttackSpotOnMapStep {
public:
    // The time for reading begins with the step, not with the attack.
    void startStep() override { _reading.start(6000); }
    bool get_isPlayerFree() const override { return camp.isAttacked(); }
    // An available reward is not enough; the player must have opened the page that shows it.
    bool get_isRequirementFulfilled() const override {
        return find(GuideViewNames::BANDITSCAMP_REWARD_AVAILABLE_SCREEN);
    }
    std::optional<GuideProperties> findTarget() override {
        // Once the troops no longer fight, the guide points at the icon on the map, with the text
        // given to the step.
        if (!camp.isAttacked()) return AttackSpotOnMapStep::findTarget();
        // After the reading time the fight may go on, but the guide stays away.
        if (!_reading.isRunning()) return {};
        auto guide = say(_gettext("Your troops are fighting the bandits. Get your reward when they are finished."));
        // The message belongs to no single control, so the whole window is the target and the
        // arrow is hidden.
        guide.target = Stage::current().get_windowArea();
        guide.arrowDir = GuideProperties::HIDDEN;
        guide.hintY = toInt(scaled(OverlayFrameOffsets::getAdjustedTopOffset(190)));
        return guide;
    }

private:
    // The end of the reading time changes nothing on the screen by itself, so a frame is
    // requested.
    Timer _reading{this, [] { Stage::current().requestFrame(); }};
};

class CollectAttackSpotRewardStep : public CampStep {
public:
    CollectAttackSpotRewardStep()
        : CampStep(GuideViewNames::BANDITSCAMP_REWARD_AVAILABLE_SCREEN, GuideViewNames::ATTACK_SPOT_COLLECT_BUTTON,
                   GuideProperties::BOTTOM) {}

    // A missing reward means collected only if this step has started. Without the flag, the step
    // would also count as done during the fight, when there is no reward yet.
    void startStep() override { _hasSeenReward = true; }
    bool get_isRequirementFulfilled() const override { return _hasSeenReward && !camp.isRewardAvailable(); }

private:
    bool _hasSeenReward = false;
};

}  // namespace

void addAttackSpotSteps(TutorialGuidance& guidance, std::string_view quest) {
    // Other quests get no steps from here.
    if (quest != DataQuests::FIRST_ATTACK_SPOT_QUEST) return;
    guidance.addStep<SelectAttackSpotStep>(_gettext("This is the bandits camp. Tap on the icon to enter it."));
    guidance.addStep<SelectAttackSpotUnitStep>(_gettext("Select some units to attack the bandits camp."));
    guidance.addStep<AttackAttackSpotStep>(_gettext("Now give the orders to attack."));
    guidance.addStep<SelectAttackSpotRewardStep>(_gettext("You won the fight! It's time for the reward."));
    guidance.addStep<CollectAttackSpotRewardStep>(_gettext("Collect your reward."));
}

}  // namespace korvadia
