#pragma once

#include "models/heroes/PlayerHeroData.h"
#include "models/heroes/StaticHeroData.h"
#include "ui/Kit.h"
#include "widgets/heroes/HeroFrame.h"

namespace korvadia {

// A kind of hero, with the values of a hero who has just been recruited.
class HeroDetailPanel : public LayoutGroup {
public:
    explicit HeroDetailPanel(const StaticHeroData& hero)
        : LayoutGroup(column({.gap = scaled(20), .across = Align::center})) {
        auto recruit = make<PlayerHeroData>();
        recruit->heroType = hero.heroType;
        recruit->level = hero.defaultLevel;
        add<HeroFrame>()->set_playerHeroData(recruit);
        auto* const description =
            add<Label>(hero.getDescriptionForLevel(hero.defaultLevel), "MULTILINE ALIGN_CENTER BEIGE_TEXT");
        description->anchor().percentWidth(100);
    }
};

}  // namespace korvadia
