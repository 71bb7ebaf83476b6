#pragma once

#include "widgets/header/BaseHeader.h"

namespace korvadia {

class God;
class GodHeaderButton;
class HeroHeaderButton;
class RankHeaderButton;

// The header of town and map: the resource strip, and below it the hero or the rank, the town selector and the god.
class Header : public BaseHeader {
public:
    // These events bubble.
    static constexpr EventId<> HERO_BUTTON_TRIGGERED{"headerHeroButtonTriggered"};
    static constexpr EventId<> RANK_BUTTON_TRIGGERED{"headerRankButtonTriggered"};
    static constexpr EventId<> GOD_BUTTON_TRIGGERED{"headerGodButtonTriggered"};

    Header();

    void set_isHeroesFeatureActivated(bool hasHeroes);  // false: the rank is shown in place of the hero
    void set_rank(int rank);
    void setGodData(const God* god);

protected:
    void draw() override;

private:
    template <class HeaderButton>
    HeaderButton* addButton(EventId<> trigger);

    HeroHeaderButton* _heroButton;
    RankHeaderButton* _rankButton;
    GodHeaderButton* _godButton;
};

}  // namespace korvadia
