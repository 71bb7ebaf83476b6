/*
 * Carries out a test script line by line: the first word is a command, and the rest are its
 * arguments. run splits off the command, obey looks it up and calls the Player or the game, and
 * attempt turns an error into a report with the visible texts and a picture. Opening a place runs
 * further script lines, so these calls nest. Arguments are eaten from the front of Words, which
 * makes the order of reading part of the syntax.
 */
#include "playtest/Script.h"

#include <filesystem>
#include <iomanip>
#include <map>
#include <sstream>
#include <stdexcept>

#include "core/ClassName.h"
#include "core/Text.h"
#include "messages/LogoutSignals.h"
#include "models/town/TownModel.h"
#include "playtest/Places.h"
#include "playtest/PracticeGame.h"
#include "practice/Sayings.h"
#include "stage/Text.h"

namespace korvadia {

namespace {

[[noreturn]] void refuse(const std::string& why) { throw std::runtime_error(why); }

// Thrown when the failure has been printed already.
struct FailedStep : std::runtime_error {
    using runtime_error::runtime_error;
};

}  // namespace

// The words of a line. A word in quotes may contain blanks.
struct Script::Words {
    explicit Words(const std::string& line) : rest(line) {}

    bool isEmpty() {
        // If nothing but blanks is left, the search gives npos, and the minimum makes that the
        // whole length, so `rest` becomes empty.
        rest.erase(0, std::min(rest.size(), rest.find_first_not_of(" \t\r")));
        return rest.empty();
    }
    bool beginsWith(char sign) { return !isEmpty() && rest[0] == sign; }
    std::string next(const char* what) {
        if (isEmpty()) refuse(std::string("there is no ") + what);
        const bool quoted = rest[0] == '"';
        // A quoted word runs to the last quotation mark in the line. So it may contain quotation
        // marks itself, but must be the last quoted word there.
        const auto end = quoted ? rest.rfind('"') : rest.find_first_of(" \t\r");
        if (quoted && end == 0) refuse("a quotation mark is missing");
        // The two characters \n in a quoted word become a line break, as a script line can't hold
        // a real one.
        const std::string word = quoted ? replaceAll(rest.substr(1, end - 1), "\\n", "\n") : rest.substr(0, end);
        rest.erase(0, quoted ? end + 1 : end);
        return word;
    }
    std::string text() { return next("text"); }
    // Reads one number or two in this form.
    Point numbers(const char* form, int count, const char* what) {
        // The added semicolon marks the end: the first character that fits no number must be this
        // one. "320,480" becomes "320,480;" with the semicolon at index 7 of 8, and two numbers
        // are read. "320a" fails the first test, and "320" as a place fails the count.
        const std::string word = next(what) + ";";
        Point read;
        const bool isWhole = word.find_first_not_of("0123456789+-.,x") == word.size() - 1;
        if (!isWhole || std::sscanf(word.c_str(), form, &read.x, &read.y) != count)
            refuse("\"" + word.substr(0, word.size() - 1) + "\" is no " + what);
        return read;
    }
    // The word must be followed by a blank, so a longer word that merely starts the same isn't
    // taken.
    bool take(const std::string& word) {
        const bool isThere = !isEmpty() && rest.starts_with(word + ' ');
        if (isThere) rest.erase(0, word.size());
        return isThere;
    }
    double number(const char* what) { return numbers("%lf", 1, what).x; }
    Point point(const char* what = "place like 320,480") { return numbers("%lf,%lf", 2, what); }
    Point size() { return numbers("%lfx%lf", 2, "size like 1920x1080"); }

    std::string rest;
};

// The reverse of what Words::next does with line breaks, which keeps a text on one line of the
// report.
std::string Script::quoted(const std::string& text) { return '"' + replaceAll(text, "\n", "\\n") + '"'; }

void Script::runAll(const std::string& lines) {
    std::istringstream all(lines);
    for (std::string line; std::getline(all, line);) run(line);
}

// Blank lines and those starting with # do nothing. The step is copied before its words are eaten,
// so a failure can name the whole line. Words left over after the command are an error, too.
void Script::run(const std::string& line) {
    Words words(line);
    if (words.isEmpty() || words.beginsWith('#')) return;
    attempt(std::string(words.rest), [&] {
        player.catchUp();
        obey(words.next("command"), words);
        if (!words.isEmpty()) refuse("\"" + words.rest + "\" is too much");
    });
}

void Script::attempt(const std::string& step, const std::function<void()>& work) {
    try {
        work();
    } catch (const FailedStep&) {
        // Steps nest when a place's own lines are run. The innermost step has already described
        // the failure, so the outer ones pass it on unchanged. This handler must stand before the
        // general one, which would catch it as well.
        throw;
    } catch (const std::exception& error) {
        throw FailedStep(step + ": " + error.what() + "\n" + circumstances());
    }
}

void Script::obey(const std::string& command, Words& words) {
    const auto drag = [&](bool throws) {
        // Read in a statement of its own, since C++ doesn't fix the order in which the arguments
        // of a call are evaluated. Reading both there could swap start and end.
        const Point from = words.point();
        player.drag(from, words.point(), throws);
    };
    const auto atPlace = [&](void (Hands::*act)(Point, double), const char* what) {
        const Point place = words.point();
        (player.*act)(place, words.number(what));
    };
    // Built anew for each command, as the entries refer to the words of this line. An entry reads
    // its arguments when it is called, so the commands not chosen eat nothing.
    const std::map<std::string_view, std::function<void()>> commands{
        {"enter", [&] { player.enter(); }},
        {"open", [&] { open(words.next("screen")); }},
        {"wait", [&] { _game.pass(words.number("time")); }},
        {"rest", [&] { player.rest(); }},
        {"until", [&] { player.until(words.text()); }},
        {"gone", [&] { player.untilGone(words.text()); }},
        {"tap", [&] { player.tap(find(words)); }},
        {"link", [&] { player.tap({player.placeOfLink(words.text())}); }},
        {"twice", [&] { player.tapTwice(find(words).front()); }},
        {"follow", [&] { player.follow(); }},
        {"hold", [&] { player.tap(find(words), 1); }},
        {"drag", [&] { drag(false); }},
        {"throw", [&] { drag(true); }},
        {"pinch", [&] { atPlace(&Hands::pinch, "factor"); }},
        {"wheel", [&] { atPlace(&Hands::wheel, "number of notches"); }},
        {"type", [&] { player.type(words.text()); }},
        {"paste", [&] { player.paste(words.text()); }},
        {"key", [&] { player.key(words.next("key")); }},
        {"back",
         [&] {  // waits first, as a tap does
             Stage& stage = _game.get_stage();
             player.await([&] { return Sight::isTaken(stage.hitTest(stage.localBounds().center())); }, 1);
             player.key("back");
         }},
        {"resize", [&] { player.resize(words.size()); }},
        {"background", [&] { player.setActive(false); }},
        {"foreground", [&] { player.setActive(true); }},
        {"logout", [&] { _game.inTurn([&] { _game.get<WorldLogoutSignal>().dispatch(); }); }},
        {"town",
         [&] {
             auto& towns = _game.get<TownModel>();
             // Counts from 0. The town is looked up outside the task, so that an error here fails
             // the step and isn't taken for an uncaught one of the game.
             const auto town = towns.get_townList().at(toInt(words.number("place among his towns")));
             _game.inTurn([&] { towns.set_activeTown(town); });
         }},
        {"fault", [&] { addFault(words); }},
        {"try", [&] { tryOut(words); }},
        {"check", [&] { player.checkPicture(); }},
        {"shot", [&] { player.checkPicture(), saveFrame(words.next("file")); }},
        {"glimpse", [&] { saveFrame(words.next("file")); }},
        {"tree", [&] { printTree(_game.get_stage(), 0); }},
        {"screens",
         [&] {
             for (auto& place : placesIn(_game)) _out << place.name << "\n";
         }},
        {"texts",
         [&] {
             for (auto& text : visibleTexts()) _out << placeText(text.place) << "  " << text.text << "\n";
         }},
        {"sounds",
         [&] {
             for (const auto& sound : _game.takeSounds()) _out << sound << "\n";
         }},
        {"calls",
         [&] {
             for (auto& call : _game.servers.takeCalls())
                 _out << call.server << "  " << call.name << "  " << call.params << "  " << call.status << "\n";
         }},
    };
    if (!commands.contains(command)) refuse("there is no command \"" + command + "\"");
    commands.at(command)();
}

// Lets a command fail without failing the script. The unread words are dropped, or run would
// refuse them as too much. Just runtime errors are forgiven, a FailedStep from a nested line among
// them; a logic_error, such as that of a game that hasn't started, still fails the step.
void Script::tryOut(Words& words) {
    try {
        obey(words.next("command"), words);
    } catch (const std::runtime_error&) {
        words.rest.clear();
    }
}

std::string Script::said(const std::string& english) {
    std::string text;
    // The id of the market with a 1 names the world: "de" asks for "de1". The text is returned
    // right after the visit, so the function has to run before visit returns.
    _game.servers.visit(_game.settings.language + "1",
                        [&](practice::World& world) { text = practice::saidIn(world, english); });
    return text;
}

// Tries the forms that have a mark of their own first, since whatever is left is read as
// coordinates. Just coordinates can give several fingers: "100,200 300,200" puts down two. The
// result holds at least one point, on which `twice` relies.
std::vector<Point> Script::find(Words& words) {
    if (words.take("said")) return {player.placeOfText(said(words.text()))};
    if (words.beginsWith('"')) return {player.placeOfText(words.text())};
    if (words.beginsWith('#')) return {player.placeOfName(words.next("name").substr(1))};
    std::vector<Point> fingers{words.point("\"text\" in quotes, #name or place like 320,480")};
    while (!words.isEmpty()) fingers.push_back(words.point());
    return fingers;
}

// First the lines of the place's way are run, then the player opens it or waits for it, and last
// come the lines that follow the arrival. Without such lines the player has already come to rest
// in open.
void Script::open(const std::string& name) {
    if (!_game.hasStarted()) refuse("the game has not started: enter first");
    const Place place = placeNamed(name);
    runAll(place.way);
    player.open(place);
    if (place.then.empty()) return;
    runAll(place.then);
    player.rest();
}

// The order in the line is fixed: the kind, then the value if this kind takes one, and last the
// call, which may be left out. "none" removes the faults set so far and reads nothing more.
void Script::addFault(Words& words) {
    practice::Fault fault{};
    const std::string kind = words.next("fault");
    if (kind == "none") return _game.servers.clearFaults();
    // The function writes the kind into the fault and tells whether it knows the name, so the
    // tests below depend on it.
    if (!practice::faultKindNamed(kind, fault.kind)) refuse("there is no fault \"" + kind + "\"");
    if (fault.kind == practice::Fault::Delay) fault.milliseconds = static_cast<int>(words.number("time"));
    if (fault.kind == practice::Fault::Repeat) fault.times = static_cast<int>(words.number("number of answers"));
    if (fault.kind == practice::Fault::Spoil || fault.kind == practice::Fault::Huge)
        fault.seed = static_cast<unsigned>(words.number("seed"));
    if (fault.kind == practice::Fault::Withhold) fault.record = words.next("kind of record");
    if (!words.isEmpty()) fault.call = words.next("call");
    _game.servers.add(fault);
}

std::vector<Script::VisibleText> Script::visibleTexts() const {
    const Sight sight = player.look();
    std::vector<VisibleText> texts;
    // Inserting at the front reverses the order of the sight.
    for (auto* text : sight.texts()) texts.insert(texts.begin(), {Sight::textOf(*text), text->view, text->place});
    return texts;
}

std::string Script::saveFrame(const std::string& name) {
    // An absolute name replaces the folder, as joining paths does in the standard library. Folders
    // missing on the way are made before the picture is saved.
    const auto path = (std::filesystem::path(_folder) / name).lexically_normal();
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path());
    player.catchUp();
    _game.get_stage().savePicture(path);
    return path;
}

// The picture has a fixed name, so a later failure in the same folder overwrites it.
std::string Script::circumstances() {
    std::string texts;
    for (auto& text : visibleTexts()) texts += " " + quoted(text.text);
    return "  on show:" + texts + "\n  picture: " + saveFrame("failed.png");
}

// Goes depth first, with two blanks per level. Hidden views are printed with their children, which
// helps to find out why something isn't in sight.
void Script::printTree(DisplayObject& view, int depth) const {
    _out << std::string(depth * 2, ' ') << classNameOf(view);
    if (!view.get_name().empty()) _out << " #" << view.get_name();
    _out << "  " << placeText(view.boundsIn(nullptr));
    if (!view.get_visible()) _out << "  hidden";
    if (view.get_alpha() < 1) _out << "  alpha " << std::setprecision(2) << view.get_alpha();
    if (const auto* const text = dynamic_cast<const Text*>(&view)) _out << "  \"" << text->get_plainText() << "\"";
    _out << "\n";
    for (auto* child : childrenOf(view)) printTree(*child, depth + 1);
}

}  // namespace korvadia
