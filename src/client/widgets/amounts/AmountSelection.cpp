/*
 * Draws a tile from top to bottom as title, picture and a plate with the value, under one
 * invisible button that takes the taps. The setters only store a value and mark the tile; `draw`
 * then hands everything to the children and lays them out.
 */
#include "widgets/amounts/AmountSelection.h"

namespace korvadia {

AmountSelection::AmountSelection(std::string imageTextureId) : _imageTextureId(std::move(imageTextureId)) {
    _image->set_touchable(false);
    _plate->set_touchable(false);
    _touchArea->on(TRIGGERED, this, [this] { bubble(TRIGGERED, nullptr); });
}

void AmountSelection::set_isEnabled(bool isEnabled) {
    if (isEnabled == get_isEnabled()) return;
    Control::set_isEnabled(isEnabled);
    _touchArea->set_isEnabled(isEnabled);
    set_alpha(isEnabled ? 1 : 0.4);
}

void AmountSelection::draw() {
    _title->set_text(_titleText);
    _plate->set_label(std::to_string(_value));
    if (!_amountText.empty()) _image->set_amountText(_amountText);
    if (!_imageTextureId.empty()) _image->set_imageTextureId(_imageTextureId);
    refreshLayout();
    // Comes last, so listeners find the tile up to date. Title, picture and gap invalidate STYLES,
    // so they alone do not raise it.
    if (isInvalid(DATA)) bubble(SELECTION_VALUE_CHANGED);
}

void AmountSelection::refreshLayout() {
    // Both must be validated first, because the sizes read below depend on their new contents.
    _image->validate();
    _title->validate();
    const double width = std::trunc(std::max(_image->get_width(), _title->get_width()));
    _title->set_x(centredIn(width, _title->get_width()));
    _image->place(centredIn(width, _image->get_width()), _titleText.empty() ? 0 : _title->get_bottomEdgePosition());
    _plate->place(_image->get_x(), _image->get_bottomEdgePosition() + scaledDown(_gap));
    _plate->resize(_image->get_width(), scaledDown(INPUT_BUTTON_HEIGHT));
    _touchArea->resize(width, _plate->get_bottomEdgePosition());
    takeSize(width, _touchArea->get_height());
}

}  // namespace korvadia
