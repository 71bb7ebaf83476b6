#pragma once

#include "ui/Kit.h"

namespace korvadia {

struct BuildingInfoData;

// A building in the title bar of the overlay frame: its name, the level if it is built, and an arrow while it is being
// changed.
class OverlayTitle : public LayoutGroup {
public:
    OverlayTitle();

    void set_buildingData(const BuildingInfoData& building);

protected:
    void draw() override;

private:
    std::string _buildingName;
    Label* _name = nullptr;
    LayoutGroup* _state = add<LayoutGroup>(row({.gap = scaled(4), .across = Align::center}));
    Label* _level = _state->add<Label>("", "BOLD YELLOW_TEXT");
    AssetLoadedImage* _arrow = _state->add<AssetLoadedImage>("green_arrow");
};

}  // namespace korvadia
