/*
 * Points and rectangles in doubles, with the arithmetic for placing them. The edges are derived
 * from position and size, and united() and intersected() compute with edges, then turn them back
 * into a size.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>

namespace korvadia {

// Any kind of number.
template <class T>
concept Pixels = std::convertible_to<T, double>;

struct Point {
    constexpr Point() = default;
    constexpr Point(Pixels auto x, Pixels auto y) : x(x), y(y) {}

    double x = 0, y = 0;
    Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    Point operator*(double factor) const { return {x * factor, y * factor}; }
    double length() const { return std::hypot(x, y); }
    bool operator==(const Point&) const = default;
};

struct Rect {
    constexpr Rect() = default;
    constexpr Rect(Pixels auto x, Pixels auto y, Pixels auto width, Pixels auto height)
        : x(x), y(y), width(width), height(height) {}

    double x = 0, y = 0, width = 0, height = 0;
    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point center() const { return {x + width / 2, y + height / 2}; }
    bool isEmpty() const { return width <= 0 || height <= 0; }
    // The right and bottom edges are outside, so of two rectangles that touch at x = 10 just the
    // right one contains that x.
    bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
    // Empty rectangles count, too: a default one united with {10, 10, 5, 5} gives {0, 0, 15, 15}.
    Rect united(const Rect& other) const {
        const double left = std::min(x, other.x), top = std::min(y, other.y);
        return {left, top, std::max(right(), other.right()) - left, std::max(bottom(), other.bottom()) - top};
    }
    // Without overlap the size is 0, not negative: 0 to 10 and 20 to 30 give x = 20, width 0.
    Rect intersected(const Rect& other) const {
        const double left = std::max(x, other.x), top = std::max(y, other.y);
        return {left, top, std::max(0.0, std::min(right(), other.right()) - left),
                std::max(0.0, std::min(bottom(), other.bottom()) - top)};
    }
    // A negative `by` shrinks. Width 4 grown by -3 becomes -2, which isEmpty() counts as empty.
    Rect grownBy(double by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    bool operator==(const Rect&) const = default;
};

}  // namespace korvadia
