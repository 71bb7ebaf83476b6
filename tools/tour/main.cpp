// Opens every screen on one device, and saves the pictures. Ends with 1 when anything is wrong. With "2/4" it is the
// second of four parts of a shorter tour, which opens only a few screens in a second world.

#include <cstdio>
#include <iostream>
#include <map>

#include "playtest/tour/Tour.h"

using namespace korvadia;

int main(int count, char** words) {
    const std::map<std::string, PracticeGameSettings> devices{
        {"small", {.platform = "android", .width = 320, .height = 480, .dpi = 160, .language = "de"}},
        {"phone", {.platform = "android", .width = 1080, .height = 2340, .dpi = 440, .language = "en"}},
        {"tablet", {.platform = "android", .width = 1536, .height = 2048, .dpi = 264, .language = "de"}},
        {"desktop", {.platform = "desktop", .width = 1920, .height = 1080, .dpi = 96, .language = "de"}},
    };
    if (count < 3 || count > 4 || !devices.contains(words[1]))
        return std::fputs("tour small|phone|tablet|desktop OUTDIR [NAME | 2/4]\n", stderr), 1;
    Tour tour{devices.at(words[1]), words[2]};
    if (count == 4 && std::sscanf(words[3], "%d/%d", &tour.part, &tour.parts) == 2)
        --tour.part, tour.worlds = {"empire"};
    else if (count == 4)
        tour.only = words[3];
    try {
        return tour.run(std::cout) ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << "tour: " << error.what() << "\n";
        return 1;
    }
}
