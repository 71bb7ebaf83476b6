#pragma once

#include <optional>

#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

// Has a second fill in another colour: behind the first one for a larger value, or over its end for a part of the value
// ("negative progress").
class DualColorProgressBarWithText : public ProgressBarWithText {
public:
    using ProgressBarWithText::ProgressBarWithText;

    void set_secondFillSkin(Ref<DisplayObject> skin);
    void set_secondFillValue(double value) { change(_secondFillValue, value, DATA); }  // within the bar's range
    void set_isSecondFillShowingNegativeProgress(bool isNegative) { change(_isNegative, isNegative, STYLES); }

protected:
    void draw() override;

private:
    Ref<DisplayObject> _secondFill;
    std::optional<double> _secondFillValue;
    bool _isNegative = false;
};

}  // namespace korvadia
