#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class TextRenderer;

// A count on a red plate. The owner hides the badge when there is nothing to count.
class SimpleBadge : public LayoutGroup {
public:
    static constexpr int MAX_NUMBER = 9;
    static constexpr const char* OVERFLOW_LABEL = "9+";
    static std::string textOf(int amount) { return amount > MAX_NUMBER ? OVERFLOW_LABEL : std::to_string(amount); }

    SimpleBadge();
    void set_amount(int amount);

private:
    TextRenderer* _number;
};

}  // namespace korvadia
