/*
 * Offers a training boost at a price and swaps the button for a countdown while one is running.
 * showOffer() fills in what depends on the contest's settings, and showTime() what changes as time
 * passes, so the latter needs repeated calls to keep the countdown moving.
 */
#include "screens/contest/BoostComponent.h"

#include "foundation/dates/DateUtils.h"
#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

BoostComponent::BoostComponent()
    : LayoutGroup(column({.gap = scaled(10), .padding = scaled(20), .across = Align::center})) {
    set_background(ground("quest_bg_tasks"));
    _description = add<Label>("", Label::MULTILINE_CENTERED_STYLE);
    _caption = add<Label>(_gettext("The boost runs for:"), "NO_GLOW SMALL_TEXT MULTILINE ALIGN_CENTER");
    _timeLeft = add<ProgressBarWithText>(false, "NewUiProgressBarGreen");
    // showTime() sets the progress on this scale, where 100 is a full bar.
    _timeLeft->set_maximum(100);
    _timeLeft->set_height(scaled(35));
    for (Control* wide : std::initializer_list<Control*>{_description, _caption, _timeLeft})
        wide->anchor().percentWidth(100);
    _buy = add<GoldButton>(_gettext("Boost"));
    _buy->set_customTriggered(BUY_BOOST_REQUESTED);
}

void BoostComponent::showOffer(const KorvathlonModel& contest) {
    const int duration = contest.get_trainingBonusDurationSeconds();
    _description->set_text(
        _gettext("The boost brings more training points for %1s.", DateUtils::getDecimalDurationWithLabels(duration)));
    // With a duration of 0 the sentence would promise nothing, so it is hidden.
    setShown(*_description, duration > 0);
    _buy->set_price(contest.get_trainingBonusCosts());
}

void BoostComponent::showTime(const KorvathlonAthleteModel& athlete, const KorvathlonModel& contest) {
    // One flag drives all three, so the button and the countdown are never shown together.
    const bool isRunning = athlete.isBonusActive();
    setShown(*_buy, !isRunning);
    setShown(*_caption, isRunning);
    setShown(*_timeLeft, isRunning);
    _timeLeft->set_text(DateUtils::convertSecondsToFormattedString(athlete.getBonusSecondsLeft()));
    _timeLeft->set_value(athlete.getBonusProgress(contest.get_trainingBonusDurationSeconds()));
}

}  // namespace korvadia
