#include "messages/LogoutSignals.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitLogin(Visits& visits) {
    const auto logOut = [](PracticeGame& game) { game.get<WorldLogoutSignal>().dispatch(); };
    visits.push_back({.name = "LoginScreen", .go = logOut, .back = "enter"});
    visits.push_back({.name = "LoadingScreen", .back = "logout\n wait 1\n enter"});
}

}  // namespace korvadia
