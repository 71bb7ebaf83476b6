#pragma once

#include <algorithm>

#include "Machine.h"
#include "controls/Scroller.h"
#include "playtest/PracticeGame.h"
#include "stage/Stage.h"

namespace korvadia::bench {

// The processor time of the work and one painted frame, on average.
template <class Work>
double paintedMs(PracticeGame& game, int times, Work&& work) {
    return processorMs([&] {
               for (int i = 0; i < times; ++i) {
                   game.inTurn([&] {
                       work();
                       game.get_stage().step(0);
                   });
                   game.get_stage().pixelAt(0, 0);
               }
           }) /
           times;
}

// The processor time of the work, of the practice world's answer, and of the frame that shows it.
template <class Work>
double answeredMs(PracticeGame& game, Work&& work) {
    return processorMs([&] {
        game.inTurn(work);
        game.get_stage().requestFrame();
        game.inTurn([&] { game.get_stage().step(1); });
        game.get_stage().pixelAt(0, 0);
    });
}

// The best frame while the list scrolls to and fro from its present place.
inline double scrolledMs(PracticeGame& game, Scroller& list) {
    double best = 1e9, position = list.get_verticalScrollPosition(), way = 17;
    for (int run = 0; run < 12; ++run, way = -way)
        best = std::min(best, paintedMs(game, 30, [&] { list.set_verticalScrollPosition(position += way); }));
    return best;
}

}  // namespace korvadia::bench
