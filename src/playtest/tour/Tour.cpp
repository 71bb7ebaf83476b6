/*
 * Plays through the places, saves their pictures and looks for leaks. routes() groups the places
 * by world, changes and way back, and run() hands each group to travel(), which plays it in a Leg.
 * A Leg enters the world, opens a place, photographs it and returns home; what goes wrong there is
 * written to the output and makes the result false. If nothing failed, the same places are visited
 * again and the numbers of held objects compared. The pictures of a world are gathered over its
 * routes and end up on common contact sheets.
 */
#include "playtest/tour/Tour.h"

#include <algorithm>
#include <ostream>

#include "assets/AssetManager.h"
#include "controls/ListBase.h"
#include "core/Census.h"
#include "playtest/Script.h"
#include "playtest/tour/ContactSheets.h"
#include "playtest/tour/Home.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

namespace {

using Held = std::map<std::string, int>;

// The largest scroller that the player can scroll further down.
Scroller* scrollerIn(const Sight& sight) {
    const Sight::Thing* largest = nullptr;
    for (auto* thing : sight.aboveShade()) {
        const auto* const scroller = thing->as<Scroller>();
        if (!scroller || scroller->get_verticalScrollPolicy() == Scroller::Policy::off) continue;
        if (thing->as<ZoomableScrollContainer>()) continue;
        // Less than a whole unit from the end counts as the end: at 499.2 of 500 there is nothing
        // more to scroll. Otherwise a fraction could cost another picture of the same view.
        if (scroller->get_verticalScrollPosition() + 1 >= scroller->get_maxVerticalScrollPosition()) continue;
        // Compares the height in view, so a scroller with nothing in view is never chosen, and of
        // equals the first wins.
        if (thing->inView().height > (largest ? largest->inView().height : 0)) largest = thing;
    }
    return largest ? largest->as<Scroller>() : nullptr;
}

// One game of the tour.
class Leg {
public:
    Leg(const PracticeGameSettings& settings, const std::string& folder, std::ostream& out)
        : _game(settings), _script(_game, out, folder), _out(out) {}

    // False: something was wrong, and has been reported.
    bool enter() {
        return attempt("Entering", [&] { _script.run("enter"), _home.goThere(); });
    }
    bool see(const Place& place, std::vector<std::string>& pictures) {
        // The pictures are added before the way back is tried, so they reach the contact sheets
        // even if leave() throws.
        return attempt(place.name, [&] { open(place), savePictures(place.name, pictures), leave(place); });
    }
    bool holdsNoMoreAfter(const std::vector<Place>& places) {
        // Something that just came late is held from the next round on, and doesn't grow any more. A leak grows in
        // every round.
        constexpr int ROUNDS = 4;
        return attempt("Going round again", [&] {
            auto leaks = growthAfter(places);
            // Each further round strikes out what didn't grow in it: listeners that grow in rounds
            // 1 and 2 but not in 3 are dropped. The capture plays the round once, however many
            // leaks are compared. What survives all four rounds is reported with the numbers of
            // the first.
            for (int round = 1; round < ROUNDS && !leaks.empty(); ++round)
                std::erase_if(leaks,
                              [growth = growthAfter(places)](auto& leak) { return !growth.contains(leak.first); });
            for (auto& [what, growth] : leaks) complain(growth);
        });
    }
    bool isLost() const { return _isLost; }

private:
    // Runs one step and reports under its name whatever went wrong. An exception also marks the
    // game as lost, since it may have stopped on any screen; complaints alone fail the step, but
    // the game goes on.
    bool attempt(const std::string& name, const std::function<void()>& steps) {
        std::string wrong;
        try {
            _script.attempt(name, steps);
        } catch (const std::exception& error) {
            wrong = std::string(error.what()) + "\n";
            _isLost = true;
        }
        wrong += report(_game.takeComplaints());
        if (!wrong.empty()) _out << "FAILED " << name << " in " << _game.settings.world << ":\n" << wrong << std::endl;
        return wrong.empty();
    }

    void open(const Place& place) { _script.run("open " + place.name); }
    void leave(const Place& place) {
        // The place's own way back comes first, as goThere() knows no more than the back key and
        // closing a pop-up.
        _script.runAll(place.back);
        _home.goThere();
    }

    // Saves one picture for each screenful. Of a list only the beginning and the end, as its rows are alike.
    void savePictures(const std::string& name, std::vector<std::string>& pictures) {
        constexpr int MOST = 30;
        for (int page = 1; page <= MOST; ++page) {
            _script.player.checkPicture();
            pictures.push_back(_script.saveFrame(name + (page > 1 ? "-" + std::to_string(page) : "") + ".png"));
            Scroller* const scroller = scrollerIn(_script.player.look());
            // Without a scroller the cast gives null, so isList is false and the next line
            // returns.
            const bool isList = dynamic_cast<ListBase*>(scroller);
            if (!scroller || (isList && page > 1)) return;
            // Moves on by nine tenths of the height, so neighbouring pictures overlap: at a height
            // of 600 it goes 540 further. A list jumps to its end instead, and page 2 is its last.
            const double further = scroller->get_verticalScrollPosition() + scroller->get_height() * 0.9;
            scroller->scrollToPosition(NOT_SET, isList ? scroller->get_maxVerticalScrollPosition() : further, 0);
        }
    }

    Held countHeld() {
        _script.runAll("wait 8\n rest");  // until all toasts have gone
        int timers = _game.loop.countTimers();
        for (int again = 0; again < 3; ++again) {  // several times, as the timer of a frame may just be running
            _game.pass(0.3);
            timers = std::min(timers, _game.loop.countTimers());
        }
        return {{"views", Census::views},
                {"mediators", Census::mediators},
                {"listeners", Census::listeners},
                {"timers", timers},
                {"atlases", _game.get<AssetManager>().countHeldAtlases()}};
    }

    // Plays one round and returns what is held more at its end than at its start, with the places
    // after which it rose.
    std::map<std::string, std::string> growthAfter(const std::vector<Place>& places) {
        const Held first = countHeld();
        Held held = first;
        std::map<std::string, std::string> suspects;
        for (auto& place : places) {
            open(place), leave(place);
            // Here `before` gets the count from the previous place and `held` the new one. With
            // views at 100, then 103 after A and 101 after B, the message says "1 more views" and
            // names A. Back at 100, nothing would be reported, though A was a suspect.
            const Held before = std::exchange(held, countHeld());
            for (auto& [what, count] : held)
                if (count > before.at(what)) suspects[what] += " " + place.name;
        }
        std::map<std::string, std::string> growth;
        for (auto& [what, count] : held)
            if (count > first.at(what))
                growth[what] = std::to_string(count - first.at(what)) + " more " + what + " are held; they grew with" +
                               suspects[what];
        return growth;
    }

    // The order of these members matters: the script is built on the game, and the home on the
    // script's player.
    PracticeGame _game;
    Script _script;
    Home _home{_game, _script.player};
    std::ostream& _out;
    bool _isLost = false;
};

// Visits the places in one game. If the way back fails, the next place begins a new game.
bool travel(const PracticeGameSettings& settings, const std::vector<Place>& places, const std::string& folder,
            std::vector<std::string>& pictures, std::ostream& out) {
    // Made in the loop, so `places` must not be empty; routes() creates a route only together with
    // its first place.
    std::optional<Leg> leg;
    std::vector<Place> seen;
    bool isGood = true;
    for (auto& place : places) {
        if (!leg || leg->isLost()) {
            seen.clear();
            isGood &= leg.emplace(settings, folder, out).enter();
            // If even entering throws, the rest of the route is given up. Mere complaints on
            // entering let the visits go on, but the result stays false.
            if (leg->isLost()) return false;
        }
        if (leg->see(place, pictures))
            seen.push_back(place);
        else
            isGood = false;
    }
    // After a failure the leak check is skipped. When it runs, no game was lost, so `seen` holds
    // all places of the route.
    return isGood && leg->holdsNoMoreAfter(seen);
}

}  // namespace

std::map<Tour::Route, std::vector<Place>> Tour::routes() const {
    PracticeGame game(device);
    Player(game).await([&] { return game.hasStarted(); });
    std::vector<std::pair<Route, Place>> stops;
    for (auto& place : allPlaces()) {
        // An empty `only` is found in every name, so it leaves nothing out.
        if (place.name.find(only) == std::string::npos) continue;
        for (auto& world : place.world.empty() ? worlds : std::vector{place.world})
            stops.push_back({{world, place.changes, !place.back.empty()}, place});
    }
    // Sorted, so that each part gets neighbours, and few parts have to enter the same world.
    std::ranges::stable_sort(stops, {}, &std::pair<Route, Place>::first);
    std::map<Route, std::vector<Place>> routes;
    // Neighbouring parts share a bound, so no stop is missed or visited twice: 10 stops in 3 parts
    // are cut at 0, 3, 6 and 10. This needs `part` to be from 0 to parts - 1.
    for (std::size_t i = stops.size() * part / parts; i < stops.size() * (part + 1) / parts; ++i)
        routes[stops[i].first].push_back(stops[i].second);
    return routes;
}

bool Tour::run(std::ostream& out) const {
    std::map<std::string, std::vector<std::string>> pictures;  // the pictures' paths, by world
    bool isGood = true;
    for (auto& [route, places] : routes()) {
        PracticeGameSettings settings = device;
        settings.world = route.world;
        settings.changes = route.changes;
        // Unlike &&, this still travels the route when an earlier one has failed.
        isGood &= travel(settings, places, folder + "/" + route.world, pictures[route.world], out);
    }
    for (auto& [world, files] : pictures) {
        // The number keeps parts from overwriting each other's sheets: the first of several parts
        // writes "empire-1-1.png", a single part "empire-1.png".
        saveContactSheets(files, folder + "/" + world + (parts > 1 ? "-" + std::to_string(part + 1) : ""));
        out << folder << "/" << world << ": " << files.size() << " pictures\n";
    }
    if (pictures.empty() && parts == 1) out << "No screen has \"" << only << "\" in its name\n";
    // With more parts than stops some get nothing, such as the first of 3 parts with 2 stops, so
    // an empty part is no failure.
    return isGood && (parts > 1 || !pictures.empty());
}

}  // namespace korvadia
