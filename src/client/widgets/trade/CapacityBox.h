#pragma once

#include "ui/Kit.h"
#include "ui/bars/DualColorProgressBarWithText.h"

namespace korvadia {

// A title above a bar with two fills, on a piece of paper.
class CapacityBox : public LayoutGroup {
protected:
    explicit CapacityBox(std::string title) : LayoutGroup(make<AnchorLayout>()) {
        set_background(ground("quest_bg_tasks"));
        auto* const label = add<Label>(std::move(title), "BOLD ALIGN_CENTER");
        _bar = add<DualColorProgressBarWithText>(false, "DUAL_COLOR_PROGRESS_BAR_BLUE_GREEN");
        _bar->set_touchable(false);
        label->anchor().top(scaled(5)).sides(scaled(20));
        _bar->anchor().top(scaled(5), label).sides(scaled(10)).bottom(scaled(20));
    }

    DualColorProgressBarWithText* _bar;
};

}  // namespace korvadia
