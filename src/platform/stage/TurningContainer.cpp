#include "stage/TurningContainer.h"

#include <cmath>
#include <numbers>

#include "stage/Painter.h"

namespace korvadia {

void TurningContainer::set_rotationY(double radians) {
    const double angle = std::remainder(radians, 2 * std::numbers::pi);
    if (angle == _rotationY) return;
    _rotationY = angle;
    changed();
}

bool TurningContainer::showsBack() const { return std::cos(_rotationY) < 0; }

void TurningContainer::draw(Painter& painter) {
    const double squeeze = std::cos(_rotationY), pivot = get_pivotX();
    painter.set_matrix(painter.matrix() * Matrix{squeeze, 0, 0, 1, pivot * (1 - squeeze), 0});
    Container::draw(painter);
}

}  // namespace korvadia
