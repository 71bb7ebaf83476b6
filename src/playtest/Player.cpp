/*
 * Plays the game as a person would: it looks at the stage, lets time pass until something is
 * there, and then touches it. Nearly everything rests on await, which alternates between a
 * condition and a short stretch of game time. The placeOf functions pass a search to whenStill,
 * and its result goes to tap. A look is a fresh Sight taken after the layout has caught up, so
 * results of an older look shouldn't be carried across a wait.
 */
#include "playtest/Player.h"

#include <algorithm>
#include <stdexcept>

#include "controls/Button.h"
#include "core/Text.h"
#include "models/account/LoginCompletion.h"
#include "models/account/LoginFlow.h"
#include "models/account/LoginManager.h"
#include "playtest/PictureCheck.h"
#include "playtest/Places.h"
#include "playtest/PracticeGame.h"
#include "screens/login/LoginScreen.h"
#include "screens/quests/GuidanceShadingUi.h"
#include "server/api/JsonHttpService.h"
#include "stage/Text.h"
#include "ui/notices/LoadingCircle.h"
#include "ui/notices/LoadingUI.h"
#include "widgets/popups/PopUpScreen.h"

namespace korvadia {

namespace {

constexpr double GLANCE = 0.1;  // the seconds between two looks
// At or below this frame rate the stage counts as still, both for rest and for whenStill.
constexpr int RESTING_RATE = 12;

// Remembers that a signal was dispatched. The flag stays set until its owner resets it.
struct Ear : Listener {
    void hear() { hasHeard = true; }
    bool hasHeard = false;
};

// Whether the text lies over a button that takes its touches, as a word beside a button's picture may.
bool isOnButton(const Sight& sight, const Sight::Thing& text, const DisplayObject* touched) {
    // Searches the things that come before the text in the list, so `text` must be an element of
    // this very sight. A text inside a button of its own is ruled out here.
    return !around<Button>(text.view) && std::any_of(sight.get_things().data(), &text, [&](const Sight::Thing& below) {
        return below.as<Button>() && isIn(touched, below.view);
    });
}

}  // namespace

void Player::catchUp() const {
    _game.inTurn([&] { _game.get_stage().validate.dispatch(); });
}

Sight Player::look() const {
    catchUp();
    return Sight(_game.get_stage());
}

// Waiting

bool Player::await(const std::function<bool()>& isSo, double seconds) {
    // Work that is already queued is done first, so a condition that it fulfils costs no game
    // time. The condition is asked before each glance and once more after the last, so even a wait
    // of 0 seconds asks once.
    _game.loop.settle();
    for (double waited = 0; !isSo(); waited += GLANCE) {
        if (waited >= seconds) return false;
        _game.pass(GLANCE);
    }
    return true;
}

void Player::until(const std::string& text) {
    if (!await([&] { return look().hasText(text); })) throw std::runtime_error("\"" + text + "\" has not come");
}

void Player::untilGone(const std::string& text) {
    if (!await([&] { return !look().hasText(text); }, 5)) throw std::runtime_error("\"" + text + "\" is still there");
}

// Three looks in a row must find a low frame rate; one high look starts the count again. The count
// lives on between the two waits, so if the picture is still calm after the indicator, the second
// wait ends at its first look. The first wait's result is dropped, as the second one decides.
// Before the application has started there are no signals to listen to, hence the check in
// between.
bool Player::rest() {
    int still = 0;
    const auto isAtRest = [&] {
        still = _game.get_stage().get_frameRate() <= RESTING_RATE ? still + 1 : 0;
        return still > 2;
    };
    await(isAtRest, 10);
    if (_game.hasStarted()) outwaitIndicator();
    return await(isAtRest, 10);
}

// A circle counts if part of it is in view and it isn't marked as allowed to wait long. Failing
// that, the middle of the stage is probed for an indicator that is still transparent.
bool Player::isKeptWaiting() const {
    const auto isCircle = [](const Sight::Thing& thing) {
        return thing.as<LoadingCircle>() && !thing.inView().isEmpty() && !(thing.allowed & Flaw::longWait);
    };
    if (std::ranges::any_of(look().get_things(), isCircle)) return true;
    Stage& stage = _game.get_stage();
    // the indicator already takes touches, but isn't visible yet
    const auto* const blind = around<LoadingUI>(stage.hitTest(stage.localBounds().center()));
    return blind && blind->get_alpha() == 0;
}

// Gives the indicator rounds of two seconds each. A round ends well once the indicator is gone or
// the HTTP service is busy. If neither happens, a request heard during the round earns another
// one, up to ten, so a chain of calls can take about 20 seconds before the complaint; a round
// without a request leads to it at once.
void Player::outwaitIndicator() {
    Ear request;
    _game.get<ApiCallRequestedSignal>().add(&request, &Ear::hear);
    const auto isExplained = [&] { return !isKeptWaiting() || _game.get<JsonHttpService>().isBusy(); };
    for (int round = 0; round < 10; ++round) {
        request.hasHeard = false;
        if (await(isExplained, PATIENCE)) return;
        if (!request.hasHeard) break;
    }
    _game.complaints.complain("In the picture: the loading indicator is still up two seconds after the last request");
}

// Unrest is a complaint and not an exception, so the picture is still checked afterwards. The
// layout must catch up first, or the check would judge views that aren't placed yet.
void Player::checkPicture() {
    if (!rest()) _game.complaints.complain("In the picture: the frame rate does not come to rest");
    catchUp();
    korvadia::checkPicture(_game.get_stage(), _game.complaints);
}

// Tapping

void Player::tap(const std::vector<Point>& fingers, double seconds) {
    // Only the first finger's place is probed. The result is ignored: after a second the touch
    // happens anyway.
    await([&] { return Sight::isTaken(_game.get_stage().hitTest(fingers.front())); }, 1);
    touch(fingers, seconds);
}

// The second touch goes past tap, whose wait could stretch the pause between the two.
void Player::tapTwice(Point at) {
    tap({at});
    _game.pass(0.2);
    touch({at}, 0.05);
}

// Finding

// Waits until `find` gives a place that stands still. Something on its way out may cover the place at first, and a
// player would wait for that, too.
Point Player::whenStill(const std::function<std::optional<Point>()>& find, const std::function<std::string()>& why,
                        double seconds) {
    // Holds the latest find. A place is still if two looks in a row agree on it, or if the frame
    // rate is low, in which case one look is enough.
    std::optional<Point> place;
    const auto isStill = [&] {
        const auto before = std::exchange(place, find());
        return place && (place == before || _game.get_stage().get_frameRate() <= RESTING_RATE);
    };
    // When time runs out, a place that was found but kept moving is still returned. It throws if
    // the last look found nothing.
    if (!await(isStill, seconds) && !place) throw std::runtime_error(why());
    return *place;
}

// A text that equals the wanted one comes before a text that only contains it.
Point Player::placeOfText(const std::string& wanted) {
    // The partition is stable, so texts of equal rank keep the order of the sight. The first whose
    // middle can be touched wins, and a covered one is passed over.
    const auto find = [&]() -> std::optional<Point> {
        const Sight sight = look();
        auto texts = sight.texts(wanted);
        std::ranges::stable_partition(texts, [&](auto* text) { return Sight::textOf(*text) == wanted; });
        for (auto* text : texts)
            if (const Point middle = text->inView().center();
                sight.isHit(*text, middle) || isOnButton(sight, *text, _game.get_stage().hitTest(middle)))
                return middle;
        return std::nullopt;
    };
    return whenStill(find, [&] {
        return "\"" + wanted + "\" " + (look().hasText(wanted) ? "can't be touched" : "is not to be seen");
    });
}

Point Player::placeOfName(const std::string& name) {
    const auto find = [&]() -> std::optional<Point> {
        const Sight sight = look();
        // The loop goes on after a hit, so of several things with this name the last touchable one
        // in the list is taken.
        std::optional<Point> found;
        for (auto& thing : sight.get_things()) {
            if (thing.view->get_name() != name) continue;
            const Rect inView = thing.view->boundsIn(nullptr).intersected(thing.room);
            if (!inView.isEmpty() && sight.isHit(thing, inView.center())) found = inView.center();
        }
        return found;
    };
    return whenStill(find, [&] { return "nothing named " + name + " can be touched"; });
}

Point Player::placeOfLink(const std::string& word) {
    const auto find = [&]() -> std::optional<Point> {
        const Sight sight = look();
        for (const auto* const thing : sight.texts(word)) {
            const auto& text = *thing->as<Text>();
            // Aims at a single character of the word, as the middle of the whole text may lie
            // outside the link. The box is in the text's own coordinates and has to be turned into
            // a place on the stage.
            const auto letter = text.get_characterBox(int(textPosition(text.get_plainText(), word)) + 1);
            if (!letter) continue;
            if (const Point middle = text.toStage(letter->center()); sight.isHit(*thing, middle)) return middle;
        }
        return std::nullopt;
    };
    return whenStill(find, [&] { return "no text with \"" + word + "\" can be touched"; });
}

// Following the guide

std::optional<Point> Player::placeOfGuide() const {
    // An open pop-up comes first and hides the guide: with exactly one enabled, touchable button
    // it gives that button, otherwise nothing. Without a pop-up, the last button that lies wholly
    // within the light's hole is taken, or else the middle of the hole.
    const Sight sight = look();
    const auto& things = sight.get_things();
    const auto* const popUp = sight.find<PopUpScreen>();
    const auto* const light = sight.find<GuidanceShadingUi>();
    // A hole as large as the window lights everything, and so points at nothing.
    const bool pointsSomewhere = light && light->get_hole() != _game.get_stage().get_windowArea();
    const Rect seen = pointsSomewhere ? light->get_hole() : Rect();
    std::vector<Point> ofPopUp, inLight;
    for (const auto& thing : things) {
        const Point middle = thing.inView().center();
        const auto* const button = thing.as<Button>();
        if (!button || !button->get_isEnabled() || !sight.isHit(thing, middle)) continue;
        if (popUp && isIn(button, popUp)) ofPopUp.push_back(middle);
        if (seen.intersected(thing.place) == thing.place) inLight.push_back(middle);
    }
    if (popUp) return ofPopUp.size() == 1 ? std::optional(ofPopUp.front()) : std::nullopt;
    if (!inLight.empty()) return inLight.back();
    if (seen.isEmpty()) return std::nullopt;
    const auto* const touched = _game.get_stage().hitTest(seen.center());
    const auto shade = std::ranges::find(things, light, &Sight::Thing::view);
    // The hole's middle is no use if a touch there would reach the shade itself or something after
    // it in the list.
    const bool isCovered = std::ranges::count(shade, things.end(), touched, &Sight::Thing::view) > 0;
    return isCovered ? std::nullopt : std::optional(seen.center());
}

void Player::follow(double seconds) {
    tap({whenStill([&] { return placeOfGuide(); },
                   [] { return "neither a pop-up nor the guide shows a newcomer what to tap"; }, seconds)});
    rest();
}

// Entering and leaving

bool Player::isInWorld() const {
    // hasStarted has to come first, as get throws before the application is wired.
    return _game.hasStarted() && _game.get<LoginManager>().get_currentCredentials() && !look().find<LoginScreen>();
}

void Player::enter() {
    if (isInWorld()) throw std::runtime_error("the player is in a world: log out first");
    if (!await([&] { return isInWorld() || look().find<LoginScreen>(); }))
        throw std::runtime_error("the login has not come");
    if (isInWorld()) {  // the stored login has entered the world
        rest();
        return;
    }
    // Listens before the login begins, or a quick first view could pass unheard.
    Ear firstView;
    _game.get<InitialViewInitializedSignal>().add(&firstView, &Ear::hear);
    auto& flow = _game.get<LoginFlow>();
    const auto mustChoose = [&] { return flow.get_step() == LoginFlow::Step::playerWorldSelection; };
    // A login that is already running, such as one with stored credentials, isn't begun a second
    // time.
    if (!_game.get<LoginManager>().get_isUnderWay()) _game.inTurn([&] { logIn(); });
    // The result is ignored here, since the wait for the first view further down decides whether
    // entering failed.
    await([&] { return firstView.hasHeard || mustChoose(); });
    if (!firstView.hasHeard && mustChoose() && !flow.get_worlds().empty()) {
        const auto worlds = flow.get_worlds();
        // Prefers a world marked as played on, and falls back to the first. The list was found not
        // to be empty above.
        const auto own = std::ranges::find_if(worlds, [](auto& world) { return world->isPlayingOn; });
        _game.inTurn([&] { flow.chooseWorld(own == worlds.end() ? *worlds.front() : **own); });
    }
    if (!await([&] { return firstView.hasHeard; })) throw std::runtime_error("the world's first view has not come");
    rest();
}

// Prefers the world's own player, then a guest stored on the device, and makes a new guest if
// there is neither.
void Player::logIn() {
    auto& flow = _game.get<LoginFlow>();
    if (const auto& player = _game.world.player)
        flow.login(player->name, player->password);
    else if (flow.get_hasStoredGuest())
        flow.playAsStoredGuest();
    else
        flow.playAsNewGuest();
}

// Navigates by itself only if the place has no way. Otherwise the caller must have walked that way
// before, and this just waits up to ten seconds for the view to appear.
void Player::open(const Place& place) {
    std::optional<Miss> missed;
    if (place.way.empty())
        _game.inTurn([&] {
            // An error that leaves a task counts as uncaught in the game. So a Miss is caught
            // inside, carried out in `missed` and thrown again for the caller.
            try {
                place.go(_game);
            } catch (const Miss& miss) {
                missed = miss;
            }
        });
    if (missed) throw *missed;
    const auto isThere = [&] {
        return std::ranges::any_of(look().get_things(),
                                   [&](auto& thing) { return plainNameOf(typeid(*thing.view)) == place.view; });
    };
    if (!await(isThere, 10)) throw std::runtime_error(place.name + " has not come");
    rest();
}

}  // namespace korvadia
