/*
 * Turns the device's dpi, taken as at least 72, into pixel distances for touches: at 72 dpi a drag
 * begins beyond 2.88 pixels.
 */
#include "controls/Density.h"

#include <algorithm>

#include "device/DeviceProfile.h"

namespace korvadia {

double pixelsPerInch() { return std::max(72.0, DeviceProfile::current().dpi); }

double dragDistance() { return 0.04 * pixelsPerInch(); }

}  // namespace korvadia
