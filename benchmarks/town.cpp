// The processor time of the town under its HUD, for all threads: in motion, at rest, and until it is visible. The least
// possible is a frame that only fills the window with the ground at the same zoom.

#include <algorithm>
#include <iostream>

#include "Bare.h"
#include "Machine.h"
#include "Report.h"
#include "assets/AssetLoadedImage.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/town/TownModel.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "screens/town/BuildingOverlayMenu.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/scroll/ZoomableScrollContainer.h"

using namespace korvadia;
using bench::median, bench::processorMs;

namespace {

constexpr double FRAME = 1.0 / 60;

// Searches the view and everything below it, and stops at the first picture that is still loading.
// A view without children that is no such picture counts as loaded.
bool isLoading(DisplayObject& view) {
    const auto* const picture = dynamic_cast<IAssetLoadedImage*>(&view);
    return (picture && picture->get_isLoading()) ||
           std::ranges::any_of(childrenOf(view), [](auto* child) { return isLoading(*child); });
}

constexpr const char* MERMAID_AND_GATE = R"({"worlds": {"de1": {"events": {
    "1": {"type": "mermaid", "starts_in": -60, "ends_in": 90000}, "2": {"type": "gate", "starts_in": -60, "ends_in": 90000}}}}})";

PracticeGameSettings grown(int width, int height, const std::string& changes) {
    PracticeGameSettings settings{
        .width = width, .height = height, .world = "grown", .changes = changes, .paintsEveryFrame = true};
    settings.assets = KORVADIA_SOURCE "/build/assets";
    return settings;
}

class Town {
public:
    // Leaves the game on the map and at rest, which is where openFirst() has to start.
    Town(int width, int height, const std::string& changes = {}) : _game(grown(width, height, changes)) {
        play("enter\n open UIMapView\n wait 2\n rest");
    }

    void play(const std::string& lines) { _script.runAll(lines); }

    // Includes reading the pictures, and the server's work on the request.
    double openFirst() {
        // Steps a millisecond at a time until no picture below the container is loading, then
        // draws once more so that the last ones are included. The first step(0) comes before the
        // loop because zoom() needs the town's container to exist.
        const double taken = processorMs([&] {
            _game.inTurn([&] { _game.get<NavigationSignal>().to(ViewStates::CITY); });
            stage().step(0);
            while (isLoading(zoom())) _game.pass(0.001);
            _game.loop.settle();
            stage().step(0);
        });
        play("rest");
        return taken;
    }

    // The way back to the map lies outside the measured part.
    double openAgain() {
        return medianOf([&] {
            play("open UIMapView\n rest");
            return untilNextFrame([&] { _game.get<NavigationSignal>().to(ViewStates::CITY); });
        });
    }

    // Expects the town to be open, with the warehouse in view. The touch begins and ends at one
    // point with no time passed between, so it is a tap and not a drag.
    double openMenu() {
        const Point warehouse = _script.player.placeOfName("storage");
        return medianOf([&] {
            const double taken = processorMs([&] {
                touch(TouchPhase::began, warehouse);
                touch(TouchPhase::ended, warehouse);
                stage().step(0);
            });
            // A tap that missed would give a fine but meaningless time, so it ends the benchmark
            // instead.
            if (!_script.player.look().find<BuildingOverlayMenu>()) throw std::runtime_error("No menu has opened");
            play("wait 1\n tap #storage\n wait 1");
            return taken;
        });
    }

    // Needs at least two towns. Only the way back to town 0 counts; the change to town 1 prepares
    // it. So all runs measure the same town, and town 0 is the active one afterwards.
    double changeTown() {
        const auto change = [&](int place) {
            const auto town = _game.get<TownModel>().get_townList().at(place);
            return untilNextFrame([&] { _game.get<ChangeActiveTownSignal>().dispatch(town); });
        };
        return medianOf([&] {
            change(1);
            return change(0);
        });
    }

    // Changes between zooming to the other limit and a throw, every second.
    std::vector<double> throwAndZoom(std::vector<double>& zooms) {
        auto& container = zoom();
        const Point middle = stage().get_windowArea().center();
        // The factor for one frame, chosen so that 60 of them multiply the zoom by 1.75 / minZoom.
        // With a least zoom of 0.5 that is 3.5 in a second, or about 1.021 a frame.
        const double step = std::pow(1.75 / container.get_minZoom(), FRAME);
        std::vector<double> frames;
        for (int frame = 0; frames.size() < 1200; ++frame) {
            const int second = frame / 60, part = frame % 60, before = stage().get_drawnFrames();
            // Seconds go in fours: zoom in, throw, zoom out, throw back. In second 1, part 5 is at
            // (150, 70) from the middle; in second 3 it is at (-150, -70). The vertical direction
            // turns around after each four seconds, so second 5 gives (150, -70).
            const Point way = Point(30, second % 8 < 4 ? 14 : -14) * (second % 4 == 1 ? part : -part);
            const double taken = processorMs([&] {
                if (second % 2 == 0)
                    container.multiplyZoomFactorAroundPoint(second % 4 == 0 ? step : 1 / step,
                                                            container.toLocal(middle));
                else if (part <= 6)
                    touch(part == 0  ? TouchPhase::began
                          : part < 6 ? TouchPhase::moved
                                     : TouchPhase::ended,
                          middle + way);
                _game.pass(FRAME);
            });
            // A pass that drew nothing is no frame and is left out, so the loop runs until 1200
            // passes have drawn. Where one pass drew several frames, its time is shared among
            // them. Both lists grow together: zooms[i] belongs to frames[i].
            if (stage().get_drawnFrames() == before) continue;
            frames.push_back(taken / (stage().get_drawnFrames() - before));
            zooms.push_back(container.get_currentZoom());
        }
        play("rest");
        return frames;
    }

    // Measures the ground alone at the given zooms and returns the median, as the yardstick for
    // frames of the whole town. The ground is removed again at the end.
    double floorAt(const std::vector<double>& zooms) {
        const bench::Bare bare(stage());
        auto* const ground = stage().add<Container>();
        // Two copies of the picture stand side by side, the second moved right by its own width.
        for (const int column : {0, 1}) {
            auto* const picture = ground->add<AssetLoadedImage>("background_new");
            picture->set_x(column * picture->get_width());
        }
        ground->set_x(stage().get_windowArea().x);
        std::vector<double> frames;
        // Every tenth zoom is enough: 1200 recorded frames give 120 samples, and a list of 200
        // equal zooms gives 20.
        for (std::size_t i = 0; i < zooms.size(); i += 10) {
            ground->set_scale(zooms[i]);
            _game.device.window.exposed.dispatch();  // has the whole window drawn, even if the zoom is the same
            frames.push_back(processorMs([&] { stage().step(0); }));
        }
        ground->removeFromParent(true);
        return median(frames);
    }

    // Zooms first and centres afterwards, since zooming around another point would move the
    // content away from the centre again. A factor of 1 keeps the zoom and only centres.
    void lookAt(Point content, double factor) {
        zoom().multiplyZoomFactorAroundPoint(factor, {});
        zoom().moveTargetPointToPosition(content.x, content.y, ZoomableScrollContainer::POSITION_CENTER, false);
    }

    struct Second {
        double frames, ms;
    };
    // Returns averages for one second: 120 frames drawn in the ten seconds give 12. The rest and
    // the wait come first, so that motion left over from earlier steps is not counted.
    Second atRest() {
        constexpr int SECONDS = 10;
        play("rest\n wait 2");
        const int before = stage().get_drawnFrames();
        const double taken = processorMs([&] { _game.pass(SECONDS); });
        return {double(stage().get_drawnFrames() - before) / SECONDS, taken / SECONDS};
    }

    // Looks the container up anew at each call, so it follows a view that has been built again.
    // Call it only while the town is in view.
    ZoomableScrollContainer& zoom() { return *_script.player.look().find<ZoomableScrollContainer>(); }
    PracticeGame& game() { return _game; }

private:
    Stage& stage() { return _game.get_stage(); }
    void touch(TouchPhase phase, Point at) { stage().touch(1, phase, at, _game.loop.processTime()); }

    // The client's own part, as the server only answers afterwards.
    double untilNextFrame(const std::function<void()>& wish) {
        double taken = 0;
        // The wish and the drawing share one turn, so the measured part ends with the frame. What
        // follows from the wish is worked off by the rest, outside the measurement.
        _game.inTurn([&] {
            taken = processorMs([&] {
                wish();
                stage().step(0);
            });
        });
        play("rest");
        return taken;
    }

    // Five runs, so that the median is the third in order and one or two slow runs do not move it.
    template <class Run>
    static double medianOf(Run&& run) {
        std::vector<double> runs;
        while (runs.size() < 5) runs.push_back(run());
        return median(runs);
    }

    PracticeGame _game;
    // Refers to _game, so it must be declared after it: members are built in this order and
    // destroyed in the reverse one.
    Script _script{_game, std::cerr};
};

int measure(int width, int height) {
    Town town(width, height);
    // The order counts, and declarators run from left to right: openFirst() must meet a town whose
    // pictures have not been shown yet, and openAgain() one that has been open before.
    const double first = town.openFirst(), pictures = bench::BarePictures(town.game()).ms(), again = town.openAgain(),
                 menu = town.openMenu(), change = town.changeTown();
    const auto rest = town.atRest();
    // The floor is taken at the zoom the town rests at, before throwAndZoom() changes it.
    const double restFloor = town.floorAt(std::vector(200, town.zoom().get_currentZoom()));
    std::vector<double> zooms;
    const auto frames = town.throwAndZoom(zooms);
    // This median is also the yardstick for the slowest frame, the later openings, the menu and
    // the change of town in the report.
    const double frame = median(frames), floor = town.floorAt(zooms);

    // A timber camp is being built. The view is so close that no clip is visible.
    town.play("town 4\n rest");
    town.game().get<BuildingOrderModel>().build("lumber", true);
    town.zoom().set_maxZoom(5);
    town.lookAt({1400, 950}, 10);
    const auto still = town.atRest();
    // The warehouse is full, so that the window's own header causes no frames.
    town.play("town 0\n rest");
    TownVo& olympia = *town.game().get<TownModel>().get_activeTown();
    olympia.resources = make<ResourcesVo>(olympia.storage, olympia.storage, olympia.storage);
    town.game().get<NavigationSignal>().to(ViewStates::RANKING);
    const auto covered = town.atRest();

    Town lively(width, height, MERMAID_AND_GATE);
    lively.play("open TownOverview\n rest\n wait 20");  // the countdown of the events changes only once a minute
    lively.lookAt({800, 1050}, 1);
    const auto events = lively.atRest();
    const double eventsFloor = lively.floorAt(std::vector(200, lively.zoom().get_currentZoom()));

    bench::Report report("The town at " + std::to_string(width) + " x " + std::to_string(height));
    report.beside("a frame of throws and zooms; the floor", frame, "ms", floor, 3.5);
    report.beside("the slowest of them; their median", std::ranges::max(frames), "ms", frame, 5.3);
    report.atMost("frames in a second at rest", rest.frames, "", 13);
    report.beside("a second at rest; the floor", rest.ms, "ms", restFloor, 40);
    report.atMost("frames in a second at rest, with a mermaid and a gate", events.frames, "", 13);
    report.beside("a second of that; the floor", events.ms, "ms", eventsFloor, 40);
    report.atMost("frames a second with a countdown and no clip", still.frames, "", 1);
    report.atMost("frames a second under a holder", covered.frames, "", 0);
    report.beside("from the map to the town, first; the pictures alone", first, "ms", pictures, 3.3);
    report.beside("the same later; a frame", again, "ms", frame, 4);
    report.beside("from a tap to the menu; a frame", menu, "ms", frame, 2);
    report.beside("a change of town; a frame", change, "ms", frame, 4);
    return report.status();
}

}  // namespace

int main() {
    // Both sizes are measured before their results are joined; calls inside the || would skip the
    // desktop once the phone has failed.
    const int phone = measure(640, 960), desktop = measure(1920, 1080);
    return phone || desktop;
}
