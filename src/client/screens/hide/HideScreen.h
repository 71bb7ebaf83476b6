#pragma once

#include <optional>

#include "widgets/buildings/BuildingScreen.h"

namespace korvadia {

class AmountPicker;
class BaseList;
class ProgressBarWithText;
struct EspionageVO;

// The cave: stores silver, and lists the spies' reports. Its events bubble.
class HideScreen : public BuildingScreen {
public:
    static constexpr EventId<int> CONFIRM_BUTTON_TRIGGERED{"CONFIRM_BUTTON_TRIGGERED"};
    static constexpr EventId<> CANCEL_BUTTON_TRIGGERED{"CANCEL_BUTTON_TRIGGERED"};
    static constexpr EventId<Ref<EspionageVO>> ESPIONAGE_BUTTON_TRIGGERED{"ESPIONAGE_BUTTON_TRIGGERED"};

    HideScreen();

    void set_currentHideLevel(int level);
    void clear();  // back to the state before the first data
    std::optional<int> get_choice() const;
    void set_choice(std::optional<int> silver);

private:
    void addAnswers();
    void refreshData() override;

    AmountPicker* _amount;
    Button* _confirm;
    ProgressBarWithText* _stored;
    BaseList* _reports;
    Label* _noReports;
};

}  // namespace korvadia
