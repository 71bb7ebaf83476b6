#pragma once

#include "stage/Container.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

class AssetLoadedScale9Image;
class Quad;

// Darkens the whole window, but for a hole round what the guide points at. Its parent stands at the stage's origin.
class GuidanceShadingUi : public Container {
public:
    GuidanceShadingUi();

    void updateShading(const GuideProperties& properties);  // they have a target
    // Whether touches in the hole reach the game below. Nowhere else do they.
    void set_isAppInteractionEnabled(bool isEnabled);
    const Rect& get_hole() const { return _hole; }  // on the stage

private:
    static constexpr double ALPHA = 0.447;

    Quad* addSide();

    Quad *_top, *_left, *_right, *_bottom;
    AssetLoadedScale9Image* _inner;  // light along the hole's edge
    Rect _hole;
};

}  // namespace korvadia
