/*
 * Wraps a cropping button in a row that sets it at one end, and passes its tap on as the group's
 * own.
 */
#include "ui/buttons/LinkButton.h"

namespace korvadia {

LinkButton::LinkButton(std::string styleName) : LayoutGroup({}, std::move(styleName)) {
    _button->on(TRIGGERED, this, &LinkButton::onTriggered);
}

void LinkButton::initialize() {
    set_layout(row({.along = hasStyle(RIGHT_ALIGNED) ? Align::end : Align::start, .across = Align::center}));
}

void LinkButton::draw() {
    // Set before the group lays out, so a long label is fitted to the given width.
    if (!std::isnan(get_givenWidth())) _button->set_maxWidth(get_givenWidth());
    _button->set_isEnabled(get_isEnabled());
    LayoutGroup::draw();
}

}  // namespace korvadia
