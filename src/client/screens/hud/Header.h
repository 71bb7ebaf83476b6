#pragma once

#include "widgets/header/BaseHeader.h"

namespace korvadia {

class God;
class GodHeaderButton;
class HeroHeaderButton;
class RankHeaderButton;

// The top of town and map: the strip, and below it hero or rank, the town selector and the god.
class Header : public BaseHeader {
public:
    // All bubble.
    static constexpr EventId<> HERO_BUTTON_TRIGGERED{"headerHeroButtonTriggered"};
    static constexpr EventId<> RANK_BUTTON_TRIGGERED{"headerRankButtonTriggered"};
    static constexpr EventId<> GOD_BUTTON_TRIGGERED{"headerGodButtonTriggered"};

    Header();

    void set_isHeroesFeatureActivated(bool hasHeroes);  // else the rank is shown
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
