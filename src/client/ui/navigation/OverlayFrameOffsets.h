#pragma once

#include <algorithm>

#include "foundation/SideBarIconPaddings.h"

namespace korvadia {

// Distances from the top of the stage, in design pixels.
struct OverlayFrameOffsets {
    static constexpr int NOTCH = 60;
    static constexpr int TITLEBAR_HEIGHT = 96;

    static int getAdjustedTopOffset(int offset) {
        return offset + (KorvaDeviceCapabilities::isNotchiPhone() ? NOTCH : 0);
    }
    static int getTopOffsetDefault() { return getAdjustedTopOffset(56); }  // below the resource strip
    // The y of the topmost icons at both sides, in pixels: below hero and favor.
    static int getTopOfSideIcons() {
        return std::max(SideBarIconPaddings::get_paddingTopMostSidebarIcon(), scaled(getAdjustedTopOffset(234)));
    }
    static int getTopOffsetHeaderInteractive() { return getAdjustedTopOffset(165); }  // below the town selector
};

}  // namespace korvadia
