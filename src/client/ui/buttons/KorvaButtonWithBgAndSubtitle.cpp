/*
 * Puts a button above a word on a paper background and lets the button's tap bubble out through
 * the group.
 */
#include "ui/buttons/KorvaButtonWithBgAndSubtitle.h"

namespace korvadia {

KorvaButtonWithBgAndSubtitle::KorvaButtonWithBgAndSubtitle(std::string buttonStyleName)
    : LayoutGroup(make<AnchorLayout>()) {
    set_background(ground("quest_bg_tasks"));
    auto* button = add<KorvaButton>(std::move(buttonStyleName));
    button->set_width(scaled(KorvaButton::SHORT_WIDTH));
    button->set_minTouchSize(0, scaled(150));  // with the word below
    // As a custom event, TRIGGERED bubbles; a listener for it on the inner button itself would
    // make a tap throw.
    button->set_customTriggered(TRIGGERED, nullptr);
    _subtitle = add<Label>("", "BOLD BLACK_TEXT NO_GLOW SMALL_TEXT");
    _subtitle->set_touchable(false);

    // The button's lower edge hangs on the subtitle, which therefore has to exist by now.
    button->anchor().top(scaled(20)).centerX().bottom(scaled(5), _subtitle);
    _subtitle->anchor().bottom(scaled(5)).centerX();
}

}  // namespace korvadia
