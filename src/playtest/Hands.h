#pragma once

#include <string>
#include <vector>

#include "core/Rect.h"

namespace korvadia {

class PracticeGame;

// The player's hands: touches, keys and the window. Points are on the stage.
class Hands {
public:
    explicit Hands(PracticeGame& game) : _game(game) {}

    void touch(const std::vector<Point>& fingers, double seconds);
    void drag(Point from, Point to, bool throws = false);
    void dragAlong(const std::vector<Point>& way, bool throws);  // each step takes a 50th of a second
    void pinch(Point centre, double factor);
    void wheel(Point at, double notches);

    void type(const std::string& text);
    void paste(const std::string& text);
    void key(std::string name);  // "tab", "shift+tab", "control+a"

    void resize(Point size);  // resizes the window
    void setActive(bool isActive);

private:
    int pointer() const;  // the id of the mouse or of a single finger
    void move(int finger, int phase, Point at);
    void passMoment();

    PracticeGame& _game;
};

}  // namespace korvadia
