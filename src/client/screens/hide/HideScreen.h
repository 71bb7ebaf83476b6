#pragma once

#include "widgets/buildings/BuildingScreen.h"

namespace korvadia {

class BaseList;
class NumberField;
class ProgressBarWithText;
class Slider;
struct EspionageVO;

// Hides silver, and lists what the spies have seen. Its events bubble.
class HideScreen : public BuildingScreen {
public:
    static constexpr EventId<int> CONFIRM_BUTTON_TRIGGERED{"CONFIRM_BUTTON_TRIGGERED"};
    static constexpr EventId<> CANCEL_BUTTON_TRIGGERED{"CANCEL_BUTTON_TRIGGERED"};
    static constexpr EventId<Ref<EspionageVO>> ESPIONAGE_BUTTON_TRIGGERED{"ESPIONAGE_BUTTON_TRIGGERED"};

    HideScreen();

    void set_currentHideLevel(int level);
    void clear();  // as before the first data

private:
    void addAmount();
    void addAnswers();
    void refreshData() override;
    int amount() const;
    void showAmount();
    void onTyped();

    Button *_least, *_most, *_confirm;
    NumberField* _input;
    Slider* _slider;
    ProgressBarWithText* _stored;
    BaseList* _reports;
    Label* _noReports;
    bool _isTyping = false;
};

}  // namespace korvadia
