/*
 * Shows an icon and a label in a row. Setters that touch the style only mark it invalid, and the
 * next draw makes the label anew.
 */
#include "ui/captions/IconWithText.h"

#include "ui/StyleTokens.h"
#include "ui/WidgetTools.h"

namespace korvadia {

void IconWithText::set_iconTextureName(const std::string& name) {
    showPicture(*_icon, name);
    invalidate(LAYOUT);
}

void IconWithText::initialize() { StyleTokens::markRead(get_styleName()); }  // the label reads the tokens

void IconWithText::makeLabel() {
    if (_label) _label->removeFromParent(true);
    set_layout(row({.gap = scaled(_gap), .across = Align::center}));
    // Used only without a style name; with one, the size and boldness set here have no effect,
    // though the colour still does.
    const std::string usual = "NO_GLOW " + _fontSize + (_isBold ? " BOLD" : "");
    _label = add<Label>(_text, get_styleName().empty() ? usual : get_styleName());
    // The icon is the older child and so comes first; the swap puts the text before it.
    if (!_isIconLeft) swapChildren(_icon, _label);
    if (_color) _label->set_fontColor(*_color);
}

void IconWithText::draw() {
    if (isInvalid(STYLES)) makeLabel();
    _label->set_text(_text);
    if (_label->get_wordWrap() && !std::isnan(get_givenWidth()))
        _label->set_maxWidth(get_givenWidth() - _icon->get_width() - scaled(_gap));
    LayoutGroup::draw();
}

}  // namespace korvadia
