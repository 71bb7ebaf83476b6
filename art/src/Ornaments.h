#pragma once

#include "Canvas.h"

namespace korvadia::art {

// A running key pattern along the top edge of the rectangle; it closes exactly at both ends.
void meander(Canvas& canvas, double x, double y, double width, double height, Color color);
// A fan of petals on two volutes, that grows upward from (x, y).
void palmette(Canvas& canvas, double x, double y, double size, Color color, double degrees = 0);
// A branch with pairs of leaves from (x, y), bent like a wreath's half when bend is not 0.
void laurelBranch(Canvas& canvas, double x, double y, double length, double degrees, double bend, Color color);
void wreath(Canvas& canvas, double x, double y, double radius, Color color, double open);
// A running wave of spirals.
void runningWave(Canvas& canvas, double x, double y, double width, double height, Color color);
void star(Canvas& canvas, double x, double y, double radius, int points, double waist, double degrees = 0);

}  // namespace korvadia::art
