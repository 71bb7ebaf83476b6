#pragma once

#include <functional>
#include <optional>
#include <string>

#include "playtest/Hands.h"
#include "playtest/Sight.h"

namespace korvadia {

class PracticeGame;
struct Place;

// A player who looks at the game, waits for it and finds the way in it. If a step can't be done, it throws and says
// why.
class Player : public Hands {
public:
    explicit Player(PracticeGame& game) : Hands(game), _game(game) {}

    void catchUp() const;  // lets the layout place everything that has just arrived
    Sight look() const;
    // Lets time pass until `isSo` is true. False: it wasn't within that many seconds.
    bool await(const std::function<bool()>& isSo, double seconds = 30);
    void until(const std::string& text);
    void untilGone(const std::string& text);
    // Waits until nothing moves, and the loading indicator is only up for a reason. False: the frame rate stays high.
    bool rest();
    bool isKeptWaiting() const;  // whether a loading indicator is up

    // Taps with one finger or several. First waits until something there takes touches, as a new page doesn't at once.
    void tap(const std::vector<Point>& fingers, double seconds = 0.05);
    void tapTwice(Point at);  // without waiting before the second tap

    // These functions tell where to tap something, as soon as it stands still.
    Point placeOfText(const std::string& text);
    Point placeOfName(const std::string& name);
    Point placeOfLink(const std::string& word);  // for a link within a text

    // Where a newcomer would tap: on the only button of an open pop-up, or else where the guide points.
    std::optional<Point> placeOfGuide() const;
    void follow(double seconds = 60);  // taps there as soon as there is something to tap

    void enter();  // enters the world as its player, or as a guest
    bool isInWorld() const;
    void open(const Place& place);
    void checkPicture();  // waits until the picture is at rest

private:
    static constexpr double PATIENCE = 2;

    Point whenStill(const std::function<std::optional<Point>()>& find, const std::function<std::string()>& why,
                    double seconds = PATIENCE);
    void logIn();
    void outwaitIndicator();

    PracticeGame& _game;
};

}  // namespace korvadia
