#pragma once

#include "controls/Button.h"
#include "controls/LayoutGroup.h"
#include "screens/map/RingMenuButtonFactory.h"

namespace korvadia {

class Label;
struct FarmTownDetailDataVo;
struct MapElementDetailDataVo;

// A knob with its label beneath. Its place is its middle.
class RingMenuButton : public Button {
public:
    explicit RingMenuButton(const RingMenuButtonVo& action);

    const RingMenuButtonVo buttonVo;

private:
    void draw() override;

    Label* const _caption;
};

// Only a sign: every touch beside the buttons closes the menu.
class RingMenuCloseButton : public Button {
public:
    RingMenuCloseButton();
};

// Dims the map, and lays the ring on it.
class RingMenuBackground : public Container {
public:
    RingMenuBackground();
    void updateSegments(Point centre, int segments, double radius);  // the first is at the top

private:
    Container* _ring;
};

// Tells of the town, village or temple.
class MapElementInfoUi : public LayoutGroup {
public:
    MapElementInfoUi();
    void set_mapElementDetailData(const Ref<MapElementDetailDataVo>& details);  // none hides it

private:
    void addLine(const std::string& text, const char* style = "BEIGE_TEXT");
    void showVillage(const FarmTownDetailDataVo& village);

    LayoutGroup* _lines = nullptr;
};

}  // namespace korvadia
