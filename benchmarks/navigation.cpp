// The cost of the HUD: changing the town among few and among many towns, and the seconds in which nothing happens.

#include <iostream>

#include "Report.h"
#include "models/map/MapSignals.h"
#include "models/town/TownModel.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"

using namespace korvadia;

namespace {

// The warehouses are full and the towns have no god, so that no number changes. The first two towns are at both ends of
// the selector, so that the map moves equally far in every world.
PracticeGameSettings worldWith(int towns) {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = R"({"towns": [)";
    for (int town = 0; town < towns; ++town)
        settings.world += std::string(town ? "," : "") + R"({"name": ")" +
                          (town == 1 ? "Zakynthos" : "Town " + std::to_string(town)) +
                          R"(", "resources": {"wood": 99999, "stone": 99999, "iron": 99999}})";
    settings.world += "]}";
    return settings;
}

struct Played {
    explicit Played(int towns) : game(worldWith(towns)) { Script(game, std::cerr).runAll("enter\n wait 5\n rest"); }

    // The client's own part, until a frame shows the other town. The server answers between two runs.
    double changeOfTown() {
        const auto& towns = game.get<TownModel>().get_sortedTownList();
        double best = 1e9;
        for (int run = 0; run < 40; ++run) {
            const auto town = run % 2 ? towns.front() : towns.back();
            game.inTurn([&] {
                best = std::min(best, bench::fastest(1, [&] {
                                    game.get<ChangeActiveTownSignal>().dispatch(town);
                                    game.get_stage().step(0);
                                }));
            });
            game.pass(0.1);
        }
        return best;
    }

    // The map shows the open sea, as the active town sparkles.
    int framesIn(double seconds) {
        Coordinates sea = game.get<TownModel>().get_activeTown()->coords;
        sea.y -= 2000;
        game.inTurn([&] { game.get<MoveMapToCenterSignal>().dispatch(sea); });
        game.pass(10);
        const int before = game.get_stage().get_drawnFrames();
        game.pass(seconds);
        return game.get_stage().get_drawnFrames() - before;
    }

    PracticeGame game;
};

}  // namespace

int main() {
    const double few = Played(2).changeOfTown();
    const double many = Played(200).changeOfTown();
    const int frames = Played(2).framesIn(10);

    bench::Report report("Navigation and HUD");
    report.beside("a change of town among 200; among 2", many, "ms", few, 1.5);
    report.atMost("frames in ten quiet seconds", frames, "", 0);
    return report.status();
}
