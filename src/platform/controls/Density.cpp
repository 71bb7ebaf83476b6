#include "controls/Density.h"

#include <algorithm>

#include "device/DeviceProfile.h"

namespace korvadia {

double pixelsPerInch() { return std::max(72.0, DeviceProfile::current().dpi); }

}  // namespace korvadia
