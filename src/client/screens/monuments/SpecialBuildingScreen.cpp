/*
 * Shows a monument's page with picture and description, for eight buildings that share one view
 * and one mediator. The view state selects the building id, the mediator asks the model for that
 * id, and only the level from the JSON answer is handed on to the view.
 */
#include "messages/ViewStates.h"
#include "models/monuments/SpecialBuildingsModel.h"
#include "widgets/buildings/BuildingScreen.h"

namespace korvadia {

namespace {

constexpr BuildingView MONUMENTS[] = {
    {"theater", ViewStates::BUILDING_THEATER, "TheaterBuildingScreen"},
    {"thermal", ViewStates::BUILDING_THERMAL, "ThermalBuildingScreen"},
    {"library", ViewStates::BUILDING_LIBRARY, "LibraryBuildingScreen"},
    {"lighthouse", ViewStates::BUILDING_LIGHTHOUSE, "LighthouseBuildingScreen"},
    {"tower", ViewStates::BUILDING_TOWER, "TowerBuildingScreen"},
    {"statue", ViewStates::BUILDING_STATUE, "StatueBuildingScreen"},
    {"oracle", ViewStates::BUILDING_ORACLE, "OracleBuildingScreen"},
    {"trade_office", ViewStates::BUILDING_TRADE_OFFICE, "TradeOfficeBuildingScreen"},
};

}  // namespace

// The screen's data are the building's level.
class SpecialBuildingScreen : public BuildingScreen {
    void initializeComponents() override {
        _buildingId = BuildingView::buildingOf(MONUMENTS, _navVO->viewstateId);
        BuildingScreen::initializeComponents();
        addPictureAndDescription();
    }
    // The type read here must match what the mediator passes to show, an integer. Level 0 gives
    // false, level 1 and up true.
    void refreshData() override { showParts(_data.as<int>() > 0); }
};

class SpecialBuildingMediator : public BuildingMediator<SpecialBuildingScreen> {
    void onRegister() override {
        // Listens before the base class registers, so that an answer sent during that call would
        // still be heard.
        _answers->add(this, [this](Json answer) { show(answer["level"].integer()); });
        BuildingMediator::onRegister();
    }
    void request() override { _monuments->getData(_view->get_buildingId()); }

    Inject<SpecialBuildingDataSignal> _answers;
    Inject<SpecialBuildingsModel> _monuments;
};

void wireSpecialBuildingScreens(Wiring& wiring) {
    for (const auto& monument : MONUMENTS)
        SingleScreenHolder::enter<SpecialBuildingScreen, SpecialBuildingMediator>(wiring, monument.viewstateId,
                                                                                  monument.screenId);
}

}  // namespace korvadia
