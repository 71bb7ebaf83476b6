/*
 * Adds a scaled-down square button to the right end of an ornamented title. A press flips
 * `isActive`, bubbles the event and then switches the button's icon to match.
 */
#include "ui/text/ExpandableTitleWithOrnament.h"

#include <cmath>

#include "ui/Kit.h"

namespace korvadia {

ExpandableTitleWithOrnament::ExpandableTitleWithOrnament(std::string styleName)
    : TitleWithOrnamentalLine(std::move(styleName)),
      _toggleButton(
          add<KorvaButton>("BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PLUS IS_SQUARE SECONDARY_STATE_ICON_MINUS")) {
    _toggleButton->set_scaleX(0.8);
    _toggleButton->set_scaleY(0.8);
    _toggleButton->set_minTouchSize(scaled(120), scaled(120));
    _toggleButton->on(TRIGGERED, this, [this] {
        isActive = !isActive;
        bubble(ToggleButtonPressed);
        refreshState();
    });
}

void ExpandableTitleWithOrnament::refreshState() { _toggleButton->set_isInSecondaryState(isActive); }

// Keeps the text as far from both ends as the button is from the right one.
void ExpandableTitleWithOrnament::refreshLayout() {
    _toggleButton->validate();
    // Set before the base layout, which reads it. With a gap of 10 and a button 100 wide, the
    // inset is 2 * (10 + 80) = 180.
    _textInset = std::trunc(2 * (_gap + _toggleButton->get_width() * _toggleButton->get_scaleX()));
    _toggleButton->set_x(get_width() - _textInset);
    // The base adds its children later than the constructor adds the button, so the button is
    // moved to the top.
    setChildIndex(_toggleButton, numChildren() - 1);
    TitleWithOrnamentalLine::refreshLayout();
}

}  // namespace korvadia
