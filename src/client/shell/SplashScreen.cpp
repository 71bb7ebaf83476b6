#include "shell/SplashScreen.h"

#include "device/Window.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "shell/EmbeddedAssets.h"
#include "stage/Image.h"

namespace korvadia {

SplashScreen::SplashScreen()
    : _background(add<Quad>(1, 1, 0xFFFFFF)), _logo(add<Image>(EmbeddedAssets::getLogoBitmap())) {}

void SplashScreen::resize() {
    using Device = KorvaDeviceCapabilities;
    // on a desktop it also covers what lies beside the stage
    const double width = Window::current().width();
    _background->resize(width, Device::fullscreenHeight);
    _background->place(std::floor((Device::stageWidth - width) / 2), 0);
    _logo->place(std::floor((Device::stageWidth - _logo->get_width()) * 0.5 + 0.5),
                 std::floor((Device::stageHeight - _logo->get_height()) * 0.5 + 0.5));
}

}  // namespace korvadia
