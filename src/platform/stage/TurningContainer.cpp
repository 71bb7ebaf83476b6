/*
 * Passes the cosine of the angle to squeeze(): 1 from the front, 0 edge-on, negative from behind.
 */
#include "stage/TurningContainer.h"

#include <cmath>
#include <numbers>

namespace korvadia {

void TurningContainer::set_rotationY(double radians) {
    // Three quarters of a turn become a quarter backward.
    _rotationY = std::remainder(radians, 2 * std::numbers::pi);
    squeeze(std::cos(_rotationY));
}

bool TurningContainer::showsBack() const { return std::cos(_rotationY) < 0; }

}  // namespace korvadia
