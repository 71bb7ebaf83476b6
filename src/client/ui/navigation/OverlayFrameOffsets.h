#pragma once

#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

// Distances from the top of the stage, in design pixels.
struct OverlayFrameOffsets {
    static constexpr int NOTCH = 60;
    static constexpr int TITLEBAR_HEIGHT = 96;

    static int getAdjustedTopOffset(int offset) {
        return offset + (KorvaDeviceCapabilities::isNotchiPhone() ? NOTCH : 0);
    }
    static int getTopOffsetDefault() { return getAdjustedTopOffset(56); }             // below the resource strip
    static int getTopOffsetHeaderInteractive() { return getAdjustedTopOffset(165); }  // below the town selector
};

}  // namespace korvadia
