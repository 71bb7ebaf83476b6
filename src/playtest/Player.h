#pragma once

#include <functional>
#include <optional>
#include <string>

#include "playtest/Hands.h"
#include "playtest/Sight.h"

namespace korvadia {

class PracticeGame;
struct Place;

// Somebody who looks at the game, waits for it and finds his way in it. What he can't do throws, and says why.
class Player : public Hands {
public:
    explicit Player(PracticeGame& game) : Hands(game), _game(game) {}

    void catchUp() const;  // what has just come has its place then
    Sight look() const;
    // Lets time pass until it is so. False: not within that many seconds.
    bool await(const std::function<bool()>& isSo, double seconds = 30);
    void until(const std::string& text);
    void untilGone(const std::string& text);
    // Until nothing moves, and no loading indicator is up without a reason. False: the frame rate stays high.
    bool rest();
    bool isKeptWaiting() const;  // by a loading indicator

    // One finger or more. He looks first: what has only just come there takes no tap yet.
    void tap(const std::vector<Point>& fingers, double seconds = 0.05);
    void tapTwice(Point at);  // without another look

    // Where to touch it, once it stands still.
    Point placeOfText(const std::string& text);
    Point placeOfName(const std::string& name);
    Point placeOfLink(const std::string& word);  // within a text

    // What a newcomer taps who knows nothing: the one button of an open pop-up, or else what the guide shows him.
    std::optional<Point> placeOfGuide() const;
    void follow(double seconds = 60);  // taps there, as soon as there is something to tap

    void enter();  // as the world's player, or as a guest
    bool isInWorld() const;
    void open(const Place& place);
    void checkPicture();  // at rest

private:
    static constexpr double PATIENCE = 2;

    Point whenStill(const std::function<std::optional<Point>()>& find, const std::function<std::string()>& why,
                    double seconds = PATIENCE);
    void logIn();
    void outwaitIndicator();

    PracticeGame& _game;
};

}  // namespace korvadia
