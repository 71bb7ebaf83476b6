/*
 * Queues visits to the login and loading screens. The looks at the login log out of a world first,
 * then walk through the forms by written steps, and end with steps that enter a world again.
 * Longer ways are joined from shorter ones, so each part that can be followed by another ends with
 * a line break.
 */
#include "messages/LogoutSignals.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitLogin(Visits& visits) {
    const auto logOut = [](PracticeGame& game) { game.get<WorldLogoutSignal>().dispatch(); };
    visits.push_back({.name = "LoginScreen", .go = logOut, .back = "enter"});
    visits.push_back({.name = "LoadingScreen", .back = "logout\n wait 1\n enter"});

    // A player with an account who leaves a world comes to the list of worlds.
    const auto look = [&](const std::string& name, const std::string& steps, const std::string& back = "back\n enter") {
        visits.push_back(
            {.name = "LoginScreen." + name, .world = "accounts", .go = logOut, .then = steps, .back = back});
    };
    const std::string form = "tap #close\n", start = form + "back\n";
    // Selects the whole field before typing, so the text replaces what was there. For "email" and
    // "sparta" the steps are tap #email, key control+a, type "sparta".
    const auto fill = [](const std::string& field, const std::string& text) {
        return "tap #" + field + "\n key control+a\n type \"" + text + "\"\n";
    };
    const std::string deleted =
        form + fill("playerName", "<b>Ephialtes") + fill("password", "goat path") + "tap #submit\n";
    look("worlds", "", "enter");
    look("settings", "tap #info-Sparta");
    look("form", form);
    look("start", start, "enter");
    look("quit", start + "back");
    look("markets", start + "tap #markets");
    look("register", start + "tap #register");
    look("errors", start + "tap #register\n" + fill("playerName", "Leonidas") + fill("email", "sparta") +
                       fill("password", "300") + "tap #submit");
    look("forgot", form + "tap #forgotPassword");
    look("deleted", deleted);
    // The delay keeps the world from opening at once, so the loader stays in view. The way back
    // waits for the entry to finish instead of going back and entering again.
    look("loader", "fault delay 20000\n tap \"Sparta\"", "wait 20\n rest");
}

}  // namespace korvadia
