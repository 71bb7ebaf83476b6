#pragma once

#include "stage/Color.h"
#include "stage/Filter.h"
#include "stage/KeptPicture.h"

namespace korvadia {

class Gpu;

// Draws a glow round a view, and computes it again only when the view changes.
class GlowFilter : public Filter {
public:
    static unsigned program(Gpu& gpu);

    // `resolution`: pixels of the glow to one of the screen. With fewer the glow is softer.
    explicit GlowFilter(Color color, double alpha = 1, double blur = 1, double resolution = 0.5)
        : _color(color), _alpha(alpha), _blur(blur), _resolution(resolution) {}

    void draw(DisplayObject& object, Painter& painter) override;
    void viewChanged() override { _glow.forget(); }

private:
    Color _color;
    double _alpha, _blur, _resolution;
    KeptPicture _glow;
};

}  // namespace korvadia
