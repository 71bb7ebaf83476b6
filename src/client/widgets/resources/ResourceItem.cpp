/*
 * Draws an icon with an amount beside it and sizes itself around the two. Text, format and colour
 * wait as marked changes until draw hands them to the renderer, measures it and places both parts.
 * The amount exists as text alone, and get_amount reads the number back from it.
 */
#include "widgets/resources/ResourceItem.h"

#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "core/Number.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/text/GlowTextFieldTextRenderer.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

int ResourceItem::get_amount() const { return toInt(toNumber(_text)); }

void ResourceItem::set_resourceIcon(Ref<AssetLoadedImage> icon) {
    if (_icon == icon) return;
    if (_icon) _icon->removeFromParent(true);
    _icon = std::move(icon);
    _icon->set_touchable(false);
    addChild(_icon);
    invalidate(STYLES);
}

Point ResourceItem::get_iconPosition() const {
    return (_icon ? _icon->toStage({}) : toStage({})) + Point{scaled(5), scaled(5)};
}

void ResourceItem::set_textFormat(Ref<const TextFormat> format) { change(_textFormat, std::move(format), STYLES); }

void ResourceItem::initialize() {
    _renderer = add<GlowTextFieldTextRenderer>();
    if (_glowAmount) _renderer->set_glowAmount(*_glowAmount);
}

void ResourceItem::draw() {
    if (isInvalid(DATA)) _renderer->set_text(_text);
    if (isInvalid(STYLES) && _textFormat) _renderer->set_textFormat(_textFormat);
    if (isInvalid("display_color") && _textFormat && _displayColor) {
        // The format is const and may be shared, so the colour goes into a copy. This step follows
        // the one for the format, so the display colour wins if both changed.
        _textFormat = TextFormatPool::getTextformatCopyWithAnOtherColor(*_textFormat, *_displayColor);
        _renderer->set_textFormat(_textFormat);
    }
    // The width read below has to be that of the new text.
    _renderer->validate();
    if (!_icon) return;
    const double icon = _icon->get_width(), text = _renderer->get_width();
    const bool isCentred = _horizontalAlign == Align::center;
    const double left = isCentred ? (get_width() - _gap - icon - text) / 2 : _paddings.left;
    _icon->place(left, _paddings.top);
    _renderer->place(std::round(left + icon + _gap),
                     std::round(_paddings.top + (_icon->get_height() - _renderer->get_height()) / 2));
    // With paddings of 0, an icon of 40, a text of 30 and a gap of 4, the item is 74 wide.
    takeSize(std::trunc(_paddings.left + icon + text + _gap), std::trunc(_paddings.top + _icon->get_height()));
}

}  // namespace korvadia
