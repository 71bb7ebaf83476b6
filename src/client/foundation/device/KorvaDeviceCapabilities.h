#pragma once

#include <string_view>

#include "core/Callable.h"
#include "core/Rect.h"

namespace korvadia {

// What the device is, and how the game's sizes fit it. Design sizes are pixels of a screen 640 wide with 320 dots per
// inch. Density class and scale never change after the start. On a phone or an upright tablet the stage is the whole
// screen, and follows its size. In a window the stage is an upright column of fixed width, which is scaled to the
// window's height.
struct KorvaDeviceCapabilities {
    static constexpr std::string_view DPI_TYPE_HDPI = "HDPI";
    static constexpr std::string_view DPI_TYPE_MDPI = "MDPI";
    static constexpr std::string_view DPI_TYPE_LDPI = "LDPI";
    static constexpr int REFERENCE_DPI = 320;
    static constexpr int REFERENCE_WIDTH_HIGH = 640;
    static constexpr int REFERENCE_WIDTH_MEDIUM = 480;
    static constexpr int THRESHOLD_DPI_LOW = 200;
    static constexpr int THRESHOLD_DPI_MEDIUM = 280;
    static constexpr int SMALLEST_SCREEN_DIMENSION_FOR_TABLET_DP = 600;
    static constexpr std::string_view DEVICE_TYPE_PHONE = "phone";
    static constexpr std::string_view DEVICE_TYPE_TABLET = "tablet";

    static inline bool isAndroid = false;
    static inline bool isIOS = false;
    static inline std::string_view dpiType = DPI_TYPE_HDPI;  // names the folders of pictures
    static inline int dpiClassification = 320;
    static inline double dpiClassificationScale = 1;
    static inline double upscaling = 1;   // of the class's pictures
    static inline double totalScale = 1;  // from design sizes to pixels
    static inline double stageWidth = 0;
    static inline double stageHeight = 0;
    static inline double fullscreenWidth = 0;
    static inline double fullscreenHeight = 0;
    static inline Callable<> onResize;  // after every resize

    // The callback runs in a later turn, once the sizes are known.
    static void initialize(Callable<> onInitialized);

    // The stage's place in the window: in the middle, at the top.
    static Rect stageArea();

    static bool get_isDeviceEnvironment() { return isIOS || isAndroid; }
    static bool get_isCloseTo16To9Ratio() { return fullscreenHeight / fullscreenWidth > 1.5; }
    static bool isNotchiPhone();
    static bool isIOSVersionEqualOrHigherThenGiven(int version);
    static std::string_view getCurrentDeviceType();
    static int getDpFor(double pixels);
    static int getSmallestScreenDimension();
};

// A design size in pixels, rounded up.
int scaled(double designSize);

}  // namespace korvadia
