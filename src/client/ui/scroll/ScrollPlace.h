#pragma once

#include <string>

namespace korvadia {

class DisplayObject;

// Remembers how far a screen was scrolled before another replaced it. When a screen of the same id is made on the way
// back, it is scrolled there as soon as it has enough content, unless the player has touched the stage before.
class ScrollPlace {
public:
    ScrollPlace() = default;
    ScrollPlace(std::string screenId, DisplayObject& screen);

    void restore(const std::string& screenId, DisplayObject& screen) const;

private:
    std::string _screenId;
    int _scroller = 0;  // the scroller's index among those of the screen
    double _position = 0;
};

}  // namespace korvadia
