/*
 * Joins a building's name and medallion into one tappable icon and keeps it in step with the
 * active town. The view turns touches into a click event, which its mediator answers by going to
 * the construction screen. In the other direction the mediator reads levels, orders, build data
 * and stocks and sets the results on the BuildingIcon. An update of levels, orders or build data
 * runs all the checks, while a change of stocks repeats just the one for resources and queue.
 */
#include "screens/construction/TechTreeBuildingIcon.h"

#include "foundation/texts/StringCropper.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/premium/PremiumModel.h"
#include "models/town/TownModel.h"

namespace korvadia {

TechTreeBuildingIcon::TechTreeBuildingIcon(std::string_view buildingId)
    : LayoutGroup(column({.gap = scaled(4), .across = Align::center})), _building(DataBuildings::getById(buildingId)) {
    const bool isSenate = buildingId == DataBuildings::MAIN;
    set_name("TechTree." + _building->id);
    set_minWidth(scaled(WIDTH));
    set_isQuickHitArea(true);
    if (!isSenate) addTitle();  // the senate's name is in the frame's title
    _buildingIcon = isSenate ? add<BuildingIcon>("senate_icon_main_large", scaled(140))
                             : add<BuildingIcon>(_building->iconTextureId, scaled(90));
    on(TOUCH, this, &TechTreeBuildingIcon::onTouch);
}

// A special building has its name on a ribbon.
void TechTreeBuildingIcon::addTitle() {
    const bool isSpecial = DataBuildings::isSpecialBuilding(_building->id);
    auto* line = add<LayoutGroup>(make<AnchorLayout>());
    line->resize(scaled(WIDTH), scaled(isSpecial ? 44 : 30));
    if (isSpecial) line->add<AssetLoadedImage>("tech_tree_special_title_background")->anchor().fill();
    _title =
        line->add<Label>(_building->name, isSpecial ? "NO_GLOW BOLD WHITE_TEXT SMALL_TEXT" : "NO_GLOW BOLD BLACK_TEXT");
    _title->anchor().center();
}

void TechTreeBuildingIcon::draw() {
    // A special name has to stay within its ribbon and so gets 120 of the 136.
    const int room = scaled(DataBuildings::isSpecialBuilding(_building->id) ? WIDTH - 16 : WIDTH);
    // Cropping once is enough, as the name doesn't change, and it comes before the layout so that
    // this measures the shortened text. The senate has no title to crop.
    if (_title && isFirstPass())
        StringCropper::crop(*_title, room, {.minLettersToKeep = StringCropper::ANY, .maxFontSizeReduction = 8});
    LayoutGroup::draw();
}

void TechTreeBuildingIcon::onTouch(const Touches& touches) {
    // follow() comes first, as isOver() is to reflect the touches just handled. The medallion is
    // updated before the event, since a listener may leave this screen.
    const bool isTapped = _tap.follow(touches);
    _buildingIcon->set_isPressed(_tap.isOver());
    if (isTapped) raise(ICON_CLICK_EVENT);
}

// Drops the touch from the tap and refreshes the look, or the medallion could stay pressed.
void TechTreeBuildingIcon::touchTaken(int touchId) {
    _tap.forget(touchId);
    _buildingIcon->set_isPressed(_tap.isOver());
}

// Decides on the client what can be ordered, so that the icon lights up as soon as the stocks suffice.
class TechTreeHandlerMediator : public Mediator {
    void onRegister() override {
        _view->on(TechTreeBuildingIcon::ICON_CLICK_EVENT, this, &TechTreeHandlerMediator::onIconClicked);
        _buildings->get_updateSignal().add(this, &TechTreeHandlerMediator::updateTechTreeItem);
        _orders->get_updateSignal().add(this, &TechTreeHandlerMediator::updateTechTreeItem);
        _buildData->get_updateSignal().add(this, &TechTreeHandlerMediator::updateTechTreeItem);
        _activeTownChanged->add(this, &TechTreeHandlerMediator::updateTechTreeItem);
        _towns->resourceUpdateSignal.add(this, &TechTreeHandlerMediator::checkRequirements);
        updateTechTreeItem();
    }

    void updateTechTreeItem() {
        const int level = _buildings->getBuildingLevelFor(townId(), buildingId());
        icon().set_level(level);
        // Level 0 is never the highest, even if maxLevel were 0.
        icon().set_isMaxLevel(level > 0 && level >= _view->get_building().maxLevel);
        checkDependencies();
        checkRequirements();
        setBuildingOrders();
    }

    // Special buildings can also be locked as a group. That is known from the build data, so
    // without it the dependencies alone decide.
    void checkDependencies() {
        const auto data = buildingData();
        const bool isGroupLocked = DataBuildings::isSpecialBuilding(buildingId()) && data && data->isGroupLocked;
        icon().set_hasMissingDependencies(isGroupLocked ||
                                          _buildings->hasBuildingMissingDependenciesInTown(
                                              buildingId(), townId(), _orders->getBuildingOrdersForTown(townId())));
    }

    // The null tests come first, since both pointers are followed after them. Missing data and a
    // full queue give the same flag as stocks that are too small.
    void checkRequirements() {
        const auto data = buildingData();
        const auto town = _towns->getTownById(townId());
        icon().set_hasSufficientResources(
            data && town && town->resources->isEqualOrMoreThan(*data->resourceCost) &&
            !_premium->isBuildingOrderQueueFull(_orders->getNumberOfRunningOrdersForTown(townId())));
    }

    // The bar belongs on this icon if the building's first order is the one active in the town.
    // With two orders and the first active, the icon shows a bar and a 1; if another building's
    // order is active, it shows no bar and a 2.
    void setBuildingOrders() {
        const auto orders = _orders->getAllBuildingOrders(townId(), buildingId());
        const auto active = _orders->getActiveOrderForTown(townId());
        icon().set_activeOrder(!orders.empty() && orders.front() == active ? active : nullptr);
        icon().set_orders(orders);
    }

    void onIconClicked() {
        const auto chain = SelectedBuildingNavigationTarget::chain(ViewStates::BUILDING_CONSTRUCTION, buildingId());
        chain->backNavigationObject = make<NavigationChain>(ViewStates::SENATE_TECH_TREE_SCREEN);
        _navigation->dispatch(chain);
    }

    BuildingIcon& icon() const { return _view->get_buildingIcon(); }
    const std::string& buildingId() const { return _view->get_building().id; }
    // Looked up on each call, so that the handlers follow a change of town without storing it.
    int townId() const { return _towns->get_activeTownId(); }
    // Can be null, which both callers test for.
    Ref<BuildingData> buildingData() const {
        return _buildData->getBuildingBuildDataForTownForSpecificBuilding(townId(), buildingId());
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BuildingBuildDataModel> _buildData;
    Inject<BuildingOrderModel> _orders;
    Inject<BuildingsModel> _buildings;
    Inject<NavigationSignal> _navigation;
    Inject<PremiumModel> _premium;
    Inject<TechTreeBuildingIcon> _view;
    Inject<TownModel> _towns;
};

void wireTechTreeIcons(Wiring& wiring) { wiring.mediator<TechTreeBuildingIcon, TechTreeHandlerMediator>(); }

}  // namespace korvadia
