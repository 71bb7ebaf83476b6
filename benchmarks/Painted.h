#pragma once

#include <ctime>

#include "playtest/PracticeGame.h"
#include "stage/Stage.h"

namespace korvadia::bench {

// Processor time of the work and one painted frame, over many.
template <class Work>
double paintedMs(PracticeGame& game, int times, Work&& work) {
    const std::clock_t start = std::clock();
    for (int i = 0; i < times; ++i) {
        game.inTurn([&] {
            work();
            game.get_stage().step(0);
        });
        game.get_stage().pixelAt(0, 0);
    }
    return 1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC / times;
}

}  // namespace korvadia::bench
