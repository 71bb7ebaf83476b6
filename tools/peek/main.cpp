// Plays the game by a script, without a display, and saves what it sees.

#include <cstdio>
#include <fstream>
#include <functional>
#include <iostream>
#include <map>

#include "playtest/PracticeGame.h"
#include "playtest/Script.h"

using namespace korvadia;

namespace {

constexpr const char* USAGE =
    "peek [--as desktop|android|ios] [--size 640x1136] [--dpi 320] [--lang de] [--world FILE] SCRIPT OUTDIR\n";

struct Order {
    PracticeGameSettings settings;
    std::string script, folder;
};

// False: it makes no sense.
bool read(int count, char** words, Order& order) {
    const std::map<std::string, std::function<bool(const std::string&)>> options{
        {"--as",
         [&](const std::string& value) {
             order.settings.platform = value;
             return value == "desktop" || value == "android" || value == "ios";
         }},
        {"--size",
         [&](const std::string& value) {
             return std::sscanf(value.c_str(), "%dx%d", &order.settings.width, &order.settings.height) == 2 &&
                    order.settings.width > 0 && order.settings.height > 0;
         }},
        {"--dpi", [&](const std::string& value) { return (order.settings.dpi = std::atof(value.c_str())) > 0; }},
        {"--lang", [&](const std::string& value) { return !(order.settings.language = value).empty(); }},
        {"--world", [&](const std::string& value) { return !(order.settings.practice.state = value).empty(); }},
    };
    int at = 1;
    for (; at + 1 < count && words[at][0] == '-'; at += 2) {
        const auto option = options.find(words[at]);
        if (option == options.end() || !option->second(words[at + 1])) return false;
    }
    if (count - at != 2) return false;
    order.script = words[at];
    order.folder = words[at + 1];
    return true;
}

int play(const Order& order) {
    std::ifstream lines(order.script);
    if (!lines) throw std::runtime_error("can't read " + order.script);
    PracticeGame game(order.settings);
    Script script(game, std::cout, order.folder);
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        try {
            script.run(line);
        } catch (const std::exception& error) {
            std::cout.flush();
            std::cerr << order.script << ":" << number << ": " << line << ": " << error.what() << "\n";
            script.saveFrame("failed.png");
            return 1;
        }
    }
    return 0;
}

}  // namespace

int main(int count, char** words) {
    Order order;
    if (!read(count, words, order)) return std::fputs(USAGE, stderr), 1;
    try {
        return play(order);
    } catch (const std::exception& error) {
        std::cerr << "peek: " << error.what() << "\n";
        return 1;
    }
}
