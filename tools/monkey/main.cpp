// Plays at random. The steps are kept as a script for peek, even if the game crashes. Ends with 1 when anything is
// wrong.

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>

#include "playtest/monkey/Monkey.h"

using namespace korvadia;

int main(int count, char** words) {
    unsigned seed = 0;
    int steps = 0;
    if (count != 4 || std::sscanf(words[1], "%u", &seed) != 1 || std::sscanf(words[2], "%d", &steps) != 1)
        return std::fputs("monkey SEED STEPS OUTDIR\n", stderr), 1;
    const std::string folder = std::string(words[3]) + "/" + words[1];
    std::filesystem::create_directories(folder);
    std::ofstream diary(folder + "/script");
    std::cout << "Seed " << seed << " is played again by " << folder << "/script" << std::endl;

    Monkey monkey(Monkey::settingsFor(seed), seed, diary, folder);
    const std::string wrong = monkey.play(steps);
    std::cout << "Reached:";
    for (auto& screen : monkey.get_reached()) std::cout << " " << screen;
    std::cout << "\nOrders: " << monkey.countOrders();
    std::cout << "\nScreens:";
    for (auto& screen : Monkey::allScreens()) std::cout << " " << screen;
    std::cout << "\n" << wrong;
    return wrong.empty() ? 0 : 1;
}
