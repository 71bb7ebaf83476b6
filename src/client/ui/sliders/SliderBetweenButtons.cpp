/*
 * Joins two buttons and a slider in a row in which the slider takes the remaining width, and
 * routes the slider's CHANGE through the virtual onChange().
 */
#include "ui/sliders/SliderBetweenButtons.h"

namespace korvadia {

SliderBetweenButtons::SliderBetweenButtons(Ref<Button> less, Ref<Slider> slider, Ref<Button> more,
                                           std::string styleName)
    : LayoutGroup({}, std::move(styleName)), _less(add(less)), _slider(add(slider)), _more(add(more)) {
    set_layout(_row);
    _slider->anchor().percentWidth(100);
    _slider->on(CHANGE, this, &SliderBetweenButtons::onChange);
}

void SliderBetweenButtons::set_isEnabled(bool isEnabled) {
    // An unchanged state returns early, so an alpha set from outside isn't overwritten by dim().
    if (isEnabled == get_isEnabled()) return;
    LayoutGroup::set_isEnabled(isEnabled);
    for (Control* part : std::initializer_list<Control*>{_less, _slider, _more}) part->set_isEnabled(isEnabled);
    dim(isEnabled ? 1 : DISABLED_ALPHA);
    if (isEnabled) set_touchable(true);
}

}  // namespace korvadia
