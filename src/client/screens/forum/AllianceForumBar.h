#pragma once

#include "ui/Kit.h"

namespace korvadia {

// Stands below the forum's lists: buttons with a word below each.
class AllianceForumBar : public LayoutGroup {
public:
    AllianceForumBar();

    // A tap bubbles as this event.
    KorvaButton* addButton(const char* icon, std::string caption, EventId<> event);

private:
    LayoutGroup* _buttons;
};

}  // namespace korvadia
