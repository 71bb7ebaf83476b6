#pragma once

#include <algorithm>
#include <set>
#include <utility>

#include "core/Callable.h"
#include "core/Timer.h"

namespace korvadia {

// When the server has called something too expensive, it doesn't report when the stocks have grown enough for it. So
// this class asks again when a price is covered, and once more a little later, as the server may count more slowly.
template <class Price>
class ShortfallWatch : public Listener {
public:
    explicit ShortfallWatch(Callable<> ask) : _ask(std::move(ask)) {}

    // Takes all prices that were too high according to the last answer, but that the stocks now cover.
    void set_covered(std::set<Price> covered) {
        const auto before = std::exchange(_covered, std::move(covered));
        if (std::ranges::includes(before, _covered)) return;
        _secondTry.start(5000);
        _ask();
    }

private:
    void askIfServerLags() {
        if (!_covered.empty()) _ask();
    }

    Callable<> _ask;
    std::set<Price> _covered;
    Timer _secondTry{this, &ShortfallWatch::askIfServerLags};
};

}  // namespace korvadia
