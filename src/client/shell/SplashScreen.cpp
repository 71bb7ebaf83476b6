/*
 * Shows the logo over a plain white area. The area begins as one unit square and gets its real
 * size in resize(), so that has to run before the splash fills the window.
 */
#include "shell/SplashScreen.h"

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "shell/EmbeddedAssets.h"
#include "stage/Image.h"
#include "stage/Stage.h"

namespace korvadia {

SplashScreen::SplashScreen()
    : _background(add<Quad>(1, 1, 0xFFFFFF)), _logo(add<Image>(EmbeddedAssets::getLogoBitmap())) {}

void SplashScreen::resize() {
    using Device = KorvaDeviceCapabilities;
    const Rect window = Stage::current().get_windowArea();
    _background->resize(window.width, window.height);
    _background->place(window.x, window.y);
    // Adding 0.5 before floor rounds to the nearest whole number, so 400.5 becomes 401.
    _logo->place(std::floor((Device::stageWidth - _logo->get_width()) * 0.5 + 0.5),
                 std::floor((Device::stageHeight - _logo->get_height()) * 0.5 + 0.5));
}

}  // namespace korvadia
