/*
 * Serves as the base for screens about one building: it turns the navigation's target into
 * building data and keeps name, level and order in the title current. navigate stores the building
 * and raises REQUEST_DATA, upon which the mediator refreshes the title and then calls the derived
 * mediator's onRequestData. A change of the active town takes the same path, whereas an update of
 * the buildings or orders refreshes only the title.
 */
#include "screens/construction/BaseOverlayBuildingScreen.h"

#include "models/buildings/BuildingBuildData.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/town/TownModel.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "widgets/buildings/OverlayTitle.h"

namespace korvadia {

BaseOverlayBuildingScreen::BaseOverlayBuildingScreen() {
    const auto title = make<OverlayTitle>();
    // A plain pointer to the object that _title holds, kept for its own type. It is valid only
    // while _title isn't replaced.
    _overlayTitle = title.get();
    _title = title;
}

void BaseOverlayBuildingScreen::navigate(const Ref<NavigationChain>& chain) {
    ScrollableOverlayFrameScreen::navigate(chain);
    const auto building =
        DataBuildings::getById(chain->targetAs<SelectedBuildingNavigationTarget>()->selectedBuildingId);
    // The check comes before the change, so a failed navigation leaves the former building in
    // place.
    if (!building)
        throw NavigationError(chain->get_finalTarget()->targetId + " did not receive a valid target building");
    change(_targetBuilding, building);
    // Has to follow the change, because the handlers read the building's type from the screen. It
    // is raised for the same building, too.
    raise(REQUEST_DATA);
}

void BaseOverlayBuildingScreen::showLevelAndOrder(int level, const Ref<BuildingOrder>& order) {
    // The models may send updates before a navigation has named a building, and then there is
    // nothing to put into the title.
    if (!_targetBuilding) return;
    change(_buildingLevel, level);
    BuildingInfoData building;
    building.buildingType = _targetBuilding->id;
    building.buildingName = _targetBuilding->name;
    building.buildingLevel = level;
    // 1 stands for an upgrade under way and -1 for a demolition; without an order the field keeps
    // its default.
    if (order) building.upgradeStatus = order->isTearDown ? -1 : 1;
    _overlayTitle->set_buildingData(building);
}

void BaseOverlayBuildingScreenMediator::onRegister() {
    using Self = BaseOverlayBuildingScreenMediator;
    screen().on(BaseOverlayBuildingScreen::REQUEST_DATA, this, &Self::startAnew);
    _activeTownChanged->add(this, &Self::startAnew);
    _buildings->get_updateSignal().add(this, &Self::updateTitle);
    _orders->get_updateSignal().add(this, &Self::updateTitle);
    _frame->showTownSelector();
}

void BaseOverlayBuildingScreenMediator::startAnew() {
    updateTitle();
    onRequestData();
}

void BaseOverlayBuildingScreenMediator::updateTitle() {
    const int town = _towns->get_activeTownId();
    const std::string type = screen().get_currentBuildingType();
    screen().showLevelAndOrder(_buildings->getBuildingLevelFor(town, type), _orders->getBuildingOrder(town, type));
}

}  // namespace korvadia
