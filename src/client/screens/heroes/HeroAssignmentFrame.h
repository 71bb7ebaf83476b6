#pragma once

#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/StaticHeroData.h"
#include "ui/Kit.h"

namespace korvadia {

class ImageWithText;
class ProgressBarWithHeartbeat;

// A hero's home town and present state, and the button to assign the hero or to cancel that.
class HeroAssignmentFrame : public LayoutGroup {
public:
    // These events bubble. Which one a tap raises is decided by the time of the tap, even if the button still shows an
    // older state.
    static constexpr EventId<Ref<PlayerHeroData>> ASSIGN_HERO{"assignHero"}, UNASSIGN_HERO{"unassignHero"},
        CANCEL_ASSIGNMENT{"cancelAssignment"};

    explicit HeroAssignmentFrame(bool isInRow = false);  // in a row, the frame begins with the hero's name

    void set_playerHeroData(Ref<PlayerHeroData> hero) { change(_hero, std::move(hero)); }
    void set_heroesMetaData(Ref<HeroesMetaModelData> metaData) { change(_metaData, std::move(metaData)); }
    void set_staticHeroData(StaticHeroes heroes) { _staticHeroes = std::move(heroes); }
    void set_currentServerTimeMillis(double now);

protected:
    void draw() override;

private:
    ImageWithText* addPlace(const char* icon);
    KorvaButton* addButton(const std::string& label, const char* style);
    void showHero();
    void onTap();

    const bool _isInRow;
    Ref<PlayerHeroData> _hero;
    Ref<HeroesMetaModelData> _metaData;
    StaticHeroes _staticHeroes;
    double _now = NOT_SET;

    Label* _name;
    ImageWithText *_home, *_target;
    Label* _progressTitle;
    ProgressBarWithHeartbeat* _journey;
    DisplayObject* _ornament;
    KorvaButton *_assign, *_unassign, *_cancel;
};

}  // namespace korvadia
