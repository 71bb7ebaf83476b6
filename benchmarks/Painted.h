#pragma once

#include <algorithm>
#include <ctime>

#include "controls/Scroller.h"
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

// The best frame of scrolling to and fro, from where the list stands.
inline double scrolledMs(PracticeGame& game, Scroller& list) {
    double best = 1e9, position = list.get_verticalScrollPosition(), way = 17;
    for (int run = 0; run < 12; ++run, way = -way)
        best = std::min(best, paintedMs(game, 30, [&] { list.set_verticalScrollPosition(position += way); }));
    return best;
}

}  // namespace korvadia::bench
