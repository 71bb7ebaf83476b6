/*
 * Adds the steps that lead the player to build or upgrade a building for certain quests. The way
 * goes from the building in the town over its menu to the construction screen, and on to the
 * progress bar if instant buying is enabled. Progress is read from the models for the active town:
 * the early steps end with a selection or an order, the last one with the finished level. Two
 * quests also send the player to the quest icon.
 */
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/quests/DataQuests.h"
#include "models/quests/TutorialQuest.h"
#include "models/town/TownModel.h"
#include "screens/construction/BuildingConstructionScreen.h"
#include "screens/town/TownOverview.h"
#include "server/FeatureModel.h"
#include "shell/guidance/TutorialGuidanceDictionary.h"
#include "ui/Kit.h"

namespace korvadia {

namespace {

// A step on the way to raise a building to a level, beginning in the town.
class BuildingStep : public TutorialGuidanceStep {
public:
    BuildingStep(std::string_view target, std::string_view buildingType, int targetLevel,
                 std::string_view arrow = GuideProperties::TOP)
        : TutorialGuidanceStep(target, arrow), _buildingType(buildingType), _targetLevel(targetLevel) {}

    std::string_view get_viewAffiliation() const override { return VIEW_AFFILIATION_TOWN; }
    // The basic rule waits for the finished level; subclasses that should end sooner override it.
    // A building already above the target counts as well.
    bool get_isRequirementFulfilled() const override { return get_level() >= _targetLevel; }

protected:
    int get_level() const { return _buildings->getBuildingLevelFor(_towns->get_activeTownId(), _buildingType); }
    int get_orderCount() const {
        return int(_orders->getAllBuildingOrders(_towns->get_activeTownId(), _buildingType).size());
    }
    // Counts orders as if they were finished. For target level 2, a building at level 1 with one
    // order is ordered, though the basic requirement is not yet fulfilled. The sum is made in
    // double, so it cannot overflow an int.
    bool isOrdered() const { return double(get_level()) + get_orderCount() >= _targetLevel; }

    // A copy, as the constructor gets only a view of the text.
    const std::string _buildingType;

private:
    const int _targetLevel;
    Inject<BuildingOrderModel> _orders;
    Inject<BuildingsModel> _buildings;
    Inject<TownModel> _towns;
};

// Scrolls the town to the building, and keeps it there until the step ends.
class BuildingInSightStep : public BuildingStep {
public:
    using BuildingStep::BuildingStep;

    void startStep() override {
        auto* const town = find<TownOverview>(GuideViewNames::TOWN_OVERVIEW);
        if (!town) return;
        town->disableScrolling();
        // The type must be set before the scrolling, because scrollToTutorialBuilding() is not
        // told which building is meant.
        town->set_currentTutorialBuildingType(_buildingType);
        town->scrollToTutorialBuilding();
    }
    void cleanup() override {
        // The town is looked up anew, as it may have gone since the step began; then there is
        // nothing to enable.
        if (auto* const town = find<TownOverview>(GuideViewNames::TOWN_OVERVIEW)) town->enableScrolling();
    }
};

class SelectBuildingOnTownOverviewStep : public BuildingInSightStep {
public:
    SelectBuildingOnTownOverviewStep(std::string_view buildingType, int targetLevel)
        : BuildingInSightStep(GuideViewNames::TOWN_OVERVIEW, buildingType, targetLevel) {}

    bool get_isRequirementFulfilled() const override {
        const auto* const town = find<TownOverview>(GuideViewNames::TOWN_OVERVIEW);
        // A selected building is enough here, since the next step continues in its menu.
        return BuildingStep::get_isRequirementFulfilled() || (town && town->isBuildingSelected(_buildingType));
    }
    std::optional<GuideProperties> findTarget() override {
        auto guide = BuildingStep::findTarget();
        // With an order already running, the text about building or upgrading no longer fits, so
        // it is replaced. The target stays the same.
        if (guide && get_orderCount() > 0) guide->hintLabel = _gettext("Tap on the building to speed up the upgrade.");
        return guide;
    }
};

class SelectBuildingOverlayMenuConstructionButtonStep : public BuildingStep {
public:
    SelectBuildingOverlayMenuConstructionButtonStep(std::string_view buildingType, int targetLevel)
        : BuildingStep(GuideViewNames::BUILDING_MENU, buildingType, targetLevel) {}

    // Ends with the order, not with the finished level, as construction may still take time.
    bool get_isRequirementFulfilled() const override { return isOrdered(); }
};

// Points at the button that orders the construction. The price above it is covered by neither arrow nor hint.
class SelectBuildingConstructionScreenConstructionButtonStep : public BuildingStep {
public:
    SelectBuildingConstructionScreenConstructionButtonStep(std::string_view buildingType, int targetLevel)
        : BuildingStep(GuideViewNames::CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON, buildingType, targetLevel,
                       GuideProperties::RIGHT) {}

    std::string_view get_viewAffiliation() const override { return VIEW_AFFILIATION_SCREEN; }
    // The name passed in is ignored. What counts is that the construction screen is open for this
    // very building, so the guide does not point at the button for another one.
    bool isViewAffiliationMatching(std::string_view) const override {
        const auto* const screen = find<BuildingConstructionScreen>(GuideViewNames::BUILDING_CONSTRUCTION_SCREEN);
        return screen && screen->get_currentBuildingType() == _buildingType;
    }
    bool get_isRequirementFulfilled() const override { return isOrdered(); }
};

// Keeps the basic requirement, so it lasts until the level is reached and holds the town at the
// building meanwhile.
class SelectBuildingConstructionPremiumBuyButtonStep : public BuildingInSightStep {
public:
    SelectBuildingConstructionPremiumBuyButtonStep(std::string_view buildingType, int targetLevel)
        : BuildingInSightStep(GuideViewNames::TOWN_OVERVIEW_PROGRESS_BAR, buildingType, targetLevel) {}
};

class SelectQuestIconStep : public TutorialGuidanceStep {
public:
    SelectQuestIconStep() : TutorialGuidanceStep(GuideViewNames::SIDE_BAR_QUEST_ICON) {}

    bool isViewAffiliationMatching(std::string_view current) const override {
        // The icon can be pointed at from both the map and the town, so either matches.
        return current == VIEW_AFFILIATION_MAP || current == VIEW_AFFILIATION_TOWN;
    }
    bool get_isRequirementFulfilled() const override {
        // Opening the quest list is enough, even if the quest is still unread; the step on the
        // list then waits for the reading.
        return activeQuest->isRead || find(GuideViewNames::QUEST_LIST_SCREEN);
    }
};

class AcceptBuildLumberMinorQuestStep : public ScreenStep {
public:
    AcceptBuildLumberMinorQuestStep()
        : ScreenStep(GuideViewNames::QUEST_LIST_SCREEN, GuideViewNames::QUEST_LIST_SCREEN) {}

    // Unlike the step before, an open list does not end this one.
    bool get_isRequirementFulfilled() const override { return activeQuest->isRead; }
};

}  // namespace

void addBuildingSteps(TutorialGuidance& guidance, std::string_view quest) {
    using Hint = std::optional<std::string>;
    // Adds the steps for one building in the order the player meets them. An empty hint leaves
    // that step without a text of its own. The level is the one to reach, not the number of levels
    // to add.
    const auto build = [&](std::string_view building, int level, Hint onSite, Hint inMenu, Hint onScreen) {
        guidance.addStep<SelectBuildingOnTownOverviewStep>(std::move(onSite), building, level);
        guidance.addStep<SelectBuildingOverlayMenuConstructionButtonStep>(std::move(inMenu), building, level);
        guidance.addStep<SelectBuildingConstructionScreenConstructionButtonStep>(std::move(onScreen), building, level);
        // Asked when the steps are added, so a later change of the setting does not affect
        // guidance already built.
        if (guidance.injector.get<FeatureModel>().isInstantBuyEnabled)
            guidance.addStep<SelectBuildingConstructionPremiumBuyButtonStep>(
                _ngettext("You can complete the upgrade of buildings in the last %s minute for free.",
                          "You can complete the upgrade of buildings in the last %s minutes for free.", 5),
                building, level);
    };
    if (quest == DataQuests::START_QUEST)
        build("lumber", 1, _gettext("You can build the timber camp here. Tap the construction site to do so."),
              _gettext("Now open the timber camp's building menu "),
              _gettext("Here you can see additional building information and give the construction order."));
    if (quest == DataQuests::BUILD_STONER_QUEST)
        build("stoner", 1, _gettext("You can build a quarry on this construction site."), {},
              _gettext("Now order the construction of a quarry."));
    // From level 1, one order is enough to pass the menu and the screen, while the premium step
    // waits for level 2.
    if (quest == DataQuests::BUILD_FARM_QUEST)
        build("farm", 2, _gettext("Now we should upgrade our farm to increase the population."), {}, {});
    if (quest == DataQuests::BUILD_LUMBER_MINOR_QUEST) {
        // The quest has to be found and read first, so these two steps precede those for the
        // building.
        guidance.addStep<SelectQuestIconStep>(
            _gettext("You can now find more quests here to help you on your path to power and glory."));
        guidance.addStep<AcceptBuildLumberMinorQuestStep>(_gettext("This is where you can select a quest."));
        build("lumber", 2, _gettext("Upgrade the timber camp to increase your wood production."), {}, {});
    }
    if (quest == DataQuests::BUILD_STORAGE_QUEST) {
        guidance.addStep<SelectQuestIconStep>(_gettext("Get your next quest here."));
        // This quest gets only the way to the quest icon and no building steps, and the guidance
        // is marked as the last.
        guidance.isLastGuidance = true;
    }
}

}  // namespace korvadia
