#pragma once

#include <string>
#include <vector>

#include "core/Rect.h"

namespace korvadia {

class PracticeGame;

// What a player does to his device. Places are on the stage.
class Hands {
public:
    explicit Hands(PracticeGame& game) : _game(game) {}

    void touch(const std::vector<Point>& fingers, double seconds);
    void drag(Point from, Point to, bool throws = false);
    void dragAlong(const std::vector<Point>& way, bool throws = false);  // a 50th of a second for each step
    void pinch(Point centre, double factor);
    void wheel(Point at, double notches);

    void type(const std::string& text);
    void paste(const std::string& text);
    void key(std::string name);  // "tab", "shift+tab", "control+a"

    void resize(Point size);  // of the window
    void setActive(bool isActive);

private:
    int pointer() const;  // the mouse, or one finger
    void move(int finger, int phase, Point at);
    void passMoment();

    PracticeGame& _game;
};

}  // namespace korvadia
