/*
 * Takes and returns rooms of random sizes in an area of 200 x 200, and keeps its own map of the
 * occupied cells as an independent check. Each take must find its cells free and each return must
 * find them taken; at the end the whole area must be available in one piece.
 */
#include "stage/Shelves.h"

#include <gtest/gtest.h>

#include <random>

namespace korvadia {
namespace {

// Pictures of all sizes come and go. Each must have its own room, and at the end all the room must be free again.
TEST(Shelves, NeverGiveARoomTwice) {
    constexpr int size = 200;
    struct Taken {
        Shelves::Place at;
        int width, height;
    };
    Shelves shelves(size, size);
    std::vector<char> isTaken(size * size);
    std::vector<Taken> all;
    // A failed ASSERT leaves just this lambda, so the loop below has to ask for HasFatalFailure
    // itself.
    const auto fill = [&](const Taken& taken, bool take) {
        for (int y = taken.at.y; y < taken.at.y + taken.height; ++y)
            for (int x = taken.at.x; x < taken.at.x + taken.width; ++x) {
                ASSERT_TRUE(x < size && y < size);
                ASSERT_NE(bool(isTaken[y * size + x]), take);
                isTaken[y * size + x] = take;
            }
    };
    // The fixed seed gives the same sequence in each run, so a failure can be repeated.
    std::mt19937 random(7);
    int found = 0;
    for (int round = 0; round < 5000 && !HasFatalFailure(); ++round) {
        if (!all.empty() && random() % 2) {
            // Brings a random room to the end, where it can be removed without moving the others.
            std::swap(all[random() % all.size()], all.back());
            fill(all.back(), false);
            shelves.giveBack(all.back().at, all.back().width);
            all.pop_back();
            continue;
        }
        const int width = 1 + random() % 60, height = 1 + random() % 40;
        if (const auto at = shelves.take(width, height)) {
            all.push_back({*at, width, height});
            fill(all.back(), true);
            ++found;
        }
    }
    // Shelves that refuse nearly everything would pass the checks above, but not this one.
    EXPECT_GT(found, 2000);
    for (auto& taken : all) shelves.giveBack(taken.at, taken.width);
    EXPECT_TRUE(shelves.isEmpty());
    // The largest room fits only if the free pieces have been joined again, and then not even one
    // cell is left.
    EXPECT_TRUE(shelves.take(size, size));
    EXPECT_FALSE(shelves.take(1, 1));
}

}  // namespace
}  // namespace korvadia
