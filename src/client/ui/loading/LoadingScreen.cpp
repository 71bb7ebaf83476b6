#include "ui/loading/LoadingScreen.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "assets/LayoutHelper.h"
#include "device/DeviceProfile.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "ui/loading/LoadingFrame.h"
#include "ui/text/GlowTextFieldTextRenderer.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

void LoadingScreen::initialize() {
    resize(get_parent()->get_width(), get_parent()->get_height());
    _background = add<AssetLoadedImage>("loadingscreen_background");
    _figure = add<AssetLoadedImage>("loadingscreen_zeus");
    _logo = add<AssetLoadedImage>("loadingscreen_korvadia_logo");
    _loadingFrame = add<LoadingFrame>();
    _versionLabel =
        add<GlowTextFieldTextRenderer>(_gettext("Version: %1s", DeviceProfile::current().versionLabel.value_or("")));
    _versionLabel->set_textFormat(TextFormatPool::getSmallerText());
}

void LoadingScreen::updateLoadingBar(double value) {
    if (_loadingFrame) _loadingFrame->updateLoadingBar(value);
}

void LoadingScreen::showLoadingBar(bool visible) {
    _isLoadingBarVisible = visible;
    if (_loadingFrame) _loadingFrame->set_visible(visible);
}

void LoadingScreen::showLogo(bool visible) { _logo->set_visible(visible); }

void LoadingScreen::draw() {
    if (isInvalid(SIZE)) updateLayout();
}

void LoadingScreen::updateLayout() {
    const double width = get_width(), height = get_height();
    set_clip(Rect{0, 0, width, height});
    LayoutHelper::scaleImageToTargetCropped(*_background, *this);
    if (_figure->get_height() < height) {
        const double factor = height / _figure->get_height();
        _figure->resize(std::trunc(_figure->get_width() * factor), std::trunc(_figure->get_height() * factor));
    }
    LayoutHelper::centerElementInContainerHorizontally(*_figure, *this);
    LayoutHelper::centerElementInContainerHorizontally(*_logo, *this);
    _logo->set_y(scaled(-25));

    _loadingFrame->validate();
    LayoutHelper::centerElementInContainerHorizontally(*_loadingFrame, *this);
    _loadingFrame->set_y(height - _loadingFrame->get_height());
    _loadingFrame->set_visible(_isLoadingBarVisible);

    _versionLabel->validate();
    const double labelHeight = _versionLabel->get_height();
    _versionLabel->place(width - labelHeight * 0.5 - _versionLabel->get_width(), height - labelHeight);
}

}  // namespace korvadia
