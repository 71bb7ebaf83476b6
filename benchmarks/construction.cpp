// The cost of opening the screens of construction, compared with their pictures alone and with drawing them again; and
// their frames at rest.

#include <iostream>

#include "Bare.h"
#include "Machine.h"
#include "Report.h"
#include "assets/AssetManager.h"
#include "messages/ViewStates.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "stage/Stage.h"

using namespace korvadia;
using bench::processorMs;

namespace {

struct Opening {
    std::string name;
    NavigationPath path;
    int town;
    const char* lastText;  // the text that appears last
    bool hasCountdown;
};

const Opening OPENINGS[] = {{"tech tree", ViewStates::SENATE_TECH_TREE_SCREEN, 0, "Warehouse", true},
                            {"construction screen", ViewStates::BUILDING_CONSTRUCTION, 0, "Demolish", false},
                            {"queue of seven", ViewStates::BUILDING_QUEUE_SCREEN, 1, "Quarry", true},
                            {"timber camp's table", ViewStates::BUILDING_INFO, 0, "598", false}};

PracticeGameSettings grownWorld() {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = "grown";
    settings.language = "en";
    return settings;
}

// Frames are only painted when a pixel is read, so the transition takes a single step.
struct Played {
    // Paints the town before anything is measured, so that its own first frame is not charged to
    // the opening.
    explicit Played(const Opening& opening) : opening(opening) {
        script.runAll("enter\n town " + std::to_string(opening.town) + "\n wait 5\n rest");
        paint();
    }

    // Returns the processor time from the navigation to the painted screen. The navigation and the
    // step of the stage go into separate turns of the game, and the final paint brings the drawing
    // into the measured time.
    double open() {
        const double ms = processorMs([&] {
            game.inTurn([&] {
                game.get<NavigationSignal>().dispatch(SelectedBuildingNavigationTarget::chain(opening.path, "lumber"));
            });
            game.inTurn([&] { game.get_stage().step(1); });
            paint();
        });
        // Checked after the time is taken, so that it costs nothing. An opening that still loads
        // or lacks its last text would appear too fast.
        if (game.get<AssetManager>().get_isLoading() || !script.isShown(opening.lastText))
            throw std::runtime_error("The " + opening.name + " was not finished");
        return ms;
    }

    // Going back is not measured. The pictures have been loaded by an earlier opening, so this
    // shows the cost of the screen itself.
    double openAgain() {
        script.runAll("back\n rest\n wait 1");
        return open();
    }

    double redraw() {
        return processorMs([&] { paint(); });
    }

    // Requests a frame even if nothing has changed. The step takes no time, so animations and
    // countdowns stay where they are.
    void paint() {
        game.get_stage().requestFrame();
        game.inTurn([&] { game.get_stage().step(0); });
        game.get_stage().pixelAt(0, 0);
    }

    // Counts what the game draws by itself while 20 seconds pass. Twenty frames give 1, the limit
    // for a screen whose countdown changes once a second; 5 frames give 0.25.
    double framesASecond() {
        script.runAll("rest\n wait 2");
        const int before = game.get_stage().get_drawnFrames();
        game.pass(20);
        return (game.get_stage().get_drawnFrames() - before) / 20.0;
    }

    const Opening& opening;
    // Made before the script, which refers to it, and destroyed after it.
    PracticeGame game{grownWorld()};
    Script script{game, std::cerr};
};

}  // namespace

int main() {
    bench::Report report("Construction");
    for (const Opening& opening : OPENINGS) {
        // A new game for each screen, as only then is its first opening truly the first.
        Played played(opening);
        // The opening must come first: the pictures are gathered from what is in sight, so the
        // screen has to be open by then.
        const double first = played.open(), pictures = bench::BarePictures(played.game).ms();
        double again = 1e9, redraw = 1e9;
        for (int run = 0; run < 10; ++run) {
            again = std::min(again, played.openAgain());
            redraw = std::min(redraw, played.redraw());
        }
        report.beside((opening.name + ", first opening; its pictures alone").c_str(), first, "ms", pictures, 6.5);
        report.beside((opening.name + ", again; a redraw").c_str(), again, "ms", redraw, 4);
        if (opening.hasCountdown)
            report.atMost((opening.name + ", frames a second").c_str(), played.framesASecond(), "", 1);
    }
    return report.status();
}
