#include "foundation/device/KorvaDeviceCapabilities.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "core/Loop.h"
#include "device/DeviceProfile.h"
#include "device/Window.h"

namespace korvadia {

namespace {

using Device = KorvaDeviceCapabilities;

constexpr std::string_view NOTCH_IPHONES[] = {"iPhone10,6", "iPhone10,3", "iPhone11,2", "iPhone11,4", "iPhone11,6",
                                              "iPhone11,8", "iPhone12,1", "iPhone12,3", "iPhone12,5", "iPhone13,1",
                                              "iPhone13,2", "iPhone13,3", "iPhone13,4", "iPhone14,4", "iPhone14,5",
                                              "iPhone14,2", "iPhone14,3"};

struct DensityClass {
    std::string_view name;
    int dpi;
    double scale;
};
constexpr DensityClass high{Device::DPI_TYPE_HDPI, 320, 1};
constexpr DensityClass medium{Device::DPI_TYPE_MDPI, 240, 0.75};
constexpr DensityClass low{Device::DPI_TYPE_LDPI, 160, 0.5};

const DensityClass& densityClassFor(double width, double dpi) {
    if (width >= Device::REFERENCE_WIDTH_HIGH) return high;
    if (width >= Device::REFERENCE_WIDTH_MEDIUM && !Device::isIOS) return medium;
    if (dpi < Device::THRESHOLD_DPI_LOW) return low;
    if (dpi <= Device::THRESHOLD_DPI_MEDIUM && !Device::isIOS) return medium;
    return high;
}

double upscalingFor(const DensityClass& density, double width, double height, double dpi) {
    const double byDensity = density.dpi == high.dpi && dpi > high.dpi ? dpi / high.dpi : 1;
    const double byWidth = width > Device::REFERENCE_WIDTH_HIGH ? width / Device::REFERENCE_WIDTH_HIGH : 1;
    const double squareness = height > 0 ? std::min(0., 2. / 3 - width / height) : 0;
    return std::max(byDensity, byWidth) * (1 + squareness);
}

// A tablet that is held sideways, or whose screen is split, counts as a desktop.
bool isWholeScreen() {
    if (!Device::get_isDeviceEnvironment()) return false;
    if (Device::getCurrentDeviceType() == Device::DEVICE_TYPE_PHONE) return true;
    const auto& profile = DeviceProfile::current();
    const auto [shortSide, longSide] = std::minmax(profile.screenWidth, profile.screenHeight);
    const int width = Window::current().width(), height = Window::current().height();
    return width >= shortSide && width < height && height > longSide * 0.8;  // the system's bars take some
}

// Follows the window's size.
struct StageSize : Listener {
    void follow(Callable<> callback) {
        stopListening();
        onInitialized = std::move(callback);
        isInitialized = false;
        beganAsWholeScreen = isWholeScreen();
        measure();
        Window::current().resized.add(this, &StageSize::onStageResize);
        // in a later turn, as the window may never change its size
        Loop::current().post([this] {
            if (!isInitialized) onStageResize();
        });
    }
    void measure() const {
        const double width = Window::current().width(), height = Window::current().height();
        Device::fullscreenWidth = Device::stageWidth = beganAsWholeScreen ? width : std::floor(columnWidth());
        Device::fullscreenHeight = Device::stageHeight = height;
        if (!beganAsWholeScreen) return;
        Device::fullscreenWidth = std::max<double>(DeviceProfile::current().screenWidth, width);
        Device::fullscreenHeight = std::max<double>(DeviceProfile::current().screenHeight, height);
    }
    // A window that is broader than 3:4 shows the town or the map beside the column. In a narrower one, more height
    // shows more of a page, not a larger page.
    static double columnWidth() {
        const double width = Window::current().width(), height = Window::current().height();
        return width <= height * 0.75 ? width : std::clamp(540., height / 2, height * 0.75);
    }
    void onStageResize() {
        if (!beganAsWholeScreen)
            Device::fullscreenHeight = Device::stageHeight =
                std::round(Device::stageWidth * Window::current().height() / std::max(1., columnWidth()));
        else if (isWholeScreen())
            measure();
        if (!std::exchange(isInitialized, true)) onInitialized();
        Device::onResize();
    }

    Callable<> onInitialized;
    bool isInitialized = false;
    bool beganAsWholeScreen = false;
};

StageSize& stageSize() {
    static StageSize size;
    return size;
}

}  // namespace

void KorvaDeviceCapabilities::initialize(Callable<> onInitialized) {
    const auto& profile = DeviceProfile::current();
    isAndroid = profile.manufacturer.find("Android") != std::string::npos;
    isIOS = profile.manufacturer.find("iOS") != std::string::npos;
    stageSize().follow(std::move(onInitialized));

    // a phone held sideways is classed as held upright
    const bool hasScreen = isWholeScreen();
    const double width = hasScreen ? std::min(profile.screenWidth, profile.screenHeight) : stageWidth;
    const double height = hasScreen ? std::max(profile.screenWidth, profile.screenHeight) : stageHeight;
    // a desktop has the pictures of the high class, and shrinks them for a small window
    const auto& density = hasScreen ? densityClassFor(width, profile.dpi) : high;
    dpiType = density.name;
    dpiClassification = density.dpi;
    upscaling = upscalingFor(density, width, height, hasScreen ? profile.dpi : high.dpi);
    if (!hasScreen) upscaling *= std::min(1.0, width / REFERENCE_WIDTH_HIGH);
    totalScale = static_cast<double>(dpiClassification) / REFERENCE_DPI * upscaling;
    dpiClassificationScale = density.scale * upscaling;
}

Rect KorvaDeviceCapabilities::stageArea() {
    const double width = Window::current().width();
    const double height = Window::current().height();
    const double scale = std::min(width / stageWidth, height / stageHeight);
    return {std::floor((width - stageWidth * scale) / 2 + 1e-6), 0, stageWidth * scale, stageHeight * scale};
}

bool KorvaDeviceCapabilities::isNotchiPhone() {
    const auto& system = DeviceProfile::current().system;
    return std::any_of(std::begin(NOTCH_IPHONES), std::end(NOTCH_IPHONES),
                       [&](auto model) { return system.find(model) != system.npos; });
}

bool KorvaDeviceCapabilities::isIOSVersionEqualOrHigherThenGiven(int version) {
    const auto& hardware = DeviceProfile::current().hardware;
    if (isAndroid || !hardware) return false;
    const auto& text = hardware->sdkVersion;
    const auto digits = text.find_first_of("0123456789");
    return (digits == text.npos ? 0 : std::atoi(text.c_str() + digits)) >= version;
}

std::string_view KorvaDeviceCapabilities::getCurrentDeviceType() {
    return getDpFor(getSmallestScreenDimension()) < SMALLEST_SCREEN_DIMENSION_FOR_TABLET_DP ? DEVICE_TYPE_PHONE
                                                                                            : DEVICE_TYPE_TABLET;
}

int KorvaDeviceCapabilities::getDpFor(double pixels) {
    const double dpi = DeviceProfile::current().dpi;
    return dpi > 0 ? static_cast<int>(pixels / (dpi / 160)) : static_cast<int>(pixels);
}

int KorvaDeviceCapabilities::getSmallestScreenDimension() {
    const auto& profile = DeviceProfile::current();
    if (get_isDeviceEnvironment()) return std::min(profile.screenWidth, profile.screenHeight);
    return static_cast<int>(std::min(stageWidth, stageHeight));
}

int scaled(double designSize) {
    return static_cast<int>(std::ceil(std::trunc(designSize) * KorvaDeviceCapabilities::totalScale));
}

}  // namespace korvadia
