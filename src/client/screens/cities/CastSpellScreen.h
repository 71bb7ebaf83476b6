#pragma once

#include "widgets/holder/ActionScreen.h"

namespace korvadia {

class SnapShelf;
class SpellInfo;
class TitleWithLine;
struct AvailablePowerData;
struct CastPowerDataVo;
struct Power;

// The spells that can be cast on a town, on a shelf, and below it what the selected one does and costs. Its data are
// `AvailablePowerData`; the shelf keeps the spells of the first that have any.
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

// The same without tabs above it.
class CastSpellSingleScreen : public CastSpellScreen {
    void setPaddings() override;
    void initializeComponents() override { onChangeHeaderTitleSignal.dispatch(_gettext("Cast spells")); }
};

}  // namespace korvadia
