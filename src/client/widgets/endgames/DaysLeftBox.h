#pragma once

#include "ui/Kit.h"

namespace korvadia {

class ProgressBarWithText;

// A date, and below it a bar with the time until then.
class DaysLeftBox : public LayoutGroup {
public:
    explicit DaysLeftBox(const std::string& background = "quest_bg_tasks",
                         const std::string& barStyle = "NewUiProgressBarBlue");

    void setStartDateDescription(std::string text);  // stands before the date
    void setStartDateText(std::string text);
    void setDaysLeft(std::string text);
    void setProgress(double progress, double maximum);

private:
    void showDate();

    std::string _description, _dateText;
    Label* _date;
    ProgressBarWithText* _bar;
};

}  // namespace korvadia
