#pragma once

#include "controls/ProgressBar.h"

namespace korvadia {

// Shows a second value behind the first one, half transparent.
class ProgressBarWithDualBar : public ProgressBar {
public:
    using ProgressBar::ProgressBar;

    void set_dualFillSkinn(Ref<DisplayObject> skin);
    double get_altValue() const { return std::max(get_minimum(), std::min(get_maximum(), _altValue)); }
    void set_altValue(double value) { change(_altValue, value, DATA); }

protected:
    void draw() override;

private:
    Ref<DisplayObject> _dualFill;
    double _altValue = 0;
};

}  // namespace korvadia
