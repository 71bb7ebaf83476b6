#pragma once

#include "controls/ScreenNavigator.h"

namespace korvadia {

// The active town. So far it is the bare background.
class TownOverview : public Screen {};

}  // namespace korvadia
