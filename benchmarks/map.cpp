// Throwing the map costs little more than drawing its water, evenly, and for any size of the world. At rest the map
// costs nothing. The argument may be a zoom, to measure only that, or "briefly", to run everything only once as a test.
#include <malloc.h>

#include <algorithm>
#include <numbers>
#include <sstream>

#include "Bare.h"
#include "Machine.h"
#include "Report.h"
#include "assets/TextureIdDictionary.h"
#include "core/Census.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "screens/map/UIMapView.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia::bench {
namespace {

using Times = std::vector<double>;  // in ms, one for each frame

// Flies over the map of a practice game by playing touches, and takes the time of every frame.
// Pilot owns the game and returns these times; Flights keeps, for one zoom, the least time of each
// frame over several rounds and compares it with drawing water. Flights can be compared frame by
// frame because each starts from the same home and plays the same touches. Further measurements
// cover the size of the world, the growth of memory and the map at rest.
constexpr int LEG = 180, FIRST_STRETCH = 2;  // the frames of a leg, and the first legs
int flights = 5;

// Measures only the client's thread, which also draws. The practice servers have their own threads.
template <class Work>
double costOf(Work&& work) {
    const double start = threadTime();
    work();
    return threadTime() - start;
}

// Frame i is the same moment of every flight, so a disturbance in one flight disappears: {5, 9}
// and {7, 4} give {5, 4}. The first call sets the length, and later times must not be longer.
void keepLeast(Times& least, const Times& times) {
    if (least.empty()) least = times;
    for (std::size_t i = 0; i < times.size(); ++i) least[i] = std::min(least[i], times[i]);
}

class Pilot {
public:
    explicit Pilot(int towns) : _game({.practice = {.towns = towns}, .paintsEveryFrame = true}) {
        _script.run("enter");
    }

    UIMapView& map() { return *_script.player.look().find<UIMapView>(); }

    void logInAnew(double zoom) {
        _script.runAll("logout\n wait 1\n enter\n rest");
        ZoomableScrollContainer& scroller = *map().get_scrollContainer();
        // Home is the point in the centre right after the login. It must be known before goTo,
        // which counts from it.
        _home = scroller.contentAt(scroller.localBounds().center());
        scroller.setFixedZoomAroundPoint(zoom, scroller.localBounds().center());
        goTo({});
    }

    void goTo(Point fromHome) {
        map().get_scrollContainer()->moveTargetPointToPosition(_home.x + fromHome.x, _home.y + fromHome.y,
                                                               ZoomableScrollContainer::POSITION_CENTER, false);
        _script.run("rest");
    }

    // Moves the map for so many legs of a round. Each leg is a hard throw, followed by a slow drag.
    Times fly(int legs, int legsOfRound) {
        Times times;
        for (int leg = 0; leg < legs; ++leg) {
            // A whole round turns once: with 4 legs each turns by 90 degrees, with 20 by 18. Two
            // legs of 20 therefore repeat the beginning of a longer flight exactly.
            const double angle = 2 * std::numbers::pi * leg / legsOfRound;
            const Point way{std::cos(angle), std::sin(angle)};
            for (int frame = 0; frame < LEG; ++frame) {
                const int before = _stage.get_drawnFrames();
                const double cost = costOf([&] { play(frame, way); });
                // when the map is thrown, two frames may fall into this sixtieth of a second
                times.push_back(cost / std::max(1, _stage.get_drawnFrames() - before));
            }
        }
        return times;
    }

    // The yardstick for a flight: water at the same zoom, moved a little in each frame and timed
    // in the same way.
    Times fillWithWater(double zoom) {
        MapAtlases atlases;
        atlases.add(TextureIdDictionary::get_instance().getAtlas(MapAtlases::WATER)->atlas);
        const Bare bare(_stage);
        auto* const water = _stage.add<MapWater>(atlases, 1e5);
        water->set_scale(zoom);

        Times times;
        for (int frame = 0; frame < LEG; ++frame)
            times.push_back(costOf([&] {
                water->place(-3.3 * frame, -2.1 * frame);
                _game.pass(1.0 / 60);
            }));
        // Taken off the stage before the atlases it was made with go out of scope.
        water->removeFromParent(true);
        return times;
    }

    void measureRest(Report& report, const std::string& where, double mostFrames) {
        constexpr double seconds = 10;
        _script.run("rest");
        const int before = _stage.get_drawnFrames();
        const double cost = costOf([&] { _game.pass(seconds); });
        report.atMost((where + ": frames a second").c_str(), (_stage.get_drawnFrames() - before) / seconds, "",
                      mostFrames);
        // Milliseconds per second, divided by 10, are per cent: 100 ms in ten seconds are 1% of a
        // core. This is checked only where no frame at all is allowed.
        if (mostFrames == 0) report.atMost((where + ": of a core").c_str(), cost / seconds / 10, "%", 1);
    }

    void cover() { _game.get<NavigationSignal>().to(ViewStates::INVENTORY); }

private:
    // One leg: the finger goes down in frame 0, moves 200 in each of the next three and lets go at
    // 600, which throws the map. It glides until frame 100, when a drag of 4 a frame begins.
    void play(int frame, Point way) {
        const auto finger = [&](TouchPhase phase, double far) {
            // The finger moves against the way, as the map follows it and the view goes in the
            // other direction.
            _stage.touch(0, phase, Point(280, 520) - way * far, _clock);
        };
        if (frame == 0 || frame == 100) finger(TouchPhase::began, 0);
        if (frame > 0 && frame <= 3) finger(TouchPhase::moved, frame * 200);
        if (frame == 3) finger(TouchPhase::ended, frame * 200);
        if (frame > 100 && frame < 170) finger(TouchPhase::moved, (frame - 100) * 4);
        // The same 276 as in frame 169, so letting go adds no movement.
        if (frame == 170) finger(TouchPhase::ended, 69 * 4);
        _game.pass(1.0 / 60);
        // The time of the touches is in milliseconds and must advance as far as the game does, or
        // the speed of a throw would be wrong.
        _clock += 1000.0 / 60;
    }

    // Must stay the first member: the script and the stage below refer to it.
    PracticeGame _game;
    std::ostringstream _said;
    Script _script{_game, _said};
    Stage& _stage = _game.get_stage();
    Point _home;
    double _clock = 0;
};

class Flights {
public:
    explicit Flights(double zoom) : _zoom(zoom) {}

    void repeat(Pilot& pilot, int legs) {
        pilot.logInAnew(_zoom);
        keepLeast(_flight, pilot.fly(legs, 20));
        // Back to the start without a new login, so that the next flight passes places that this
        // game has already shown.
        pilot.goTo({});
        keepLeast(_again, pilot.fly(FIRST_STRETCH, 20));
        keepLeast(_water, pilot.fillWithWater(_zoom));
    }

    void tell(Report& report) const {
        const auto row = [&](const char* what) { return "zoom " + std::to_string(_zoom).substr(0, 4) + ": " + what; };
        const double middle = median(_flight);
        report.beside(row("median frame, beside the water").c_str(), middle, "ms", median(_water), 2.7);
        report.beside(row("99th percentile, beside the median").c_str(), percentile(_flight, 0.99), "ms", middle, 2.4);
        report.beside(row("slowest, beside the median").c_str(), percentile(_flight, 1), "ms", middle, 4);
        // The same frames as in the second pass, 360 for two legs. A flight must therefore have at
        // least FIRST_STRETCH legs.
        const Times first(_flight.begin(), _flight.begin() + int(_again.size()));
        report.beside(row("first stretch again").c_str(), median(_again), "ms", median(first), 1.35);
    }

private:
    double _zoom;
    Times _flight, _again, _water;
};

void measureGrowth(Report& report, Pilot& pilot) {
    const auto flyOnce = [&] {
        pilot.goTo({});
        pilot.fly(FIRST_STRETCH, 20);
        return std::pair(double(mallinfo2().uordblks) / 1024, Census::views);
    };
    pilot.logInAnew(1.6);
    // Two flights before the first reading, so that what is made only once is not taken for
    // growth.
    flyOnce(), flyOnce();
    const auto before = flyOnce();
    auto last = before;
    // with each flight; a buffer that grows only once, also one of the servers, is no leak
    std::vector<double> growth;
    for (int i = 0; i < 10; ++i) {
        const auto now = flyOnce();
        // The growth since the flight before, while last moves on to this one. After the loop,
        // last holds the tenth reading.
        growth.push_back(now.first - std::exchange(last, now).first);
    }
    report.atMost("the same way ten times more: more memory", 10 * median(growth), "kB", 0.5);
    report.atMost("the same way ten times more: more views", last.second - before.second, "", 0);
}

void flyOverTheMiddle(Pilot& pilot, Times& least) {
    // Four legs at right angles lead round the neighbourhood of home, which keeps the way the same
    // in both worlds.
    pilot.logInAnew(1.6);
    keepLeast(least, pilot.fly(4, 4));
}

}  // namespace
}  // namespace korvadia::bench

int main(int count, char** words) {
    using namespace korvadia::bench;
    const bool isBrief = count > 1 && std::string_view(words[1]) == "briefly";
    const int legs = isBrief ? FIRST_STRETCH : 20;
    if (isBrief) flights = 1;
    Report report("map");
    // Text that is not a number gives 0, so \"briefly\" goes on to the full run below, with fewer
    // legs and one flight.
    if (const double zoom = count > 1 ? std::atof(words[1]) : 0) {
        Pilot pilot(15'000);
        Flights all(zoom);
        for (int i = 0; i < flights; ++i) all.repeat(pilot, legs);
        all.tell(report);
        return report.status();
    }

    Times amongFew, amongMany;
    {
        // The block ends the small world before the large one starts, so that the two never run
        // side by side.
        Pilot pilot(2'000);
        for (int i = 0; i < flights; ++i) flyOverTheMiddle(pilot, amongFew);
    }
    Pilot pilot(15'000);
    Flights zooms[]{Flights(1.6), Flights(0.65), Flights(0.3)};
    for (int i = 0; i < flights; ++i) {  // each flight is part of every round, as a machine may be slower for a minute
        flyOverTheMiddle(pilot, amongMany);
        for (Flights& all : zooms) all.repeat(pilot, legs);
    }
    for (const Flights& all : zooms) all.tell(report);
    report.beside("15,000 towns beside 2,000", median(amongMany), "ms", median(amongFew), 1.35);
    measureGrowth(report, pilot);

    pilot.logInAnew(1.6);
    pilot.measureRest(report, "at the town", 12.1);
    pilot.goTo({0, -2000});
    pilot.measureRest(report, "on open sea", 0);
    // The town, which may draw about twelve frames a second when seen, must be beneath the
    // overlay. On open sea a result of 0 would not show that covering it stops them.
    pilot.goTo({});
    pilot.cover();
    pilot.measureRest(report, "under an overlay", 0);
    return report.status();
}
