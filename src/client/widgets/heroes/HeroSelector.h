#pragma once

#include "models/heroes/PlayerHeroData.h"
#include "models/heroes/StaticHeroData.h"
#include "ui/Kit.h"

namespace korvadia {

class HeroFrame;
class SelectAllUnitsCheckbox;

// The hero of a town, and a check box to send him along with an attack; or the reason why he can't go. The owner sets
// the width.
class HeroSelector : public LayoutGroup {
public:
    static constexpr EventId<> SWITCH_TO_HERO_OVERVIEW{"switchToHeroOverviewScreen"};  // bubbles

    HeroSelector();

    void set_playerHero(Ref<PlayerHeroData> hero);  // checks again whether the hero can go; if so, the tick stays
    bool get_isSelected() const;
    void set_isSelected(bool isSelected);
    bool get_isCurrentPlayerHeroAvailableForCombat() const { return reasons().empty(); }

    void set_staticHeroData(StaticHeroes heroes) { _staticHeroes = std::move(heroes); }
    void set_currentServerTimeMillis(double now) { _now = now; }

protected:
    void draw() override;

private:
    void showHero();
    std::string reasons() const;

    Ref<PlayerHeroData> _hero;
    StaticHeroes _staticHeroes;
    double _now = NOT_SET;
    bool _isJudged = false;

    Label* _name;
    HeroFrame* _portrait;
    SelectAllUnitsCheckbox* _check;
    ButtonWithLabelCropper* _assign;
    Label* _reasons;
};

}  // namespace korvadia
