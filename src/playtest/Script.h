#pragma once

#include <functional>
#include <iosfwd>
#include <optional>
#include <string>
#include <vector>

#include "stage/Geometry.h"

namespace korvadia {

class DisplayObject;
class PracticeGame;

// Plays the game by commands, as a player would:
//     wait 2.5              lets that many seconds of game time pass
//     until "Log in"        until a visible text contains this, 30 seconds at most
//     tap "Log in"          the topmost touchable thing with this text; also: tap 320,480   tap #name
//     hold 320,480   drag X,Y X,Y   pinch X,Y 0.5
//     type "Leonidas"       into the focused field
//     key back|return|tab
//     shot login.png        saves the frame, below the given folder
//     texts   tree   calls  say what is there, and what was called since the last time
// What can't be done throws, and says why.
class Script {
public:
    Script(PracticeGame& game, std::ostream& out, std::string folder = ".")
        : _game(game), _out(out), _folder(std::move(folder)) {}

    void run(const std::string& line);  // empty ones and those that begin with "#" do nothing

    struct VisibleText {
        std::string text;
        DisplayObject* view;
        Rect place;  // on the stage
    };
    std::vector<VisibleText> visibleTexts() const;  // the lowest first
    bool isShown(const std::string& part) const;
    void saveFrame(const std::string& name);

private:
    struct Words;
    Point find(Words& words) const;
    Point placeOfText(const std::string& text) const;
    std::optional<Point> touchablePlace(const std::string& text) const;
    void until(const std::string& text);
    void move(int finger, int phase, Point at);
    void touch(Point at, double seconds);
    void drag(Point from, Point to);
    void pinch(Point centre, double factor);
    void type(const std::string& text);
    void key(const std::string& name);
    void printTexts() const;
    void printTree(DisplayObject& view, int depth) const;
    void printCalls();

    PracticeGame& _game;
    std::ostream& _out;
    std::string _folder;
};

}  // namespace korvadia
