/*
 * Stacks a title plate and a hint on paper, and can exchange the hint's label for one with other
 * style tokens.
 */
#include "ui/boxes/HintTextDisplay.h"

namespace korvadia {

HintTextDisplay::HintTextDisplay() : LayoutGroup(make<AnchorLayout>()) {
    add(ground("quest_bg_tasks"))->anchor().fill();
    _plate = add<LayoutGroup>(column({.padding = {scaled(10), scaled(25)}, .across = Align::stretch}));
    _plate->set_background(ground("light_box_background"));
    _plate->anchor().top(scaled(15)).sides(scaled(15));
    _title = _plate->add<Label>("", "BOLD ALIGN_CENTER MULTILINE");
    setHintStyle("ALIGN_LEFT MULTILINE");
}

void HintTextDisplay::setHintStyle(std::string tokens) {
    // The old label stays until its text has been carried over. In the constructor there is none
    // yet.
    auto* const old = std::exchange(_hint, add<Label>("", std::move(tokens)));
    if (old) {
        _hint->set_markup(Markup::written(old->get_text()));
        old->removeFromParent(true);
    }
    // A new label has no anchors, so they are set each time. The top hangs on the plate, so a
    // title of several lines pushes the hint down.
    _hint->anchor().top(scaled(10), _plate).sides(scaled(25)).bottom(scaled(20));
}

}  // namespace korvadia
