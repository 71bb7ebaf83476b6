#pragma once

#include "widgets/holder/ActionScreen.h"

namespace korvadia {

class SnapShelf;
class SpellInfo;
class TitleWithLine;
struct AvailablePowerData;
struct CastPowerDataVo;
struct Power;

// A shelf with the spells that can be cast on a town, and below it the effect and price of the selected spell. The
// screen's data are `AvailablePowerData`; the shelf is filled from the first data that have spells, and stays.
class CastSpellScreen : public ActionScreen {
public:
    static constexpr EventId<std::string> TEMPLE_BUTTON_TRIGGERED{
        "com.dravenholt.korvadia.mvcs.view.subscreens.cities.screens.castspellscreen.TEMPLE_BUTTON_TRIGGERED"};
    static constexpr EventId<const CastPowerDataVo&> CAST_SPELL_BUTTON_TRIGGERED{
        "com.dravenholt.korvadia.mvcs.view.subscreens.cities.screens.castspellscreen.CAST_SPELL_BUTTON_TRIGGERED"};

    CastSpellScreen();

    void set_isTempleBuiltInActiveCity(bool isBuilt) { change(_hasTemple, isBuilt); }
    void set_isGodWorshippedInActiveCity(bool isWorshipped) { change(_hasGod, isWorshipped); }

private:
    void addHint();
    void refreshData() override;
    std::string hint() const;
    void fillShelf();
    void showSelectedSpell();
    std::string lackOfFavor(const Power& spell) const;
    void onBottomButtonTriggered() override;
    const AvailablePowerData& offer() const;
    Ref<Power> selectedSpell() const;

    bool _hasTemple = false, _hasGod = false;
    LayoutGroup *_hint, *_spells;
    Label* _hintText;
    Button* _templeButton;
    TitleWithLine* _title;
    SnapShelf* _shelf;
    SpellInfo* _info;
};

// The same screen without tabs above it.
class CastSpellSingleScreen : public CastSpellScreen {
    void setPaddings() override;
    void initializeComponents() override { onChangeHeaderTitleSignal.dispatch(_gettext("Cast spells")); }
};

}  // namespace korvadia
