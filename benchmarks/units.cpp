// The cost of opening barracks, academy and agora, compared with drawing them again; and their frames at rest.

#include <iostream>

#include "Painted.h"
#include "Report.h"
#include "messages/ViewStates.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "stage/Stage.h"

using namespace korvadia;

namespace {

// The lambdas capture nothing, so they convert to plain function pointers. The texts are English,
// which is why main() sets the language.
const struct Building {
    std::string name;
    void (*enter)(NavigationSignal&);
    const char* text;  // a text that appears with the server's answer
} BUILDINGS[] = {{"barracks", [](NavigationSignal& go) { go.to(ViewStates::BUILDING_BARRACKS); }, "Swordsman"},
                 {"academy", [](NavigationSignal& go) { go.to(ViewStates::BUILDING_ACADEMY); }, "Researched"},
                 {"agora", [](NavigationSignal& go) { go.to(ViewStates::AGORA_TAB_SCREEN); }, "City festival"}};

}  // namespace

int main() {
    bench::Report report("Units, academy, agora");
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = "grown";
    settings.language = "en";
    PracticeGame game{settings};
    Script script{game, std::cerr};
    script.runAll("enter\n open TownOverview");
    for (const Building& building : BUILDINGS) {
        // Times keep the least of the five runs, to leave out disturbances; the frames at rest
        // keep the greatest, so that one restless run is enough to show.
        double opening = 1e9, redraw = 1e9, frames = 0;
        for (int run = 0; run < 5; ++run) {
            // One turn asks for the screen and a second one steps the stage. The painting is
            // measured separately and added below.
            const double entering = bench::processorMs([&] {
                game.inTurn([&] { building.enter(game.get<NavigationSignal>()); });
                game.inTurn([&] { game.get_stage().step(1); });
            });
            opening = std::min(opening, entering + bench::paintedMs(game, 1, [] {}));
            // Without the server's answer the screen is only half filled, and its time must not
            // count.
            if (!script.isShown(building.text)) throw std::runtime_error("The " + building.name + " was not finished");
            // Paints the same screen again with nothing done before it, as the yardstick for the
            // opening.
            redraw = std::min(redraw, bench::paintedMs(game, 1, [] {}));
            script.runAll("rest\n wait 2");
            const int before = game.get_stage().get_drawnFrames();
            game.pass(10);
            // Dividing by 10.0 keeps fractions: 7 frames in ten seconds are 0.7 a second, not 0.
            frames = std::max(frames, (game.get_stage().get_drawnFrames() - before) / 10.0);
            // Leaves the screen, so that the next run opens it anew.
            script.runAll("back\n rest");
        }
        report.beside((building.name + ", opening; a redraw").c_str(), opening, "ms", redraw, 4);
        report.atMost((building.name + ", frames a second").c_str(), frames, "", 1);
    }
    return report.status();
}
