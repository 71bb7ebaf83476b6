#include "playtest/Script.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <iomanip>
#include <ostream>
#include <stdexcept>

#include "controls/TextInput.h"
#include "controls/TextRenderer.h"
#include "core/ClassName.h"
#include "device/Keys.h"
#include "playtest/PracticeGame.h"
#include "stage/Text.h"

namespace korvadia {

namespace {

constexpr double LONGEST_WAIT = 30;  // seconds of game time
constexpr double PATIENCE = 1;

[[noreturn]] void refuse(const std::string& why) { throw std::runtime_error(why); }

bool isIn(const DisplayObject* view, const DisplayObject* outer) {
    while (view && view != outer) view = view->get_parent();
    return view;
}

// What the player takes a text for: the button or row around it.
const DisplayObject* thingAround(const DisplayObject* text) {
    const DisplayObject* thing = text;
    do thing = thing->get_parent();
    while (thing && (dynamic_cast<const TextRenderer*>(thing) || !dynamic_cast<const Control*>(thing)));
    return thing ? thing : text;
}

template <class Visit>
void eachVisible(DisplayObject& view, const Visit& visit) {
    if (!view.get_visible() || view.get_alpha() <= 0) return;
    visit(view);
    if (auto* const container = dynamic_cast<Container*>(&view))
        for (int i = 0; i < container->numChildren(); ++i) eachVisible(*container->childAt(i), visit);
}

std::string placeText(const Rect& place) {
    return std::to_string(std::lround(place.x)) + "," + std::to_string(std::lround(place.y)) + " " +
           std::to_string(std::lround(place.width)) + "x" + std::to_string(std::lround(place.height));
}

}  // namespace

// The words of a line; one in quotes may hold blanks.
struct Script::Words {
    explicit Words(const std::string& line) : rest(line) {}

    bool isEmpty() {
        rest.erase(0, std::min(rest.size(), rest.find_first_not_of(" \t\r")));
        return rest.empty();
    }
    bool isQuoted() { return !isEmpty() && rest[0] == '"'; }
    std::string next(const char* what) {
        if (isEmpty()) refuse(std::string("there is no ") + what);
        const bool quoted = rest[0] == '"';
        const auto end = quoted ? rest.rfind('"') : rest.find_first_of(" \t\r");
        if (quoted && end == 0) refuse("a quotation mark is missing");
        const std::string word = quoted ? rest.substr(1, end - 1) : rest.substr(0, end);
        rest.erase(0, quoted ? end + 1 : end);
        return word;
    }
    double number(const char* what) {
        const std::string word = next(what);
        std::size_t end = 0;
        try {
            const double value = std::stod(word, &end);
            if (end == word.size()) return value;
        } catch (const std::logic_error&) {
        }
        refuse("\"" + word + "\" is no " + what);
    }
    Point point() {
        const std::string word = next("place");
        double x = 0, y = 0;
        char over = 0;
        if (std::sscanf(word.c_str(), "%lf,%lf%c", &x, &y, &over) != 2)
            refuse("\"" + word + "\" is no place like 320,480");
        return {x, y};
    }

    std::string rest;
};

void Script::run(const std::string& line) {
    Words words(line);
    if (words.isEmpty() || words.rest[0] == '#') return;
    const std::string command = words.next("command");
    if (command == "wait")
        _game.pass(words.number("time"));
    else if (command == "until")
        until(words.next("text"));
    else if (command == "tap")
        touch(find(words), 0.05);
    else if (command == "hold")
        touch(find(words), 1);
    else if (command == "drag") {
        const Point from = words.point();
        drag(from, words.point());
    } else if (command == "pinch") {
        const Point centre = words.point();
        pinch(centre, words.number("factor"));
    } else if (command == "type")
        type(words.next("text"));
    else if (command == "key")
        key(words.next("key"));
    else if (command == "shot")
        saveFrame(words.next("file"));
    else if (command == "texts")
        printTexts();
    else if (command == "tree")
        printTree(_game.get_stage(), 0);
    else if (command == "calls")
        printCalls();
    else
        refuse("there is no command \"" + command + "\"");
    if (!words.isEmpty()) refuse("\"" + words.rest + "\" is too much");
}

std::vector<Script::VisibleText> Script::visibleTexts() const {
    std::vector<VisibleText> texts;
    const Rect stage = _game.get_stage().localBounds();
    eachVisible(_game.get_stage(), [&](DisplayObject& view) {
        const auto* const text = dynamic_cast<const Text*>(&view);
        if (!text || text->get_plainText().empty()) return;
        const Rect place = view.boundsIn(nullptr);
        if (!place.intersected(stage).isEmpty()) texts.push_back({text->get_plainText(), &view, place});
    });
    return texts;
}

bool Script::isShown(const std::string& part) const {
    return std::ranges::any_of(visibleTexts(), [&](auto& text) { return text.text.find(part) != std::string::npos; });
}

void Script::until(const std::string& text) {
    _game.loop.settle();
    for (double waited = 0; !isShown(text); waited += 0.1) {
        if (waited >= LONGEST_WAIT) refuse("\"" + text + "\" has not come");
        _game.pass(0.1);
    }
}

Point Script::find(Words& words) const {
    _game.get_stage().validate.dispatch();  // what has just come has its place then
    if (words.isQuoted()) return placeOfText(words.next("text"));
    if (words.isEmpty() || words.rest[0] != '#') return words.point();
    const std::string name = words.next("name").substr(1);
    const DisplayObject* found = nullptr;
    eachVisible(_game.get_stage(), [&](DisplayObject& view) {
        if (view.get_name() == name) found = &view;
    });
    if (!found) refuse("there is nothing named " + name);
    return found->boundsIn(nullptr).center();
}

// What still covers it may be on its way out: a player would wait that long, too.
Point Script::placeOfText(const std::string& text) const {
    for (double waited = 0;; waited += 0.1) {
        const auto place = touchablePlace(text);
        if (place) return *place;
        if (waited >= PATIENCE)
            refuse("\"" + text + "\" " + (isShown(text) ? "can't be touched" : "is not to be seen"));
        _game.pass(0.1);
    }
}

// A text that is just this comes before one that only contains it.
std::optional<Point> Script::touchablePlace(const std::string& wanted) const {
    const auto texts = visibleTexts();
    for (const bool isWhole : {true, false}) {
        for (auto text = texts.rbegin(); text != texts.rend(); ++text) {
            if (isWhole ? text->text != wanted : text->text.find(wanted) == std::string::npos) continue;
            const Point middle = text->place.center();
            const auto* const touched = _game.get_stage().hitTest(middle);
            if (isIn(touched, thingAround(text->view)) || isIn(text->view, touched)) return middle;
        }
    }
    return std::nullopt;
}

void Script::move(int finger, int phase, Point at) {
    const Rect place = _game.get_stage().inWindow({at.x, at.y, 0, 0});
    PointerEvent event;
    event.id = finger;
    event.phase = static_cast<PointerEvent::Phase>(phase);
    event.x = static_cast<float>(place.x);
    event.y = static_cast<float>(place.y);
    event.time = _game.loop.processTime();
    _game.device.window.pointer.dispatch(event);
}

void Script::touch(Point at, double seconds) {
    move(1, PointerEvent::Began, at);
    _game.pass(seconds);
    move(1, PointerEvent::Ended, at);
    _game.pass(0.02);
}

void Script::drag(Point from, Point to) {
    constexpr int STEPS = 10;
    move(1, PointerEvent::Began, from);
    for (int i = 1; i <= STEPS; ++i) {
        _game.pass(0.02);
        const double part = static_cast<double>(i) / STEPS;
        move(1, PointerEvent::Moved, {from.x + (to.x - from.x) * part, from.y + (to.y - from.y) * part});
    }
    _game.pass(0.1);  // held still: no throw
    move(1, PointerEvent::Ended, to);
    _game.pass(0.02);
}

void Script::pinch(Point centre, double factor) {
    constexpr int STEPS = 10;
    constexpr double APART = 100;  // pixels from the centre, at the beginning or the end
    const double first = factor < 1 ? APART : APART / factor, last = first * factor;
    for (int i = 0; i <= STEPS; ++i) {
        const double away = first + (last - first) * i / STEPS;
        const int phase = i == 0 ? PointerEvent::Began : PointerEvent::Moved;
        move(1, phase, {centre.x - away, centre.y});
        move(2, phase, {centre.x + away, centre.y});
        _game.pass(0.02);
    }
    move(1, PointerEvent::Ended, {centre.x - last, centre.y});
    move(2, PointerEvent::Ended, {centre.x + last, centre.y});
    _game.pass(0.02);
}

void Script::type(const std::string& text) {
    if (!TextInput::get_focused()) refuse("no field has the focus");
    _game.device.window.text.dispatch({text});
    _game.pass(0.02);
}

void Script::key(const std::string& name) {
    const int code = name == "back" ? Key::Back : name == "return" ? Key::Return : name == "tab" ? Key::Tab : 0;
    if (!code) refuse("there is no key \"" + name + "\"");
    KeyEvent down{code, true}, up{code, false};
    _game.device.window.keyDown.dispatch(down);
    _game.device.window.keyUp.dispatch(up);
    _game.pass(0.02);
}

void Script::saveFrame(const std::string& name) {
    _game.get_stage().step(0);
    std::filesystem::create_directories(_folder);
    _game.get_stage().savePicture((std::filesystem::path(_folder) / name).string());
}

void Script::printTexts() const {
    for (auto& text : visibleTexts()) _out << placeText(text.place) << "  " << text.text << "\n";
}

void Script::printTree(DisplayObject& view, int depth) const {
    _out << std::string(depth * 2, ' ') << classNameOf(view);
    if (!view.get_name().empty()) _out << " #" << view.get_name();
    _out << "  " << placeText(view.boundsIn(nullptr));
    if (!view.get_visible()) _out << "  hidden";
    if (view.get_alpha() < 1) _out << "  alpha " << std::setprecision(2) << view.get_alpha();
    if (const auto* const text = dynamic_cast<const Text*>(&view)) _out << "  \"" << text->get_plainText() << "\"";
    _out << "\n";
    if (auto* const container = dynamic_cast<Container*>(&view))
        for (int i = 0; i < container->numChildren(); ++i) printTree(*container->childAt(i), depth + 1);
}

void Script::printCalls() {
    for (auto& call : _game.servers.takeCalls())
        _out << call.server << "  " << call.name << "  " << call.params << "  " << call.status << "\n";
}

}  // namespace korvadia
