/*
 * A rectangle in floats, compared exactly, without any tolerance.
 */
#pragma once

namespace korvadia {

struct Rectangle {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    bool operator==(const Rectangle&) const = default;
};

}  // namespace korvadia
