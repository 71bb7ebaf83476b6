#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A small square button with a sign, at the end of a slider.
inline Ref<Button> sliderButton(const char* sign) {
    auto button = make<Button>();
    const auto skin = make<AssetLoadedImage>("button_xsmall_idle");
    button->set_minTouchSize(2 * skin->get_width(), 2 * skin->get_height());
    button->set_skin(skin);
    button->set_skin(ButtonState::down, make<AssetLoadedImage>("button_xsmall_hover"));
    button->set_icon(make<AssetLoadedImage>(sign));
    return button;
}

}  // namespace korvadia
