#pragma once

#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/StaticHeroData.h"
#include "ui/Kit.h"

namespace korvadia {

class ImageWithText;
class ProgressBarWithHeartbeat;

// Where a hero is at home and what he does, and the button to assign him or to call him back.
class HeroAssignmentFrame : public LayoutGroup {
public:
    // All bubble. The time decides what a tap means, whatever the button still says.
    static constexpr EventId<Ref<PlayerHeroData>> ASSIGN_HERO{"assignHero"}, UNASSIGN_HERO{"unassignHero"},
        CANCEL_ASSIGNMENT{"cancelAssignment"};

    explicit HeroAssignmentFrame(bool isInRow = false);  // there it begins with his name

    void set_playerHeroData(Ref<PlayerHeroData> hero) { change(_hero, std::move(hero)); }
    void set_heroesMetaData(Ref<HeroesMetaModelData> metaData) { change(_metaData, std::move(metaData)); }
    void set_staticHeroData(StaticHeroes heroes) { _staticHeroes = std::move(heroes); }
    void set_currentServerTimeMillis(double now) { _now = now; }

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
