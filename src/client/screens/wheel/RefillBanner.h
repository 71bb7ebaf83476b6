#pragma once

#include "ui/Kit.h"

namespace korvadia {

// Offers to fill the wheel with new prizes.
class RefillBanner : public LayoutGroup {
public:
    static constexpr EventId<> PRESSED{"WheelHappeningEventMap.OnRefillWheelButtonPressed"};  // bubbles

    RefillBanner();
    void set_refillCosts(int gold);  // 0: free

private:
    KorvaButton *_free, *_paid;
};

}  // namespace korvadia
