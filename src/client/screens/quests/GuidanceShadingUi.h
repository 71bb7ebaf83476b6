#pragma once

#include "stage/Container.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

class AssetLoadedScale9Image;
class Quad;

// Darkens the whole window except for a hole round the guide's target. The parent has to stand at the stage's origin.
class GuidanceShadingUi : public Container {
public:
    GuidanceShadingUi();

    void updateShading(const GuideProperties& properties);  // they need a target, unless `arrowDir` is NONE
    // Whether touches in the hole reach the game below. Outside the hole they never do.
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
