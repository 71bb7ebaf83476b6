#pragma once

namespace korvadia {

// Pixels of the stage on an inch of the screen, as far as the device tells.
double pixelsPerInch();

}  // namespace korvadia
