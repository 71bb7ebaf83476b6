/*
 * Lays out a toast card around its text, with a round seal on the upper edge. Both frames and both
 * icons exist from the start, and the error state merely chooses which are visible. The text sets
 * the size of the card, so the layout runs only when the text or its format has changed.
 */
#include "ui/notices/UIToast.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale9Image.h"
#include "assets/LayoutHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Stage.h"
#include "ui/text/GlowTextFieldTextRenderer.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

void UIToast::initialize() {
    _bg_red = add<AssetLoadedScale9Image>("toast_notifications_frame_red");
    _bg_blue = add<AssetLoadedScale9Image>("toast_notifications_frame_blue");
    _medallion = add<AssetLoadedImage>("toast_notifications_medalion");
    _medallionCrossIcon = add<AssetLoadedImage>("toast_notifications_cross");
    _medallionCheckIcon = add<AssetLoadedImage>("toast_notifications_check");
    _label = add<GlowTextFieldTextRenderer>();
    _label->set_glow({TextFormatPool::BEIGE, 1});
    _label->set_textFormat(TextFormatPool::getToastText());
    _label->set_wordWrap(true);
}

void UIToast::onChangeLanguage() {
    // Before `initialize` there is no label to change, and it will fetch the format itself.
    if (!_label) return;
    _label->set_textFormat(TextFormatPool::getToastText());
    // Another format can change the size of the text, and with it the card.
    invalidate(DATA);
}

void UIToast::draw() {
    _bg_red->set_visible(_isError);
    _bg_blue->set_visible(!_isError);
    _medallionCrossIcon->set_visible(_isError);
    _medallionCheckIcon->set_visible(!_isError);
    if (isInvalid(DATA)) layoutCard();
}

void UIToast::layoutCard() {
    const double stageWidth = Stage::current().get_stageWidth();
    // The width forced by the last layout is cleared, so that the new text is measured by its own
    // needs.
    _label->set_width(NOT_SET);
    _label->set_maxWidth(std::trunc(stageWidth * 0.65));
    _label->set_text(_labeltext);
    _label->validate();
    // On a stage 1000 wide the label ends up between 400 and 650: a text of 120 is widened to 400,
    // while a long one wraps at 650.
    _label->set_width(std::max(_label->get_width(), std::trunc(stageWidth * 0.4)));

    // the seal hangs over the upper edge
    const double seal = _medallion->get_height(), overlap = std::trunc(seal * 0.7);
    const double width = _label->get_width() + scaled(80);
    // With a scale of 1, a seal of 100 and a label of 40, the overlap is 70 and the card is 144
    // high: 8 above the label and 26 below it.
    const double height = overlap + _label->get_height() + scaled(34);
    for (auto* frame : {_bg_red, _bg_blue}) frame->resize(width, height);
    // For a seal of 100 this gives a y of -30, so 30 stick out above the card.
    _medallion->place(std::trunc((width - _medallion->get_width()) / 2), overlap - seal);
    for (auto* icon : {_medallionCheckIcon, _medallionCrossIcon}) {
        // The icons follow the seal, which therefore has to be placed first.
        LayoutHelper::centerAlignHorizontally(*icon, *_medallion);
        LayoutHelper::centerAlignVertically(*icon, *_medallion);
    }
    _label->place(scaled(40), overlap + scaled(8));
    takeSize(width, height);
}

}  // namespace korvadia
