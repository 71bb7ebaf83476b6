#pragma once

#include "screens/contest/KorvathlonScreen.h"

namespace korvadia {

class ProgressBarWithText;

// Offers to boost the training for a while, and then shows how long that still lasts.
class BoostComponent : public LayoutGroup {
public:
    static constexpr EventId<> BUY_BOOST_REQUESTED{"buyBoostRequested"};  // bubbles

    BoostComponent();

    void showOffer(const KorvathlonModel& contest);
    void showTime(const KorvathlonAthleteModel& athlete, const KorvathlonModel& contest);

private:
    Label *_description, *_caption;
    ProgressBarWithText* _timeLeft;
    GoldButton* _buy;
};

}  // namespace korvadia
