/*
 * Draws a title over an ornamental line, and a dialog panel with ornaments at its edges. Both
 * depend on their owner for size: the title takes a width and works out its height from the
 * wrapped text, while the panel fits its parts to the size it is given. Both use mirror, after
 * which an image reaches upwards from its y instead of downwards.
 */
#include "dialogs/TitleWithOrnamentalLine.h"

#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "assets/AssetLoadedScale9Image.h"
#include "foundation/LayoutHelper.h"
#include "ui/KorvaTextFieldTextRenderer.h"

namespace korvadia {

namespace {

// Turned over, at the same place.
void mirror(DisplayObject& view, bool isMirrored) {
    // The absolute value lets draw repeat this without flipping back: from -0.5, true gives -0.5
    // again and false gives 0.5.
    const double scale = std::abs(view.get_scaleY());
    view.set_scaleY(isMirrored ? -scale : scale);
}

}  // namespace

void TitleWithOrnamentalLine::initialize() {
    _textRenderer = add<KorvaTextFieldTextRenderer>("", get_styleName() + " CALIBRI MULTILINE BOLD NO_GLOW");
    _textRenderer->addStyle("ALIGN_CENTER");
    _ornamentalLine = add<AssetLoadedScale3Image>("ornament_scale3");
    _ornamentalLine->set_smoothing(false);
}

void TitleWithOrnamentalLine::draw() {
    refreshData();
    refreshLayout();
}

void TitleWithOrnamentalLine::refreshData() { _textRenderer->set_text(_text); }

void TitleWithOrnamentalLine::refreshLayout() {
    const double width = get_width();
    _ornamentalLine->set_width(width);
    _textRenderer->set_maxWidth(width);
    // Measured after the width limit is set, as the lines below read its width and height.
    _textRenderer->validate();
    _textRenderer->place(std::trunc((width - _textRenderer->get_width()) / 2), _topPadding);
    const double top = std::trunc(_topPadding + _textRenderer->get_height() + _gap);
    mirror(*_ornamentalLine, _isOrnamentPointingUp);
    const double lineHeight = _ornamentalLine->get_height();
    // A flipped line is set one height lower to fill the same space: with top 34 and a height of
    // 10, its y is 44 and it covers 34 to 44.
    _ornamentalLine->set_y(_isOrnamentPointingUp ? top + lineHeight : top);
    takeSize(width, std::trunc(top + lineHeight));
}

void DialogBackground::initialize() {
    _background = add<AssetLoadedScale9Image>("new_dialog_bg");
    _backgroundFrame = add<AssetLoadedScale9Image>("frame");
    _ornamentTop = add<AssetLoadedImage>("subscreen_ornament_1");
    _ornamentBottom = add<AssetLoadedImage>("subscreen_ornament_1");
    // Left at y = 0, the flipped ornament stands above the top edge.
    mirror(*_ornamentTop, true);
}

void DialogBackground::draw() {
    _background->resize(get_width(), get_height());
    _backgroundFrame->resize(get_width() + 2, get_height() + 2);
    LayoutHelper::centerElementInContainerHorizontally(*_ornamentTop, *_background);
    // Uses the x just centred for the top one; both show the same image, so it fits both.
    _ornamentBottom->place(_ornamentTop->get_x(), _backgroundFrame->get_height());
}

}  // namespace korvadia
