#pragma once

#include "ui/boxes/FrameWithText.h"

namespace korvadia {

// A box with a title, and a plate with a value that hangs over its lower edge.
class BoxWithOverlyingLabel : public LayoutGroup {
public:
    static constexpr int TOP_BOTTOM_PADDING = 20;

    BoxWithOverlyingLabel() : LayoutGroup(make<AnchorLayout>()) {
        anchor().fill();
        set_background(ground("quest_bg_tasks"));
        _title->anchor().top(scaled(TOP_BOTTOM_PADDING)).sides(0).bottom(0, _label);
        _label->anchor().bottom(scaled(-TOP_BOTTOM_PADDING)).centerX();
        _label->set_unscaledHorizontalPadding(16);
    }

    void set_titleRenderer(std::string title) { _title->set_text(std::move(title)); }
    void set_boxLabel(std::string text) { _label->set_text(std::move(text)); }

private:
    Label* _title = add<Label>("", "BOLD ALIGN_CENTER");
    FrameWithText* _label = add<FrameWithText>("", "light_box_background");
};

}  // namespace korvadia
