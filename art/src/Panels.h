#pragma once

#include "Painter.h"

namespace korvadia::art {

// The part of the picture that a layer's "inset" leaves: one number, or left,top,right,bottom.
struct Area {
    double x, y, width, height, round;
    Area in(double by) const { return {x + by, y + by, width - 2 * by, height - 2 * by, std::max(0.0, round - by)}; }
};
Area areaOf(const Painter& painter, const Layer& layer, double inset = 1.5, double round = 8);
Canvas& outline(Canvas& canvas, const Area& area);

void raised(Canvas& canvas, const Area& area, Color face);
void recessed(Canvas& canvas, const Area& area, Color face);

}  // namespace korvadia::art
