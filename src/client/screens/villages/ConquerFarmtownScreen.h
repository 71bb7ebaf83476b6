#pragma once

#include "models/villages/ConquerModel.h"
#include "screens/villages/FarmTownScreen.h"

namespace korvadia {

class ProgressBarWithText;
class UnitSelectionContainer;

// What it takes to get a village: to put down its revolt, or else enough unit strength on its island.
class ConquestSummary : public LayoutGroup {
public:
    ConquestSummary();
    void show(const FarmTownConquerData& village);

private:
    Label* _description;
    LayoutGroup* _strength;
    ProgressBarWithText* _unitStrengthBar;
};

// Sends units of the active town to conquer a village, or to put down its revolt.
class ConquerFarmtownScreen : public FarmTownScreen {
public:
    static constexpr const char* SCREEN_ID = "conquer_attack";

    ConquerFarmtownScreen();
    void clearChoice() override;
    UnitCounts get_choice() const;
    void set_choice(UnitCounts units) { _nextChoice = std::move(units); }  // takes effect with the next data

    // Used by the guide's quest.
    bool get_isAtLeastOneSwordmanSelected() const;
    bool get_isFooterOpenForSwordman() const;
    bool get_isFooterClosed() const;

    Signal<const FarmTownConquerData::Units&> attackSignal;

protected:
    void initialize() override;
    void refreshData() override;
    void onBottomButtonTriggered() override;

private:
    void onAttackUnitSelected(Event& event);

    ConquestSummary* _summary;
    UnitSelectionContainer *_defendingUnits, *_attackingUnits;
    Label* _gameTip;
    UnitCounts _nextChoice;
    bool _isSwordmanFooterSelected = false;
};

}  // namespace korvadia
