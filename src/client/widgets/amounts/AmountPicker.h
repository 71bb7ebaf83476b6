#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class Button;
class NumberField;
class Slider;

// Chooses a number by a field, a slider, or a button for each end of its range. Tells CHANGE.
class AmountPicker : public LayoutGroup {
public:
    static constexpr int STANDARD_WIDTH = 546, DIALOG_WIDTH = 500;  // design sizes

    explicit AmountPicker(int width = STANDARD_WIDTH);

    void offer(int least, int most, int chosen);
    void offerUpTo(int most);   // from 1 on, if there is as much; half of it is chosen, and the field waits for typing
    void changeMost(int most);  // he keeps what he has chosen, as far as there is as much
    int get_amount() const;

private:
    void showAmount();
    void onTyped();

    Button *_least, *_most;
    NumberField* _input;
    Slider* _slider;
    bool _isTyping = false, _isOffered = false;
};

}  // namespace korvadia
