// Plays the game by a script, without a display, and saves what it sees. Ends with 1 on a step that fails, and
// on any complaint.

#include <cstdio>
#include <ctime>
#include <fstream>
#include <functional>
#include <iostream>
#include <map>

#include "playtest/PracticeGame.h"
#include "playtest/Script.h"

using namespace korvadia;

namespace {

constexpr const char* USAGE =
    "peek [--as desktop|android|ios|notch|tablet] [--size 640x1136] [--dpi 320] [--lang de] [--world NAME|FILE]\n"
    "     [--keep FOLDER] SCRIPT|- OUTDIR\n"
    "--keep  plays just before now, and leaves state.json and device/ there for the real programs to go on with\n";

// An empty kept means that --keep wasn't given.
struct Order {
    PracticeGameSettings settings;
    std::string script, folder, kept;
};

// False: it makes no sense.
bool read(int count, char** words, Order& order) {
    // Each entry stores its value in the order and tells whether it is acceptable. They hold the
    // order by reference, which is fine as the map doesn't outlive this call.
    const std::map<std::string, std::function<bool(const std::string&)>> options{
        {"--as", [&](const std::string& value) { return order.settings.poseAs(value); }},
        {"--size",
         [&](const std::string& value) {
             // Both numbers must be read and be above zero: "640x" yields only one and is refused,
             // as is "0x480".
             return std::sscanf(value.c_str(), "%dx%d", &order.settings.width, &order.settings.height) == 2 &&
                    order.settings.width > 0 && order.settings.height > 0;
         }},
        {"--dpi", [&](const std::string& value) { return (order.settings.dpi = std::atof(value.c_str())) > 0; }},
        {"--lang", [&](const std::string& value) { return !(order.settings.language = value).empty(); }},
        {"--world", [&](const std::string& value) { return !(order.settings.world = value).empty(); }},
        {"--keep",
         [&](const std::string& value) {
             constexpr int headStart = 60;  // seconds: a script's time runs faster than the clock
             // The clock counts seconds and the setting takes milliseconds: at second 1000 the
             // game starts at 940000.
             order.settings.start = (std::time(nullptr) - headStart) * 1000;
             order.settings.storage = value + "/device";
             return !(order.kept = value).empty();
         }},
    };
    int at = 1;
    // Options come in pairs, so a value must follow. The first word without "--" ends them, which
    // lets a lone "-" through as the script.
    for (; at + 1 < count && std::string_view(words[at]).starts_with("--"); at += 2) {
        const auto option = options.find(words[at]);
        if (option == options.end() || !option->second(words[at + 1])) return false;
    }
    // Exactly the script and the folder must be left. In "peek --dpi 320 play out" the count is 5
    // and the loop stops at 3.
    if (count - at != 2) return false;
    order.script = words[at];
    order.folder = words[at + 1];
    return true;
}

// False: a step has failed.
bool playAll(Script& script, const std::string& file) {
    std::ifstream lines(file == "-" ? "/dev/stdin" : file);
    if (!lines) throw std::runtime_error("can't read " + file);
    std::string line;
    // Counts from 1, so that the message below names the line as an editor does.
    for (int number = 1; std::getline(lines, line); ++number) {
        try {
            script.run(line);
        } catch (const std::exception& error) {
            // The first failing step ends the script. The error is not passed on, so that play can
            // still report the complaints gathered so far.
            std::cerr << file << ":" << number << ": " << error.what() << "\n";
            return false;
        }
    }
    return true;
}

int play(const Order& order) {
    PracticeGame game(order.settings);
    Script script(game, std::cout, order.folder);
    const bool isPlayed = playAll(script, order.script);
    // The state is kept only if every step went well. Flushing here brings out a write error while
    // it can still be noticed; otherwise the stream would close silently.
    if (isPlayed && !order.kept.empty() && !(std::ofstream(order.kept + "/state.json") << game.servers.save()).flush())
        throw std::runtime_error("can't write into " + order.kept);
    const auto complaints = game.takeComplaints();
    std::cerr << report(complaints);
    // A script played to its end still gives 1 if there was a single complaint.
    return isPlayed && complaints.empty() ? 0 : 1;
}

}  // namespace

int main(int count, char** words) {
    Order order;
    if (!read(count, words, order)) return std::fputs(USAGE, stderr), 1;
    try {
        // What is thrown outside a step, such as for a script that can't be read, ends up below as
        // a message and a 1.
        return play(order);
    } catch (const std::exception& error) {
        std::cerr << "peek: " << error.what() << "\n";
        return 1;
    }
}
