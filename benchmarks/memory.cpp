// The memory in addition to that of an empty window: in a grown town, and when a player has visited all places of the
// tour in one game, and has rested for a minute. It includes the practice world, which runs in the same process.

#include <iostream>

#include "Machine.h"
#include "Report.h"
#include "models/account/LoginManager.h"
#include "playtest/Script.h"
#include "playtest/tour/Home.h"
#include "playtest/tour/Tour.h"
#include "stage/Stage.h"

namespace korvadia::bench {
namespace {

const PracticeGameSettings DEVICE{.language = "en", .world = "grown", .assets = KORVADIA_SOURCE "/build/assets"};

double emptyWindow() {
    Loop loop;
    Sleeper sleeper(loop);
    SdlWindow window(loop, sleeper, {.width = DEVICE.width, .height = DEVICE.height});
    Stage stage(window);
    stage.step(0);
    return megabytes();
}

class Traveller {
public:
    Traveller() { _script.run("enter"); }

    void see(const std::string& place) {
        paint();
        _script.run("open " + place);
        paint();
    }

    void tour(const std::map<Tour::Route, std::vector<Place>>& routes) {
        for (auto& [route, places] : routes) {
            moveTo(route);
            Home home(_game, _script.player);
            for (auto& place : places) {
                see(place.name);
                _script.runAll(place.back);
                home.goThere();
            }
            // drops notes that are only kept for tests
            _game.servers.takeCalls(), _game.takeSounds(), _game.takeComplaints();
        }
        _game.pass(60);
    }

    void rest() { _script.run("rest"), _game.pass(1); }
    double get_most() const { return _most; }

private:
    void paint() {
        _game.get_stage().pixelAt(0, 0);
        _most = std::max(_most, megabytes());
    }

    void moveTo(const Tour::Route& route) {
        _game.device.secureStore.reset();  // the stored logins are of servers that have ended
        _script.runAll("logout\n wait 1");
        _game.inTurn([&] { _game.get<LoginManager>().logout(); });
        _game.world = {route.world, route.changes, DEVICE.language};
        _game.servers.load(_game.world.state);
        _script.run("enter");
    }

    PracticeGame _game{DEVICE};
    Script _script{_game, std::cerr, KORVADIA_BUILD};
    double _most = 0;
};

}  // namespace
}  // namespace korvadia::bench

int main() {
    using namespace korvadia;
    using namespace korvadia::bench;
    const double empty = emptyWindow();
    const auto routes = Tour{DEVICE}.routes();
    Traveller traveller;
    Report report("Memory above an empty window");
    report.info("the empty window", empty, "MB");
    traveller.see("TownOverview");
    traveller.rest();  // gives free memory back to the system
    report.atMost("in a grown town", megabytes() - empty, "MB", 115);
    traveller.tour(routes);
    const double first = megabytes() - empty;
    report.atMost("after the whole tour", first, "MB", 165);
    // with each further tour; a page of textures that comes only once is no leak
    std::vector<double> growth;
    for (double last = first; growth.size() < 3;) {
        traveller.tour(routes);
        const double now = megabytes() - empty;
        growth.push_back(now - std::exchange(last, now));
    }
    report.beside("after one more; before it", first + median(growth), "MB", first, 1.02);
    report.info("the most on any screen", traveller.get_most() - empty, "MB");
    return report.status();
}
