#pragma once

#include "controls/ScreenNavigator.h"

namespace korvadia {

// The map of the islands. So far it is the bare background.
class UIMapView : public Screen {};

}  // namespace korvadia
