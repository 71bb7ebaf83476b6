#pragma once

#include <algorithm>
#include <set>
#include <utility>

#include "core/Callable.h"
#include "core/Timer.h"

namespace korvadia {

// The server does not say when stocks have grown enough for something that it has called too dear. This asks it again,
// twice for each price: its count may lag a little.
template <class Price>
class ShortfallWatch : public Listener {
public:
    explicit ShortfallWatch(Callable<> ask) : _ask(std::move(ask)) {}

    // All that the last answer calls too dear, and that the stocks now cover.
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
