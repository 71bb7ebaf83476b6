#pragma once

#include "core/Timer.h"
#include "models/buildings/BuildingBuildData.h"
#include "ui/Kit.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

// The menu for the selected building. It slides up between the buttons in the window's lower corners, and raises the
// events of BuildingOverlayNavigationConstants.
class BuildingOverlayMenu : public LayoutGroup, public IGuidable {
public:
    BuildingOverlayMenu();

    void setBuildingInformation(const BuildingInfoData& info);  // opens the menu
    void updateLevelAndUpgradeStatus(const BuildingInfoData& info);
    void setBuildingUpgradeStatus(bool canUpgrade);
    void reset();  // closes the menu

    bool get_isOpen() const { return _isOpen; }
    bool isOpenForBuildingType(std::string_view buildingType) const {
        return _isOpen && _info.buildingType == buildingType;
    }

    std::optional<Rect> get_highlightRectangle() const override;
    std::string_view get_arrowDirection() const override { return GuideProperties::TOP; }

protected:
    void initialize() override;

private:
    class Choice;

    Choice* addChoice(const char* icon, void (BuildingOverlayMenu::*onTap)());
    bool isEmptySpot() const;
    void onInfo();
    void onConstruction();
    void onEnter();

    void slideTo(double sunk);
    double get_sunk() const { return _sunk; }
    void set_sunk(double pixels);

    BuildingInfoData _info;
    bool _isOpen = false;
    double _sunk = 0;

    Label* _name;
    Label* _level;
    AssetLoadedImage* _arrow;
    LayoutGroup* _choices;
    Choice* _infoButton;
    Choice* _construction;
    Choice* _enter;
    Timer _secondTap{this, [this] { set_touchable(_isOpen); }};
};

}  // namespace korvadia
