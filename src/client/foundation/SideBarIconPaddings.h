#pragma once

#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

// Distances between the icons at the screen's side, as design sizes. They are negative where icons overlap.
struct SideBarIconPaddings {
    static constexpr int PADDING_BETWEEN_SIDEBAR_ICONS = -35;
    static constexpr int PADDING_BETWEEN_SIDEBAR_ICONS_WITHOUT_COUNTDOWN = -50;
    static constexpr double PADDING_FACTOR_TOPMOST_SIDEBAR_ICON = 0.22;

    static int get_paddingTopMostSidebarIcon() {  // in pixels
        return static_cast<int>(KorvaDeviceCapabilities::stageHeight * PADDING_FACTOR_TOPMOST_SIDEBAR_ICON);
    }
};

}  // namespace korvadia
