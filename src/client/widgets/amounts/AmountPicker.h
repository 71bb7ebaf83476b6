#pragma once

#include <optional>

#include "controls/LayoutGroup.h"

namespace korvadia {

class Button;
class NumberField;
class Slider;

// Chooses a number by a field, a slider, or a button for each end of the range. Raises CHANGE.
class AmountPicker : public LayoutGroup {
public:
    static constexpr int STANDARD_WIDTH = 546, DIALOG_WIDTH = 500;  // design sizes

    explicit AmountPicker(int width = STANDARD_WIDTH);

    void offer(int least, int most, int chosen);
    // The range is 1 to `most`, or only 0 if `most` is 0. The choice stays, up to `most`; if there is none yet, half of
    // `most` is chosen. The first time, the field also waits for typing.
    void offerUpTo(int most);
    int get_amount() const;
    std::optional<int> get_choice() const { return _isChosen ? std::optional(get_amount()) : std::nullopt; }
    void set_choice(std::optional<int> amount);  // for the next `offerUpTo`

private:
    void showAmount();
    void onTyped();

    Button *_least, *_most;
    NumberField* _input;
    Slider* _slider;
    bool _isTyping = false, _isOffered = false, _isChosen = false;
};

}  // namespace korvadia
