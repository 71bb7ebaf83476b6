#include "playtest/Visit.h"

namespace korvadia {

// Each town of the world "grown", with the menu of a building open.
void visitTown(Visits& visits) {
    constexpr std::pair<const char*, const char*> TOWNS[] = {
        {"olympia", "barracks"}, {"tegea", "main"}, {"delphi", "storage"}, {"samos", "docks"}, {"zakynthos", "hide"}};
    int place = 0;
    for (const auto& [name, building] : TOWNS)
        visits.push_back({.name = std::string("TownOverview.") + name,
                          .world = "grown",
                          .then = "town " + std::to_string(place++) + "\n rest\n tap #" + building + "\n wait 1",
                          .back = "back\n rest"});  // closes the menu, which covers the harbor in a wide window
}

}  // namespace korvadia
