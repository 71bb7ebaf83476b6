#pragma once

#include <string>

namespace korvadia {

class DisplayObject;

// How far a screen was scrolled that gave way to another. One of the same id that is made on the way back goes there as
// soon as it has as much to show, unless the player is faster.
class ScrollPlace {
public:
    ScrollPlace() = default;
    ScrollPlace(std::string screenId, DisplayObject& screen);

    void restore(const std::string& screenId, DisplayObject& screen) const;

private:
    std::string _screenId;
    int _scroller = 0;  // its number among those of the screen
    double _position = 0;
};

}  // namespace korvadia
