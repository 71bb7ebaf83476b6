/*
 * Stores the free and total capacity and, when the data is invalid, passes them to the bar
 * together with the chosen amount.
 */
#include "widgets/trade/CapacityDisplay.h"

namespace korvadia {

void CapacityDisplay::setCapacities(int available, int maximum) {
    change(_available, available);
    change(_maximum, maximum);
}

void CapacityDisplay::draw() {
    if (isInvalid(DATA)) {
        _bar->set_maximum(_maximum);
        _bar->set_value(_available);
        _bar->set_isSecondFillShowingNegativeProgress(true);
        // The chosen amount is capped at what is free: 700 with 500 available marks 500.
        _bar->set_secondFillValue(std::min<double>(_amount, _available));
        _bar->set_text(std::to_string(_available) + " / " + std::to_string(_maximum));
    }
    LayoutGroup::draw();
}

}  // namespace korvadia
