/*
 * Puts together the lower part of the loading screen and shows the progress in its bar. All
 * children are made in initialize, and anchors then place them, some against the frame and some
 * against a sibling. updateLoadingBar uses the bar made there, so initialize has to run first.
 */
#include "ui/loading/LoadingFrame.h"

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/effects/AnimatedFlameShell.h"
#include "ui/loading/GameTipWithBackground.h"

namespace korvadia {

namespace {

// Cuts to whole pixels towards zero: at a scale of 1.5, 31 becomes 46 and -90 becomes -135.
int cut(double designSize) { return static_cast<int>(designSize * KorvaDeviceCapabilities::totalScale); }

}  // namespace

LoadingFrame::LoadingFrame() : LayoutGroup(make<AnchorLayout>()) {}

void LoadingFrame::initialize() {
    // The order of adding is the order of depth: the tip lies on the banner, and the flames lie in
    // front of everything else.
    auto* const banner = add<AssetLoadedScale3Image>("loading_frame_banner");
    auto* const tip = add<GameTipWithBackground>();
    auto* const top = add<AssetLoadedImage>("loading_frame_top");
    _loadingBar = add<ProgressBarWithText>(true, "NewUiProgressBarBlue");
    auto* const ornament = add<AssetLoadedScale3Image>("ornament_scale3");
    auto* const bottom = add<AssetLoadedImage>("loading_frame_bottom");
    auto* const emblem = add<AssetLoadedImage>("banner_k");
    _flameShell = add<AnimatedFlameShell>();

    banner->set_width(cut(620));
    banner->anchor().centerX().top(cut(185));
    tip->set_width(cut(558));
    // Anchored at top and bottom, so the height of the tip follows that of the frame.
    tip->anchor().top(cut(230)).centerX().bottom(cut(20));
    top->anchor().centerX().top(cut(210));
    _loadingBar->resize(cut(310), cut(31));
    // Measured from the picture above it, as the ornament is from the bar, so the three move
    // together.
    _loadingBar->anchor().centerX().top(cut(8), top);
    ornament->set_width(cut(310));
    ornament->set_smoothing(false);
    ornament->anchor().centerX().top(cut(6), _loadingBar);
    bottom->anchor().centerX().bottom(0);
    emblem->anchor().centerX().top(0);
    _flameShell->anchor().centerX().top(cut(-90), emblem);

    _flameShell->show();
}

void LoadingFrame::updateLoadingBar(double value) {
    _loadingBar->set_value(value);
    // The value is a part of 1. The percentage is cut, not rounded, so 0.999 still reads 99%.
    _loadingBar->set_text(_gettext("Loading...") + " " + std::to_string(static_cast<int>(value * 100)) + "%");
}

void LoadingFrame::dispose() {
    // The flames are missing if the frame goes before initialize has run. The check for isDisposed
    // keeps a second call from hiding them again.
    if (!isDisposed() && _flameShell) _flameShell->hide();
    LayoutGroup::dispose();
}

}  // namespace korvadia
