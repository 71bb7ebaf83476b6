/*
 * Inverts transformations and finds the upright box round a transformed rectangle.
 */
#include "stage/Geometry.h"

namespace korvadia {

Matrix Matrix::inverted() const {
    const double det = determinant();
    if (det == 0) return {0, 0, 0, 0, 0, 0};
    return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
}

Rect Matrix::bounds(const Rect& rect) const {
    // Starts from one mapped corner; edges that point left or up move the origin. With a = -1 and
    // a width of 10, x = 0 becomes -10, the width stays 10.
    const Point one = *this * Point{rect.x, rect.y};
    const double rightX = a * rect.width, rightY = b * rect.width;
    const double downX = c * rect.height, downY = d * rect.height;
    return {one.x + std::min(0.0, rightX) + std::min(0.0, downX), one.y + std::min(0.0, rightY) + std::min(0.0, downY),
            std::abs(rightX) + std::abs(downX), std::abs(rightY) + std::abs(downY)};
}

}  // namespace korvadia
