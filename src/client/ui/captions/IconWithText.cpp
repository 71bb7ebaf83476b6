#include "ui/captions/IconWithText.h"

#include "ui/WidgetTools.h"

namespace korvadia {

void IconWithText::set_iconTextureName(const std::string& name) {
    showPicture(*_icon, name);
    invalidate(LAYOUT);
}

void IconWithText::set_isBold(bool isBold) {
    _isBold = isBold;
    if (_label) _label->set_bold(isBold);
}

void IconWithText::initialize() {
    set_layout(row({.gap = scaled(_gap), .across = Align::center}));
    const std::string usual = "NO_GLOW " + _fontSize + (_isBold ? " BOLD" : "");
    _label = add<Label>(_text, get_styleName().empty() ? usual : get_styleName());
    if (!_isIconLeft) swapChildren(_icon, _label);
}

void IconWithText::draw() {
    _label->set_text(_text);
    if (_color && isInvalid(STYLES)) _label->set_fontColor(*_color);
    if (_label->get_wordWrap() && !std::isnan(get_givenWidth()))
        _label->set_maxWidth(get_givenWidth() - _icon->get_width() - scaled(_gap));
    LayoutGroup::draw();
}

}  // namespace korvadia
