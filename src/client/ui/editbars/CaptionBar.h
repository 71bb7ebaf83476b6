#pragma once

#include "ui/Kit.h"

namespace korvadia {

// Stands at the foot of a page on paper: buttons with a word below each.
class CaptionBar : public LayoutGroup {
public:
    CaptionBar();

    // Adds a button whose taps raise this event, which bubbles.
    KorvaButton* addButton(const char* icon, std::string caption, EventId<> event,
                           const std::string& style = KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);

private:
    LayoutGroup* _buttons;
};

}  // namespace korvadia
