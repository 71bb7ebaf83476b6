#pragma once

#include "widgets/trade/CapacityBox.h"

namespace korvadia {

// Shows how much of a town's trade capacity is free, and how much of that the chosen trade would take.
class CapacityDisplay : public CapacityBox {
public:
    CapacityDisplay() : CapacityBox(_gettext("Free trade capacity")) {}

    void setCapacities(int available, int maximum);
    void set_secondFillValue(double amount) { change(_amount, amount); }

protected:
    void draw() override;

private:
    int _available = 0, _maximum = 0;
    double _amount = 0;
};

}  // namespace korvadia
