#pragma once

namespace korvadia {

// Of the screen, as far as the device tells.
double pixelsPerInch();

// A touch that moves further, or stays longer, is no tap.
double dragDistance();                          // in pixels
inline constexpr double LONG_PRESS_TIME = 500;  // ms

}  // namespace korvadia
