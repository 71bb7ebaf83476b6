#pragma once

#include "models/gifts/Gift.h"
#include "ui/frames/RevolvableCard.h"

namespace korvadia {

// A day of the ladder: in front its gifts, today as buttons, and behind what they are and where they go.
class GiftCard : public RevolvableCard {
public:
    enum class Day { over, today, coming };
    // Bubbles, with the place of the option's icon on the stage.
    static constexpr EventId<Ref<GiftOption>, Point> OPTION_SELECTED{"OPTION_SELECTED"};

    GiftCard();

    void show(const Gift& gift, Day day, bool isBoxOpen);  // keeps the side that is turned up

private:
    class Side;
    Side *_frontSide, *_backSide;
};

}  // namespace korvadia
