#pragma once

#include <iosfwd>
#include <map>
#include <optional>
#include <random>
#include <set>
#include <sstream>

#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "playtest/monkey/OrderWatch.h"

namespace korvadia {

// Plays at random. It writes down each step as a line of a script before taking it, and the same seed gives the same
// steps.
class Monkey {
public:
    static PracticeGameSettings settingsFor(unsigned seed);  // the seed decides on world, device and language
    Monkey(const PracticeGameSettings& settings, unsigned seed, std::ostream& diary, const std::string& folder);

    std::string play(int steps);  // returns what has gone wrong; empty: nothing
    const std::set<std::string>& get_reached() const { return _reached; }
    std::size_t countOrders() const { return _orders ? _orders->get_calls().size() : 0; }
    static std::set<std::string> allScreens();  // all screens of the running game

private:
    static bool isLineBad(unsigned seed) { return seed % 4 == 3; }
    static bool isAllRepeated(unsigned seed) { return seed % 4 == 1; }
    struct Target {
        Point place;
        std::string name;
        bool isButton;
    };
    struct Mood {
        int weight;
        void (Monkey::*act)();
    };

    void step();
    void pause();
    void repeatAll();
    void makeSureOfAWayOn();
    std::string takeComplaints();
    std::vector<Target> targets();
    std::string nextTarget();

    void tap();
    void tapTwoAtOnce();
    void swipe();
    void zoom();
    void goBack() { run("back"); }
    void write();
    void pressKey();
    void open();
    void enter() { run("try enter"); }
    void logOut() { run("logout"); }
    void resize();
    void lookAway();
    void idle();
    void setOffFault();
    void spoilAnswer();
    void check() { run("check"); }

    void run(const std::string& line);
    int below(std::size_t count) { return static_cast<int>(_random() % count); }
    template <class T>
    T oneOf(std::initializer_list<T> choices) {
        return choices.begin()[below(choices.size())];
    }
    std::string anywhere();

    PracticeGame _game;
    std::ostringstream _unread;
    Script _script;
    Player& _player = _script.player;
    std::ostream& _diary;
    std::mt19937 _random;
    std::map<std::string, int> _tried;  // how often each target and place was tried
    std::set<std::string> _reached;
    int _stepsWithoutButton = 0;
    bool _maySpoil = false, _hasSpoiled = false;
    const bool _isLineBad, _isAllRepeated;
    std::optional<OrderWatch> _orders;  // only on a bad connection
};

}  // namespace korvadia
