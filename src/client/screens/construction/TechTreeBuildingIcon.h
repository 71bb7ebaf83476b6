#pragma once

#include "controls/Tap.h"
#include "models/buildings/DataBuildings.h"
#include "screens/construction/BuildingIcon.h"

namespace korvadia {

// A building in the tech tree: its name above its medallion. The whole area takes taps.
class TechTreeBuildingIcon : public LayoutGroup {
public:
    static constexpr EventId<> ICON_CLICK_EVENT{"TechTreeBuildingIconClickedEventType"};
    static constexpr int WIDTH = 136;  // four fit on the smallest paper

    explicit TechTreeBuildingIcon(std::string_view buildingId);

    const BuildingStaticData& get_building() const { return *_building; }
    BuildingIcon& get_buildingIcon() const { return *_buildingIcon; }
    void touchTaken(int touchId) override;

protected:
    void draw() override;

private:
    void addTitle();
    void onTouch(const Touches& touches);

    const Ref<BuildingStaticData> _building;
    Label* _title = nullptr;
    BuildingIcon* _buildingIcon;
    Tap _tap{*this};
};

}  // namespace korvadia
