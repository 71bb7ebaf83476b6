/*
 * Lays out icon, wrapped text and line from left to right and top to bottom, then takes its size
 * from them.
 */
#include "ui/captions/IconWithMultilineGlowText.h"

namespace korvadia {

void IconWithMultilineGlowText::draw() {
    showPicture(*_icon, _iconTextureName);
    _label->set_markup(_text);
    _label->set_x(_icon->get_rightEdgePosition() + scaled(_gap));
    _label->set_width(get_givenWidth() - _label->get_x());
    // Wraps the text at its new width now, because the lines below read its height.
    _label->validate();
    takeSize(_label->get_rightEdgePosition(), _icon->get_height() + _label->get_height() + _line->get_height());
    _line->set_width(get_width());
    _line->set_y(std::max(_label->get_bottomEdgePosition(), _icon->get_bottomEdgePosition()) + scaled(5));
}

}  // namespace korvadia
