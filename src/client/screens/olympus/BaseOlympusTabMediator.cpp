/*
 * Keeps the head of an Olympus tab in step with the stage of the contest. A change of the status
 * or the temples runs setData, which finds the page of the stage, sets its texts and picks the
 * box; showBox then settles what the box shows and remembers it in _box. The heartbeat only calls
 * showTimeLeft, which relies on that _box and refreshes the time or the count of captures.
 */
#include "screens/olympus/BaseOlympusTabMediator.h"

#include <algorithm>

#include "foundation/dates/DateUtils.h"
#include "server/GameWorldModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "widgets/endgames/DaysLeftBox.h"

namespace korvadia {

namespace {

constexpr int SECONDS_IN_DAY = 86400;

constexpr std::pair<std::string_view, std::string_view> WHAT_COMES_NEXT[]{
    {OlympusStatusModel::PRE_TEMPLE_STAGE, _id("The Small Temple stage will start at:")},
    {OlympusStatusModel::SMALL_TEMPLE_STAGE, _id("The Large Temple stage will start at:")},
    {OlympusStatusModel::LARGE_TEMPLE_STAGE, _id("Until Olympus spawns:")},
    {OlympusStatusModel::OLYMPUS_STAGE, _id("Next Olympus Jump:")},
};

std::string dateOf(int timestamp) {  // written in the device's time zone
    // Date and time are formatted with the same offset, so they describe the same moment even
    // close to midnight.
    const int offset = -DateUtils::getClientGMTOffset(timestamp);
    return DateUtils::getLocalizedDate(timestamp, offset) + " " +
           DateUtils::getLocalizedTime(DateUtils::createDateFromTimestamp(timestamp), offset, false);
}

}  // namespace

void BaseOlympusTabMediator::onRegister() {
    _status->get_readSuccessSignal().add(this, [this] { setData(); });
    _temples->get_updateSignal().add(this, [this] { setData(); });
    _heartbeat->beatPerSecond->add(this, &BaseOlympusTabMediator::showTimeLeft);
    // Fills the head at once, as the signals above report only later changes. setData is virtual,
    // so an override in a derived tab runs here and on both signals.
    setData();
}

void BaseOlympusTabMediator::setData() {
    // A stage without a page blanks headline and description and hides the box. On a known page an
    // empty text is replaced by the winner's text.
    const auto page = std::ranges::find(_pages, _status->stage, &OlympusStagePage::stage);
    const bool isKnown = page != _pages.end();
    commonView().setHeadline(isKnown && !page->headline.empty() ? _gettext(page->headline) : "");
    commonView().setTopDescription(!isKnown             ? ""
                                   : page->text.empty() ? getWinnerText()
                                                        : _gettext(page->text, _status->olympusHoldDays));
    showBox(isKnown ? page->box : OlympusStagePage::NO_BOX);
}

void BaseOlympusTabMediator::showBox(OlympusStagePage::Box box) {
    using enum OlympusStagePage::Box;
    const bool isDated = _status->getNextTurn() > 0;
    // A countdown needs a date. Without one the large temple stage shows captures instead, and
    // other stages hide the box.
    if (box == COUNTDOWN && !isDated)
        box = _status->stage == OlympusStatusModel::LARGE_TEMPLE_STAGE ? CAPTURES : NO_BOX;
    _box = box;
    commonView().showDaysLeftBox(box != NO_BOX);
    const auto next =
        std::ranges::find(WHAT_COMES_NEXT, _status->stage, &std::pair<std::string_view, std::string_view>::first);
    if (box == NO_BOX || next == std::end(WHAT_COMES_NEXT)) return;
    DaysLeftBox& view = commonView().get_daysLeftBox();
    view.setStartDateDescription(_gettext(next->second));
    view.setStartDateText(isDated ? dateOf(_status->getNextTurn()) : "");
    showTimeLeft();
}

// Shows the time left. A box of captures shows the number of captured temples instead, except on the last day.
void BaseOlympusTabMediator::showTimeLeft() {
    if (_box == OlympusStagePage::NO_BOX) return;
    DaysLeftBox& view = commonView().get_daysLeftBox();
    const int end = _status->getNextTurn(), now = _heartbeat->get_currentServertimeInSec();
    const int left = std::max(0, difference(end, now));
    // With 90000 seconds left the captures are shown, with 80000 the time; exactly 86400 still
    // counts as captures. An end of 0 or less means that no date is set. It has to be caught here,
    // because left is then 0 and would look like the last day.
    if (_box == OlympusStagePage::CAPTURES && (end <= 0 || left >= SECONDS_IN_DAY)) {
        const int captured = _temples->getAmountOfConqueredTemples(TempleVO::LARGE);
        const int all = int(_temples->getTemplesOfSize(TempleVO::LARGE).size());
        view.setDaysLeft(_gettext("%1s/%2s Large Temples captured", captured, all));
        return view.setProgress(captured, all);
    }
    view.setDaysLeft(DateUtils::getRemainingDays(left));
    // Progress counts from the start of the game world, not of the stage: with a start at 1000, an
    // end at 5000 and now at 2000 it is 1000 of 4000.
    view.setProgress(now - _gameWorld->gameStartTimestamp, end - _gameWorld->gameStartTimestamp);
}

std::string BaseOlympusTabMediator::getWinnerText() const {
    return _gettext(
               "After great battles between all Greeks only one alliance was able to prove their ultimate worthiness, "
               "they can now walk freely in Olympus and feast among the gods.") +
           "\n\n" + _gettext("Congratulations %1s!", _status->winningAllianceName);
}

}  // namespace korvadia
