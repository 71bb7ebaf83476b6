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

    // Leads back by the back key, and throws if that doesn't work. The HUD must then show all that it showed the first
    // time.
    void goThere();

private:
    std::string whatIsInTheWay() const;  // empty: nothing is in the way
    void stepBack();
    void checkHud();

    PracticeGame& _game;
    Player& _player;
    std::set<std::string> _hud;
};

}  // namespace korvadia
