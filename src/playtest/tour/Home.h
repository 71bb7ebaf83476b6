#pragma once

#include <set>
#include <string>

namespace korvadia {

class PracticeGame;
class Player;

// The town or the map with its HUD, and nothing over them.
class Home {
public:
    Home(PracticeGame& game, Player& player) : _game(game), _player(player) {}

    // By the back key; throws when that does not lead there. The HUD must show all that it did the first time.
    void goThere();

private:
    std::string whatIsInTheWay() const;  // empty: nothing
    void stepBack();
    void checkHud();

    PracticeGame& _game;
    Player& _player;
    std::set<std::string> _hud;
};

}  // namespace korvadia
