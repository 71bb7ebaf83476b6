/*
 * Draws a god's picture with a name plate across its lower edge, and scales the picture to the
 * height that its owner offers. The plate keeps its size, so only the picture gives way when room
 * is short.
 */
#pragma once

#include "models/gods/God.h"
#include "ui/Kit.h"

namespace korvadia {

class GodNamePlate : public LayoutGroup {
public:
    explicit GodNamePlate(const std::string& name)
        : LayoutGroup(row({.padding = {0, scaled(56)}, .along = Align::center, .across = Align::center})) {
        set_background(make<AssetLoadedScale3Image>("text_banner_blue"));
        set_height(scaled(64));
        add<Label>(name, "TRAJAN WHITE_TEXT MEDIUM_TEXT");
    }
};

// A god's full figure, with the name over its lower edge.
class GodPortrait : public LayoutGroup {
public:
    static constexpr double FULL_WIDTH = 300, FULL_HEIGHT = 420, OVERHANG = 30;

    // The gap is negative, 30 - 64 = -34, so the 64 high plate covers 34 units of the picture and
    // hangs out by 30.
    explicit GodPortrait(const God& god)
        : LayoutGroup(column({.gap = scaled(OVERHANG - 64), .across = Align::center})),
          _picture(add<AssetLoadedImage>(god.type + "_big")) {
        add<GodNamePlate>(god.name);
        set_touchable(false);
        fitInto(scaled(FULL_HEIGHT + OVERHANG));
    }

    // Room includes the plate's overhang. At a scale of 1, a room of 310 leaves a height of 280
    // and a width of 200. The height stays within 140 to 420, so very little room makes the
    // portrait overflow rather than vanish.
    void fitInto(double room) {
        const double height = std::clamp<double>(room - scaled(OVERHANG), scaled(FULL_HEIGHT / 3), scaled(FULL_HEIGHT));
        _picture->resize(std::round(height * FULL_WIDTH / FULL_HEIGHT), height);
        invalidate(LAYOUT);
    }

private:
    AssetLoadedImage* _picture;
};

}  // namespace korvadia
