/*
 * Builds two halves beside a dividing line, each with a title and a text below it. The travel time
 * comes from the owner and the server's time from the heartbeat, in either order; both are stored
 * and lead to updateTexts(), which writes both texts anew.
 */
#include "ui/times/TravelTimeUI.h"

#include "foundation/dates/DateUtils.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

TravelTimeUI::TravelTimeUI() : LayoutGroup(make<AnchorLayout>()) {
    set_background(ground("quest_bg_tasks"));
    add<Quad>(scaled(2), 10, TextFormatPool::BEIGE)->anchor().top(scaled(3)).bottom(scaled(3)).centerX();
    _travelText = addHalf(_gettext("Travel time"), true);
    _arrivalText = addHalf(_gettext("Arrival time"), false);
    updateTexts();
}

Label* TravelTimeUI::addHalf(const std::string& title, bool isLeft) {
    auto* half = add<LayoutGroup>(column({.padding = scaled(20), .across = Align::stretch}));
    (isLeft ? half->anchor().left(0) : half->anchor().right(0)).percentWidth(50);
    half->add<Label>(title, "BOLD ALIGN_CENTER");
    // Only the lower label is returned, as the title stays as it is.
    return half->add<Label>("", "DARK_GRAY_TEXT ALIGN_CENTER MULTILINE");
}

void TravelTimeUI::set_travelTimeSecs(double seconds) {
    _travelTimeSecs = seconds;
    updateTexts();
}

void TravelTimeUI::onHeartbeat(double serverTimeMs) {
    _serverTimeMs = serverTimeMs;
    updateTexts();
}

void TravelTimeUI::updateTexts() {
    // Written as a negation so that NaN, too, counts as no choice.
    if (!(_travelTimeSecs > 0)) {
        _travelText->set_text(_gettext("Select units to see their travel time"));
        _arrivalText->set_text(_gettext("Select units to see their arrival time"));
        return;
    }
    // Seconds become milliseconds: 90 adds 90000. While the server's time is unknown the sum is
    // NaN, and the arrival stays empty.
    const Date arrival{_serverTimeMs + _travelTimeSecs * 1000};
    _travelText->set_text(DateUtils::getDurationWithLabels(_travelTimeSecs));
    _arrivalText->set_text(std::isnan(arrival.ms) ? "" : DateUtils::getColloquialDateWithServerTime(arrival, true));
}

}  // namespace korvadia
