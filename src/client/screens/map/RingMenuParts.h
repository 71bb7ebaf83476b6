#pragma once

#include "controls/Button.h"
#include "controls/LayoutGroup.h"
#include "screens/map/RingMenuButtonFactory.h"

namespace korvadia {

class Label;
struct FarmTownDetailDataVo;
struct MapElementDetailDataVo;

// A round button with its label beneath. Its position is its middle.
class RingMenuButton : public Button {
public:
    explicit RingMenuButton(const RingMenuButtonVo& action);

    const RingMenuButtonVo buttonVo;

private:
    void draw() override;

    Label* const _caption;
};

// The cross in the middle. It is only a sign, as a touch anywhere beside the buttons closes the menu.
class RingMenuCloseButton : public Button {
public:
    RingMenuCloseButton();
};

// The shade over the map, and the ring on it.
class RingMenuBackground : public Container {
public:
    RingMenuBackground();
    void updateSegments(Point centre, int segments, double radius);  // the first segment is at the top

private:
    Container* _ring;
};

// The name and data of the selected town, village or temple.
class MapElementInfoUi : public LayoutGroup {
public:
    MapElementInfoUi();
    void set_mapElementDetailData(const Ref<MapElementDetailDataVo>& details);  // null hides the view

private:
    void addLine(const std::string& text, const char* style = "BEIGE_TEXT");
    void showVillage(const FarmTownDetailDataVo& village);

    LayoutGroup* _lines = nullptr;
};

}  // namespace korvadia
