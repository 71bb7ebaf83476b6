#pragma once

#include "ui/captions/ImageWithText.h"
#include "widgets/powers/PowerIcon.h"

namespace korvadia {

// An item on a plate: its icon, name and effects, and for units of the inventory the population that they need.
class PowerInfoDisplay : public LayoutGroup {
public:
    PowerInfoDisplay();

    void set_powerData(const Ref<IStashable>& item);

private:
    PowerIcon* _icon = add<PowerIcon>();
    LayoutGroup* _texts =
        add<LayoutGroup>(column({.gap = scaled(10), .padding = scaled(30), .across = Align::stretch}));
    Label* _title = _texts->add<Label>("", "BOLD MULTILINE");
    Label* _description = _texts->add<Label>("", "MULTILINE");
    ImageWithText* _population = nullptr;
};

}  // namespace korvadia
