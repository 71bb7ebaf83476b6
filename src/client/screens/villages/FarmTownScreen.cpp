/*
 * Switches a village screen between its orders and a notice for towns on other islands. The orders
 * appear once data have arrived and the island is right.
 */
#include "screens/villages/FarmTownScreen.h"

#include "widgets/amounts/AmountFooter.h"

namespace korvadia {

FarmTownScreen::FarmTownScreen(std::string buttonLabel, std::string textFromElsewhere, const char* textStyle)
    : ActionScreen(std::move(buttonLabel)),
      _notice(_contentContainer->add<Label>(std::move(textFromElsewhere), textStyle)) {
    showContent();
}

void FarmTownScreen::set_isOnActiveIsland(bool isThere) {
    _isOnActiveIsland = isThere;
    if (!isThere) set_obstacle(""), _bottomButton->set_isEnabled(false);  // the notice already says why
    showContent();
}

void FarmTownScreen::dropData() {
    set_data({});
    _bottomButton->set_isEnabled(false);
    if (!_footer->get_isClosingOrClosed()) _footer->hide();
}

void FarmTownScreen::refreshData() {
    // Never reset, not even by dropData(). So the parts stay visible during a reload and only the
    // orders are disabled.
    _hasShownData = true;
    _bottomButton->set_isEnabled(_isOnActiveIsland);
    showContent();
}

void FarmTownScreen::showContent() {
    setShown(*_parts, _isOnActiveIsland && _hasShownData);
    setShown(*_notice, !_isOnActiveIsland);
}

}  // namespace korvadia
