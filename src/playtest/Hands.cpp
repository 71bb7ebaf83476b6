/*
 * Plays a player's input into a practice game: it dispatches pointer, wheel, key and text events
 * on the game's window and lets game time pass, so that the game can react. Points on the stage
 * are turned into window points first. Touches, drags and pinches are all built from move(), which
 * sends one event in a turn of its own.
 */
#include "playtest/Hands.h"

#include <map>
#include <stdexcept>

#include "controls/TextInput.h"
#include "playtest/PracticeGame.h"

namespace korvadia {

namespace {

constexpr int STEPS = 10;  // the steps in which a finger moves
constexpr int MOUSE = 0;

// A single letter or digit needs no entry in the map: "a" gives the code of "A", 65. Named keys
// must be in lower case, and an unknown name throws before key() has sent an event.
int codeOfKey(const std::string& name) {
    static const std::map<std::string, int> codes{
        {"back", Key::Back},     {"return", Key::Return},    {"tab", Key::Tab},   {"backspace", Key::Backspace},
        {"delete", Key::Delete}, {"space", Key::Space},      {"left", Key::Left}, {"right", Key::Right},
        {"up", Key::Up},         {"down", Key::Down},        {"home", Key::Home}, {"end", Key::End},
        {"pageup", Key::PageUp}, {"pagedown", Key::PageDown}};
    if (name.size() == 1 && std::isalnum(name[0])) return std::toupper(name[0]);
    if (!codes.contains(name)) throw std::runtime_error("there is no key \"" + name + "\"");
    return codes.at(name);
}

void wantFocus() {
    if (!TextInput::get_focused()) throw std::runtime_error("no field has the focus");
}

}  // namespace

int Hands::pointer() const { return _game.settings.platform == "desktop" ? MOUSE : 1; }

void Hands::passMoment() { _game.pass(0.02); }

void Hands::move(int finger, int phase, Point at) {
    const Rect place = _game.get_stage().inWindow({at.x, at.y, 0, 0});
    const PointerEvent event{finger, PointerEvent::Phase(phase), float(place.x), float(place.y),
                             _game.loop.processTime()};
    _game.inTurn([&] { _game.device.window.pointer.dispatch(event); });
}

// All fingers go down, rest for `seconds`, and then lift. A single one acts as pointer(), which
// may be the mouse, while several get the ids 1, 2 and so on.
void Hands::touch(const std::vector<Point>& fingers, double seconds) {
    for (const auto phase : {PointerEvent::Began, PointerEvent::Ended}) {
        for (std::size_t i = 0; i < fingers.size(); ++i)
            move(fingers.size() == 1 ? pointer() : static_cast<int>(i) + 1, phase, fingers[i]);
        _game.pass(phase == PointerEvent::Began ? seconds : 0.02);
    }
}

void Hands::drag(Point from, Point to, bool throws) {
    std::vector<Point> way;
    for (int i = 0; i <= STEPS; ++i) way.push_back(from + (to - from) * (double(i) / STEPS));
    dragAlong(way, throws);
}

// `way` needs at least one point. Unless the drag throws, the finger rests for a tenth of a second
// before it lifts.
void Hands::dragAlong(const std::vector<Point>& way, bool throws) {
    move(pointer(), PointerEvent::Began, way.front());
    for (std::size_t i = 1; i < way.size(); ++i) {
        passMoment();
        move(pointer(), PointerEvent::Moved, way[i]);
    }
    if (!throws) _game.pass(0.1);
    move(pointer(), PointerEvent::Ended, way.back());
    passMoment();
}

// Neither finger gets farther than APART from the centre: with a factor of 2 they go from 50 to
// 100 pixels, with 0.5 from 100 to 50.
void Hands::pinch(Point centre, double factor) {
    constexpr double APART = 100;  // the largest distance of each finger from the centre, in pixels
    const double first = factor < 1 ? APART : APART / factor, last = first * factor;
    const auto moveBoth = [&](int phase, double away) {
        move(1, phase, {centre.x - away, centre.y});
        move(2, phase, {centre.x + away, centre.y});
        passMoment();
    };
    moveBoth(PointerEvent::Began, first);
    for (int i = 1; i <= STEPS; ++i) moveBoth(PointerEvent::Moved, first + (last - first) * i / STEPS);
    moveBoth(PointerEvent::Ended, last);
}

void Hands::wheel(Point at, double notches) {
    const Rect place = _game.get_stage().inWindow({at.x, at.y, 0, 0});
    _game.inTurn([&] { _game.device.window.wheel.dispatch({float(place.x), float(place.y), 0, float(notches)}); });
    passMoment();
}

// The text is noted as the player's, so that the check for raw words in a picture lets it pass.
void Hands::type(const std::string& text) {
    wantFocus();
    _game.complaints.playerWrote(text);
    _game.inTurn([&] { _game.device.window.text.dispatch({text}); });
    passMoment();
}

// Sends no text event, but fills the clipboard and presses the keys for pasting.
void Hands::paste(const std::string& text) {
    wantFocus();
    _game.complaints.playerWrote(text);
    _game.device.window.set_clipboard(text);
    key("control+v");
}

// `name` is a copy, since isHeld() cuts the modifiers out of it. They must be gone before
// codeOfKey() looks: "shift+tab" becomes "tab" with shift held.
void Hands::key(std::string name) {
    const auto isHeld = [&](const std::string& modifier) {
        const auto at = name.find(modifier);
        if (at != name.npos) name.erase(at, modifier.size());
        return at != name.npos;
    };
    const Modifiers held{isHeld("shift+"), isHeld("control+")};
    KeyEvent down{codeOfKey(name), true, false, held}, up{down.code, false, false, held};
    _game.inTurn([&] { _game.device.window.keyDown.dispatch(down); });
    _game.inTurn([&] { _game.device.window.keyUp.dispatch(up); });
    passMoment();
}

void Hands::resize(Point size) {
    _game.device.window.resize(static_cast<int>(size.x), static_cast<int>(size.y));
    _game.loop.turn(0);  // in this turn the window tells its new size
    passMoment();
}

void Hands::setActive(bool isActive) {
    _game.inTurn([&] { _game.device.window.set_active(isActive); });
    passMoment();
}

}  // namespace korvadia
