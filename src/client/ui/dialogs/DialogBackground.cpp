/*
 * Creates a panel, its frame and two ornaments once, and fits them to the control's size on each
 * draw.
 */
#include "ui/dialogs/DialogBackground.h"

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale9Image.h"
#include "assets/LayoutHelper.h"

namespace korvadia {

void DialogBackground::initialize() {
    _background = add<AssetLoadedScale9Image>("new_dialog_bg");
    _backgroundFrame = add<AssetLoadedScale9Image>("frame");
    _ornamentTop = add<AssetLoadedImage>("subscreen_ornament_1");
    // A negative scale mirrors the picture, so it extends upwards from its y and stands above the
    // panel.
    _ornamentTop->set_scaleY(-_ornamentTop->get_scaleY());
    _ornamentBottom = add<AssetLoadedImage>("subscreen_ornament_1");
}

void DialogBackground::draw() {
    _background->resize(get_width(), get_height());
    _backgroundFrame->resize(get_width() + 2, get_height() + 2);
    LayoutHelper::centerElementInContainerHorizontally(*_ornamentTop, *_background);
    // Both ornaments show the same texture, so the x just centred for the upper one fits the lower
    // one too.
    _ornamentBottom->place(_ornamentTop->get_x(), _backgroundFrame->get_height());
}

}  // namespace korvadia
