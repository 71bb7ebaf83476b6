#pragma once

#include "controls/Button.h"
#include "controls/LayoutGroup.h"
#include "controls/Slider.h"

namespace korvadia {

// A slider with a button at each end. Every new value raises CHANGE, which bubbles. The owner sets the width.
class SliderBetweenButtons : public LayoutGroup {
public:
    void set_gap(int gap) { _row->set_gap(gap); }  // between the slider and each button
    void set_isEnabled(bool isEnabled) override;

protected:
    static constexpr double DISABLED_ALPHA = 0.35;

    SliderBetweenButtons(Ref<Button> less, Ref<Slider> slider, Ref<Button> more, std::string styleName);
    virtual void onChange() { bubble(CHANGE); }
    virtual void dim(double alpha) { set_alpha(alpha); }

    const Ref<LinearLayout> _row = row({.across = Align::center});
    Button* _less;
    Slider* _slider;
    Button* _more;
};

}  // namespace korvadia
