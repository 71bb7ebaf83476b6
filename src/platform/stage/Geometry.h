#pragma once

#include "core/Rect.h"

namespace korvadia {

// Maps (x, y) to (a·x + c·y + tx, b·x + d·y + ty).
struct Matrix {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    Point operator*(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // The transformation by `inner`, then by this matrix.
    Matrix operator*(const Matrix& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    double determinant() const { return a * d - b * c; }
    Matrix inverted() const;              // of a flat matrix: maps everything to the origin
    Rect bounds(const Rect& rect) const;  // the box round the mapped rectangle
    bool operator==(const Matrix&) const = default;
};

}  // namespace korvadia
