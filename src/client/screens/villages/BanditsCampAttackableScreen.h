#pragma once

#include "screens/villages/BanditsCampScreen.h"

namespace korvadia {

class KorvaButtonWithDisabledStateTouchHandler;
class TravelTimeUI;

// The camp's defenders. Each has a button that tells which units fight it best.
class BanditsCampUnitList : public UnitList {
public:
    using UnitList::UnitList;

    Signal<const std::string&> counterInfoSignal;  // with the unit's id

private:
    Ref<Control> imageOf(const Ref<AUnitVo>& unit) override;
};

// Sends units of the active town to attack the bandits' camp, if both are on the same island.
class BanditsCampAttackableScreen : public BaseBanditsCampScreen {
public:
    static constexpr std::string_view SCREEN_ID = "BanditsCamp_attackable";
    static constexpr EventId<> ATTACK_BUTTON_TRIGGERED{"ATTACK_BUTTON_TRIGGERED"};  // bubbles
    using Units = std::vector<Ref<AUnitVo>>;

    BanditsCampAttackableScreen();

    void set_attackSpotData(const AttackSpotData& camp);
    void set_unitRuntimes(UnitCounts secondsByUnit);
    const Units& get_attackUnits() const { return _attackUnits; }
    // the units' `count` is what the player has chosen, as far as the units are still there
    void set_attackUnits(Units units);
    void enableAttack() { setAttackEnabled(true); }
    void disableAttack() { setAttackEnabled(false); }

    Signal<const std::string&> showCounterInfoSignal;

protected:
    void initialize() override;

private:
    void setAttackEnabled(bool isEnabled);
    void onSelectionUpdated();
    void onUnitItemsUpdated();

    Units _attackUnits;
    UnitCounts _unitRuntimes;
    BanditsCampUnitList* _defenders;
    UnitList* _ownUnits;
    TravelTimeUI* _travelTime;
    PowerInfoDisplay* _reward;
    KorvaButtonWithDisabledStateTouchHandler* _attack;
    CampHint* _hint;
};

}  // namespace korvadia
