/*
 * Combines a date line and a progress bar in a column on a background. The description and the
 * date arrive through separate setters in either order, and each rewrites the whole line from the
 * two stored strings.
 */
#include "widgets/endgames/DaysLeftBox.h"

#include "foundation/texts/StringHelper.h"
#include "foundation/texts/StringUtils.h"
#include "ui/WidgetTools.h"
#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

DaysLeftBox::DaysLeftBox(const std::string& background, const std::string& barStyle)
    : LayoutGroup(column({.gap = scaled(10), .padding = {scaled(16), scaled(24)}, .across = Align::stretch})),
      _date(add<Label>("", Label::MULTILINE_CENTERED_STYLE)),
      _bar(add<ProgressBarWithText>(false, barStyle)) {
    set_background(ground(background));
}

void DaysLeftBox::setStartDateDescription(std::string text) {
    _description = std::move(text);
    showDate();
}

void DaysLeftBox::setStartDateText(std::string text) {
    _dateText = StringUtils::unbroken(text);
    showDate();
}

void DaysLeftBox::showDate() {
    // "Starts on" and "5 May" become a bold "Starts on", a space and a plain "5 May"; without a
    // description there is no leading space.
    _date->set_markup(_description.empty() ? Markup(_dateText)
                                           : StringHelper::toBold(_description) + " " + Markup(_dateText));
    // One of the two texts is enough to show the line.
    setShown(*_date, !_description.empty() || !_dateText.empty());
}

void DaysLeftBox::setDaysLeft(std::string text) { _bar->set_text(std::move(text)); }

void DaysLeftBox::setProgress(double progress, double maximum) {
    // The maximum goes first, so that the new value does not meet the previous one.
    _bar->set_maximum(maximum);
    _bar->set_value(progress);
}

}  // namespace korvadia
