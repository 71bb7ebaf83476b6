#pragma once

namespace korvadia {

// Of the screen, as far as the device tells.
double pixelsPerInch();

}  // namespace korvadia
