/*
 * Shows what a building's next level costs, why it can't be ordered, and the buttons to build it,
 * build it for gold or demolish the building. The constructor creates the lasting parts once, and
 * refreshData fills, shows or hides them according to the offer. Only the frame with the gold
 * offer is created when needed and removed again. The buttons order nothing themselves: they send
 * events with the building's type, and the mediator does the rest.
 */
#include "screens/construction/BuildingConstructionScreen.h"

#include "foundation/dates/DateUtils.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "widgets/resources/ResourcesWithTimeLabel.h"

namespace korvadia {

std::string getUpgradeDependencyString(const ConstructionOfferVo& offer) {
    const BuildingData& building = *offer.building;
    // At the highest level there is no next one to order, so the other reasons don't matter.
    if (building.hasMaxLevel) return _gettext("Maximum upgrade level reached.");

    std::string reasons;
    // Puts the line break before each reason but the first, so the text neither starts nor ends
    // with an empty line.
    const auto say = [&](const std::string& reason) { reasons += (reasons.empty() ? "" : "\n") + reason; };
    if (building.isSpecial && building.isGroupLocked) {
        say(_gettext("Only one building for each special group can be constructed."));
        if (!offer.groupLockedBy.empty()) say(_gettext("Already constructed building: %1s", offer.groupLockedBy));
        // While the group is locked, more resources or a free queue wouldn't help, so those
        // reasons are left out.
        return reasons;
    }
    // From here on the reasons add up. Missing resources and a full queue give two lines, in this
    // order. If nothing stands in the way the text stays empty, and refreshData hides the label.
    if (const std::string requirements = building.get_requirementsText(); !requirements.empty()) say(requirements);
    if (!building.hasEnoughPopulation(offer.currentPopulation)) say(_gettext("Not enough farm spaces."));
    if (!building.hasEnoughResources) say(_gettext("Not enough resources."));
    if (offer.isQueueFull) say(_gettext("The construction queue is full."));
    return reasons;
}

// The offer to build the same level for fewer resources and some gold.
class BuildingConstructionPremiumFrame : public LayoutGroup {
public:
    BuildingConstructionPremiumFrame() : LayoutGroup(column({.gap = scaled(8), .across = Align::center})) {
        _ornament->anchor().percentWidth(100);
        _costs->resize(scaled(ResourcesLabel::DEFAULT_WIDTH), scaled(ResourcesLabel::DEFAULT_HEIGHT));
        _buy->set_name("reducedUpgrade");
        _buy->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    }

    void show(const BuildingData& building, int buildCostReductionCost) {
        _costs->set_resources(building.resourceCostReduced);
        _buy->set_label(std::to_string(buildCostReductionCost));
        // The true marks the order as one for gold. The ordinary button sends the same event with
        // false, so one handler serves both.
        _buy->set_customTriggered(BuildingConstructionScreen::UPGRADE_BUILDING, {building.buildingType, true});
    }

private:
    // The initializers add the children in the order of the fields, and that is their order on the
    // screen: moving a field moves its part of the frame. They run before the constructor's body,
    // which can therefore use them.
    DisplayObject* _ornament = add<AssetLoadedScale3Image>("ornament_scale3");
    Label* _headline = add<Label>(_gettext("25% fewer resources"), "BOLD BROWN_TEXT MEDIUM_TEXT");
    ResourcesLabel* _costs = add<ResourcesLabel>(ResourcesLabel::RESOURCES_STANDARD);
    KorvaButton* _buy = add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
};

BuildingConstructionScreen::BuildingConstructionScreen() {
    _scrollContainer->set_layout(
        column({.gap = scaled(14), .padding = {scaled(20), scaled(24)}, .across = Align::stretch}));
    auto* head = _scrollContainer->add<LayoutGroup>(row({.gap = scaled(16), .across = Align::center}));
    // The ornaments on both sides ask for equal widths, which keeps the picture in the middle.
    head->add<AssetLoadedScale3Image>("ornament_scale3")->anchor().percentWidth(50);
    _picture = head->add<AssetLoadedImage>("");
    head->add<AssetLoadedScale3Image>("ornament_scale3")->anchor().percentWidth(50);
    _requirements = _scrollContainer->add<Label>("", "MULTILINE ALIGN_CENTER NO_GLOW BOLD RED_TEXT MEDIUM_TEXT");
    addCosts(_scrollContainer->get_content());
    addButtons(_scrollContainer->get_content());
}

void BuildingConstructionScreen::addCosts(LayoutGroup& content) {
    const int belowTime = scaled(18);  // room for the time's tab, which hangs over the lower edge
    _costs =
        content.add<LayoutGroup>(column({.gap = scaled(4), .padding = {0, 0, belowTime, 0}, .across = Align::center}));
    _upgradeTitle = _costs->add<Label>("", "MULTILINE ALIGN_CENTER BLACK_TEXT LARGE_TEXT");
    _upgradeTitle->anchor().percentWidth(100);
    _costLabel = _costs->add<ResourcesWithTimeLabel>(ResourcesLabel::RESOURCES_STANDARD);
    _costLabel->resize(scaled(ResourcesLabel::DEFAULT_WIDTH), scaled(ResourcesLabel::DEFAULT_HEIGHT));
}

void BuildingConstructionScreen::addButtons(LayoutGroup& content) {
    _buttons = content.add<LayoutGroup>(row({.gap = scaled(20), .along = Align::center}));
    _upgradeButton = _buttons->add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _upgradeButton->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    // An empty place between the upgrade button and the demolition. showReducedCosts puts the gold
    // frame into it, so a frame that is added late still appears here and not at the end.
    _reduced = content.add<LayoutGroup>(column({.across = Align::stretch}));

    // The demolition isn't confirmed by a question, so the button lies where no finger hits it by accident.
    _demolition = content.add<LayoutGroup>(row({.padding = {scaled(30), 0, 0, 0}, .along = Align::center}));
    _demolishButton =
        _demolition->add<KorvaButton>(_gettext("Demolish"), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
    // The minimum height is lifted first, as it could otherwise keep the button taller than the
    // height set next.
    _demolishButton->set_minHeight(0);
    _demolishButton->resize(scaled(180), scaled(48));
    // The type is read at the moment of the tap. In the constructor there is no offer yet, and the
    // screen may show another building later.
    _upgradeButton->on(TRIGGERED, this,
                       [this] { bubble(UPGRADE_BUILDING, BuildingUpgradeRequestVo{get_buildingType(), false}); });
    _demolishButton->on(TRIGGERED, this, [this] { bubble(TEAR_DOWN_BUILDING, get_buildingType()); });
}

void BuildingConstructionScreen::initialize() {
    BaseOverlayBuildingScreen::initialize();
    registerForGuidance(*this, GuideViewNames::BUILDING_CONSTRUCTION_SCREEN);
}

void BuildingConstructionScreen::refreshData() {
    // An offer without a building hides the whole content, so nothing of a former building or town
    // stays on show while the data are awaited.
    _scrollContainer->set_visible(_offer.building != nullptr);
    if (!_offer.building) return;
    const BuildingData& building = *_offer.building;
    showPicture(*_picture, _targetBuilding->iconTextureId);
    _requirements->set_text(getUpgradeDependencyString(_offer));
    setShown(*_requirements, !_requirements->get_text().empty());

    setShown(*_costs, !building.hasMaxLevel);
    _upgradeTitle->set_text(_gettext("Upgrade costs for level %1s", building.nextLevel));
    // If the level can't be ordered at present, only this title goes. Costs and time stay, so the
    // player still sees what is needed.
    setShown(*_upgradeTitle, building.canUpgrade);
    _costLabel->set_resources(building.resourceCost);
    _costLabel->set_timeText(DateUtils::convertDurationIntoDurationWithLabels(building.buildingTime));
    showButtons(building);
    showReducedCosts(building);
}

void BuildingConstructionScreen::showButtons(const BuildingData& building) {
    // The level comes from the base class, where showLevelAndOrder sets it, and not from the
    // offer. At level 0 the building doesn't stand yet, hence "Build".
    _upgradeButton->set_label(_buildingLevel == 0 ? _gettext("Build") : _gettext("Verb, upgrade the building|Upgrade"));
    // The hidden button keeps its room, so that "Demolish" never takes its place. At the highest level the costs make
    // way, too, and "Demolish" moves up beyond that place.
    _buttons->set_visible(building.canUpgrade);
    _buttons->set_includeInLayout(!building.hasMaxLevel);
    setShown(*_demolition, building.canTearDown);
}

void BuildingConstructionScreen::showReducedCosts(const BuildingData& building) {
    setShown(*_reduced, building.canUpgradeReduced);
    if (building.canUpgradeReduced) {
        // The frame is made for the first reduced offer and then reused: later refreshes only give
        // it new costs and a new price.
        if (!_premiumFrame) _premiumFrame = _reduced->add<BuildingConstructionPremiumFrame>();
        _premiumFrame->show(building, _offer.buildCostReductionCost);
    } else if (_premiumFrame) {
        // The pointer is cleared before the frame goes, so that no later refresh reaches a removed
        // frame; the next reduced offer makes a new one.
        std::exchange(_premiumFrame, nullptr)->removeFromParent(true);
    }
}

void BuildingConstructionScreen::refreshLayout() {
    if (!_offer.building) return;
    // The layout is settled before the button is registered, so that the guidance finds it in its
    // final place. Without an offer the content is hidden and there is nothing to point at.
    _scrollContainer->validate();
    registerForGuidance(*_upgradeButton, GuideViewNames::CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON);
}

}  // namespace korvadia
