// The cost of opening each screen of the tour, compared with reading and drawing its pictures without the game; and its
// frames at rest. Each screen has a game of its own, so that no other screen has loaded its pictures before. An
// argument chooses the screens that have it in their names.

#include <iostream>
#include <sstream>

#include "Bare.h"
#include "Machine.h"
#include "Report.h"
#include "assets/AssetLoadedImage.h"
#include "controls/TextInput.h"
#include "playtest/Script.h"
#include "playtest/tour/Home.h"
#include "playtest/tour/Tour.h"
#include "screens/hud/AttackUI.h"
#include "screens/wheel/PremiumHint.h"
#include "screens/wheel/WheelUi.h"
#include "server/api/JsonHttpService.h"
#include "stage/MovieClip.h"
#include "stage/Particles.h"
#include "stage/Stage.h"
#include "ui/buttons/HighlightWipe.h"
#include "ui/effects/AnimatedFlameShell.h"
#include "ui/notices/LoadingCircle.h"
#include "widgets/sidebar/ButtonWithCountdown.h"

namespace korvadia::bench {
namespace {

// The figures of one screen. `again` starts at infinity because it keeps the least of several
// openings, while `first` is taken once and can't be repeated in the same game.
struct Figures {
    std::string name;
    double first = 0, pictures = 0, again = INFINITY;  // in ms
    // frames a second at rest; `stillFrames` leaves out views that are meant to move
    double frames = 0, stillFrames = 0;
};

// The lines of a script that lead to a place. The last line that does more than wait counts as the request.
struct Way {
    // Joins the way and what follows it into one list of steps, skipping blank lines and
    // indentation. With the lines "tap A", "rest" and "wait 2", the request is step 0, as the
    // other two only wait. A place without a way gets "go" as its step. A later line that does
    // more than wait moves the request on, even if it comes from `then`.
    explicit Way(const Place& place) {
        std::istringstream lines(place.way + (place.way.empty() ? GO : "") + "\n" + place.then);
        for (std::string line; std::getline(lines >> std::ws, line);) {
            const auto waits = [&](const char* word) { return line.starts_with(word); };
            if (std::ranges::none_of(std::array{"wait ", "rest", "until ", "gone "}, waits)) request = steps.size();
            steps.push_back(line);
        }
    }
    static constexpr const char* GO = "go";  // the place's own way
    std::vector<std::string> steps;
    std::size_t request = 0;
};

// Clips, sparks, pulsing glows, arrows, the shine on a button, and the caret.
bool isMeantToMove(const Sight::Thing& thing) {
    const auto* const input = thing.as<TextInput>();
    const auto* const image = thing.as<AssetLoadedImage>();
    if (image && image->get_textureName().ends_with("glow")) return true;
    if (thing.as<PremiumHint>()) return true;
    return thing.as<MovieClip>() || thing.as<ParticleEmitter>() || thing.as<LoadingCircle>() ||
           thing.as<AnimatedFlameShell>() || thing.as<HighlightWipe>() || thing.as<AAttackUI>() ||
           thing.as<ButtonWithCountdown>() || (input && input->hasFocus());
}

// Plays one place in a game of its own. The members are built in the order of their declaration,
// and each needs an earlier one: the way reads the place, the script drives the game, and the home
// uses the script's player. The place is only referred to, so it must outlive the opener.
class Opener {
public:
    Opener(const PracticeGameSettings& settings, const Place& place) : _place(place), _game(settings) {
        _script.run("enter");
        _home.goThere();
    }

    // The first opening comes before anything else, while the pictures are not yet loaded. The
    // frames at rest are counted on that same opening, and then the place is left and opened four
    // times more for the least later cost.
    Figures measure() {
        Figures figures{_place.name + " in " + _game.settings.world, open()};
        figures.pictures = BarePictures(_game).ms();
        if (!showsWaiting()) _script.runAll("wait 8\n rest");  // until all toasts have gone
        figures.frames = framesASecond();
        // At one frame a second or less the screen already keeps the limit, so the longer look
        // without motion is left out.
        figures.stillFrames = figures.frames > 1 ? framesWithoutMotion() : figures.frames;
        for (int run = 0; run < 4; ++run) {
            _script.runAll(_place.back);
            _home.goThere();
            figures.again = std::min(figures.again, open());
        }
        return figures;
    }

private:
    // Counts all the work until the game is at rest, but paints only the last frame.
    double open() {
        for (std::size_t i = 0; i < _way.request; ++i) take(_way.steps[i]), _script.player.rest();
        // Paints what the earlier steps have left to draw, so that it doesn't count towards the
        // request.
        paint();
        double ms = processorMs([&] { take(_way.steps[_way.request]); });
        // Three finished glances in a row are needed, and one that is not finished starts the
        // count again, as a screen may pause between two parts of its work. After 200 glances of
        // 0.1 seconds, 20 seconds of the game, it gives up. The check itself stays outside the
        // timing.
        for (int glance = 0, still = 0; still < 3; ++glance) {
            if (glance == 200) throw std::runtime_error(_place.name + " was not finished");
            ms += processorMs([&] { _game.pass(0.1), _script.player.catchUp(); });
            still = isFinished() ? still + 1 : 0;
        }
        ms += processorMs([&] { paint(); });
        for (std::size_t i = _way.request + 1; i < _way.steps.size(); ++i) take(_way.steps[i]);
        return ms;
    }

    // The place's own way is a function and needs a turn of the game around it; the other steps
    // are lines for the script.
    void take(const std::string& step) {
        step == Way::GO ? _game.inTurn([&] { _place.go(_game); }) : _script.run(step);
    }
    void paint() { _game.get_stage().pixelAt(0, 0); }

    // the visit holds the answer back, to show the waiting
    bool showsWaiting() { return _game.get<JsonHttpService>().isBusy(); }

    // Finds the place's view by the plain name of its type. Null means that it is not in sight,
    // which isFinished takes as not finished.
    const DisplayObject* findOwnView(const Sight& sight) const {
        for (auto& thing : sight.get_things())
            if (plainNameOf(typeid(*thing.view)) == _place.view) return thing.view;
        return nullptr;
    }

    // The stage must have gone down to its calm rate and the place's view must be in sight. A
    // player who is kept waiting counts as unfinished, except where the held answer is the very
    // thing to show.
    bool isFinished() {
        return _game.get_stage().get_frameRate() == Stage::CALM_RATE &&
               (showsWaiting() || !_script.player.isKeptWaiting()) && findOwnView(_script.player.look());
    }

    double framesASecond() {
        constexpr double SECONDS = 8;
        const int before = _game.get_stage().get_drawnFrames();
        _game.pass(SECONDS);
        // Frames that were drawn, not turns that passed: 4 drawings in 8 seconds give 0.5.
        return (_game.get_stage().get_drawnFrames() - before) / SECONDS;
    }

    bool isSeenToMove() {
        int changes = 0;
        auto before = _game.get_stage().readPixels();
        for (int glance = 0; glance < 4; ++glance) {
            _game.pass(0.2);
            const auto now = _game.get_stage().readPixels();
            // The exchange stores the new picture and gives back the old one, so each glance is
            // compared with the one just before.
            changes += std::exchange(before, now) != now;
        }
        // One change may be the end of something that was still settling; two of four glances must
        // differ to count as motion.
        return changes > 1;
    }

    // Leaves out views that are meant to move, unless they are on a screen below, where nobody sees them.
    double framesWithoutMotion() {
        // This must be asked before anything is hidden. If the picture moves, all views that are
        // meant to move are left out; if not, only those in the place's own view or on the topmost
        // screen. The frames that others cause below a cover then still count.
        const bool isSeen = isSeenToMove();
        const Sight sight = _script.player.look();
        const DisplayObject *own = findOwnView(sight), *topmost = nullptr;
        // Ends with the last screen that is neither a HUD element nor inside the one found before
        // it.
        for (auto& [row, view] : screensIn(sight))
            if (row->key.kind != ScreenRow::HUD_ELEMENT && !isIn(view, topmost)) topmost = view;
        // The references keep the views alive while the game goes on, so that they can be shown
        // again afterwards.
        std::vector<Ref<DisplayObject>> moving;
        for (auto& thing : sight.get_things())
            if (isMeantToMove(thing) && (isSeen || isIn(thing.view, own) || isIn(thing.view, topmost)))
                moving.push_back(thing.view);
        for (auto& view : moving) view->set_visible(false);
        // Hiding the views causes drawing of its own, which should be over before the count
        // starts.
        _game.pass(1);
        const double frames = framesASecond();
        for (auto& view : moving) view->set_visible(true);
        return frames;
    }

    const Place& _place;
    const Way _way{_place};
    PracticeGame _game;
    Script _script{_game, std::cerr, KORVADIA_BUILD};
    Home _home{_game, _script.player};
};

// The world and its changes are set on the shared device before the route's places are opened,
// since each opener builds its game from these settings. The openers live one after another, so
// only one game exists at a time.
std::vector<Figures> measureAll(const std::string& only) {
    Tour tour{{.language = "en", .assets = KORVADIA_SOURCE "/build/assets"}, "", only};
    std::vector<Figures> all;
    for (auto& [route, places] : tour.routes()) {
        tour.device.world = route.world;
        tour.device.changes = route.changes;
        for (auto& place : places) all.push_back(Opener(tour.device, place).measure());
    }
    return all;
}

// Takes the figures by value, because each ranking sorts them anew.
int report(std::vector<Figures> all) {
    // The span points into the sorted list, so it holds only until the next call. Fewer screens
    // than asked for give a shorter span.
    const auto worst = [&](std::size_t count, auto figure) {
        std::ranges::sort(all, std::greater(), figure);
        return std::span(all).first(std::min(count, all.size()));
    };
    const auto again = [](const Figures& screen) { return screen.again / screen.pictures; };
    const auto first = [](const Figures& screen) { return screen.first / screen.pictures; };

    // Takes the upper half, with the middle one last: of 9 screens the 5 greatest, whose last is
    // the fifth. It returns a copy, which a later sorting doesn't change. It needs at least one
    // screen, which main makes sure of.
    const auto middle = [&](auto figure) { return worst(all.size() / 2 + 1, figure).back(); };

    const std::string screens = std::to_string(all.size()) + " screens; their pictures alone";
    Report firstOpening("First openings of " + screens);
    firstOpening.beside("the median one", middle(first).first, "ms", middle(first).pictures, 4.5);
    for (auto& screen : worst(10, first))
        firstOpening.beside(screen.name.c_str(), screen.first, "ms", screen.pictures, 18);
    Report opening("Later openings of " + screens);
    opening.beside("the median one", middle(again).again, "ms", middle(again).pictures, 1.2);
    for (auto& screen : worst(10, again)) opening.beside(screen.name.c_str(), screen.again, "ms", screen.pictures, 2.8);
    Report rest("Frames a second at rest, but for what is meant to move");
    const auto restless = std::ranges::count_if(all, [](auto& screen) { return screen.stillFrames > 1; });
    // Shows at least three screens, but more if more than three break the limit, so that none of
    // them goes unnamed.
    for (auto& screen : worst(std::max<std::size_t>(3, restless), &Figures::stillFrames))
        rest.atMost(screen.name.c_str(), screen.stillFrames, "", 1);
    for (auto& screen : worst(1, &Figures::frames)) rest.info(("with it: " + screen.name).c_str(), screen.frames, "");
    // The single strokes ask all three reports for their status, where a double one would stop at
    // the first failure.
    return opening.status() | firstOpening.status() | rest.status();
}

// The same screen with the wheel turned a little, in motion and at rest.
int reportWheel() {
    PracticeGame game({.language = "en", .world = "wheel", .assets = KORVADIA_SOURCE "/build/assets"});
    Script script(game, std::cerr, KORVADIA_BUILD);
    script.runAll("enter\n rest\n tap \"Calendar\"\n rest\n tap #door.5\n until \"%\"\n rest");
    auto* const wheel = script.player.look().find<WheelUi>();
    // Times one frame with the wheel turned by the given angle. A turn of 0 still passes time and
    // reads the stage, and so gives the figure to compare with.
    const auto frame = [&](double turn) {
        return processorMs([&] {
            wheel->set_wheelRotation(wheel->get_wheelRotation() + turn);
            game.pass(1.0 / 60);
            game.get_stage().pixelAt(0, 0);
        });
    };
    // This first turn is not counted; it brings the wheel to a slant before the pairs begin.
    frame(0.3);
    double turning = INFINITY, still = INFINITY;
    for (int i = 0; i < 20; ++i) {
        // The two kinds of frame take turns, so that other work on the machine disturbs both
        // alike.
        turning = std::min(turning, frame(0.1));
        still = std::min(still, frame(0));
    }
    Report report("A frame of the turning wheel; a redraw at a slant");
    report.beside("WheelScreen", turning, "ms", still, 1.5);
    return report.status();
}

}  // namespace
}  // namespace korvadia::bench

int main(int count, char** words) {
    const std::string only = count > 1 ? words[1] : "";
    const auto all = korvadia::bench::measureAll(only);
    if (all.empty()) return std::fputs("No screen has that in its name\n", stderr), 1;
    const int status = korvadia::bench::report(all);
    // The wheel is measured only if its name contains the argument: "Wheel" adds it, "Town" leaves
    // it out. Its status is joined to that of the screens, so either can fail the benchmark.
    return std::string("WheelScreen").find(only) == std::string::npos ? status
                                                                      : status | korvadia::bench::reportWheel();
}
