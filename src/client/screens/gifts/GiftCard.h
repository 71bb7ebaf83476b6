#pragma once

#include "models/gifts/Gift.h"
#include "ui/frames/RevolvableCard.h"

namespace korvadia {

// One day of the ladder of gifts. The front shows the gifts, which are buttons today; the back explains them.
class GiftCard : public RevolvableCard {
public:
    enum class Day { over, today, coming };
    // Bubbles. The point is the option's icon on the stage.
    static constexpr EventId<Ref<GiftOption>, Point> OPTION_SELECTED{"OPTION_SELECTED"};

    GiftCard();

    void show(const Gift& gift, Day day, bool isBoxOpen);  // the card keeps the side that is turned up

private:
    class Side;
    Side *_frontSide, *_backSide;
};

}  // namespace korvadia
