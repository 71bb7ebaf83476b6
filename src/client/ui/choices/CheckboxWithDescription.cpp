/*
 * Sets a check box and its text side by side under one invisible button, whose tap switches the
 * box and bubbles the change.
 */
#include "ui/choices/CheckboxWithDescription.h"

namespace korvadia {

CheckboxWithDescription::CheckboxWithDescription(std::string text, std::string styleName)
    : LayoutGroup(make<AnchorLayout>(), std::move(styleName)) {
    set_text(std::move(text));
    // Added after the box and the text, which are members, so it lies above them and takes the
    // taps.
    auto* touchArea = add<Button>("invisibleButton");
    touchArea->on(TRIGGERED, this, &CheckboxWithDescription::onTap);
    _box->set_touchable(false);

    _box->anchor().left(scaled(15)).centerY();
    _description->anchor().left(scaled(10), _box).right(scaled(10)).centerY();
    touchArea->anchor().fill();
}

void CheckboxWithDescription::initialize() {
    if (!hasStyle(BACKGROUND_BOX)) return;
    const auto paper = ground("quest_bg_tasks");
    // The paper reaches beyond the top and bottom by scaled(10), but ends level with the sides.
    paper->anchor().fill(scaled(-10)).sides(0);
    addChildAt(paper, 0);
}

void CheckboxWithDescription::onTap() {
    set_isCheckboxSelected(!get_isCheckboxSelected());
    bubble(CHECKBOX_SELECTION_CHANGED);
}

}  // namespace korvadia
