#pragma once

#include <optional>

#include "models/cities/MovementModels.h"
#include "widgets/holder/ActionScreen.h"

namespace korvadia {

class DurationLabel;
class TransportLoad;
class TravelTimes;
class UnitSelectionContainer;

// The units of the active town to choose from, with the room that they need on ships and their travel time. The
// screen's data are an `AttackData`; new data keep the choice as far as those units are still there. The screen
// enforces no rules: the server judges.
class UnitSelectionScreen : public ActionScreen {
public:
    void set_gameWorldSpeed(double speed) { _gameWorldSpeed = speed; }
    void set_olympusPortalTravelTime(int seconds) { _olympusPortalTravelTime = seconds; }
    virtual void set_currentServerTimeInMs(double) {}
    void dropData();  // the units stay visible until new data come, but can't be sent
    AttackVo get_choice() const { return _data.isNone() && _nextChoice ? *_nextChoice : readChoice(); }
    void set_choice(AttackVo choice) { _nextChoice = std::move(choice); }  // takes effect with the next data

    bool isPortalAttack() const { return isTab("portal_attack_olympus"); }
    bool isPortalSupport() const { return isTab("portal_support_olympus"); }
    int get_longestDuration() const { return _longestDuration; }

protected:
    UnitSelectionScreen();

    void refreshData() override;
    void onUnitDetailsChanged();
    virtual void calculateLongestUnitDuration(bool isAttackWithAtalanta = false);
    virtual void doAdditionalCalculations() {}
    virtual AttackVo readChoice() const;
    virtual void choose(const AttackVo& choice);
    virtual std::string obstacle() const { return _selectedUnits.empty() ? _gettext("Select units") : ""; }
    virtual std::string warning() const { return {}; }
    void enableOrDisableBottomButton();

    DurationLabel* addLabel(Ref<DurationLabel> label);  // the label is shown while units are chosen

    Ref<AttackData> _attackData = make<AttackData>();
    std::vector<Ref<AUnitVo>> _selectedUnits;
    bool _isNaval = false;
    int _longestDuration = 0;

private:
    bool isTab(std::string_view id) const { return _navVO && _navVO->get_topmostViewstackItem() == id; }
    void onTileTriggered(Ref<Counted>, Event& event);
    void closeFooter();
    void updateLabels();

    std::optional<AttackVo> _nextChoice = AttackVo();  // empty: the present choice stays
    double _gameWorldSpeed = 1;
    int _olympusPortalTravelTime = 0;

    UnitSelectionContainer* _grid;
    TransportLoad* _load;
    LayoutGroup* _labels;
    TravelTimes* _times;
};

}  // namespace korvadia
