#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Signal.h"

namespace korvadia {

class ApiCall;
class PracticeGame;

// Follows the player's orders, whatever the line loses: the world carries out each of them once, or he is told.
class OrderWatch : public Listener {
public:
    explicit OrderWatch(PracticeGame& game);  // that has started
    void check(bool isLast = false);          // complains; waits until it is known what became of them
    const std::vector<std::string>& get_calls() const { return _calls; }  // of all orders so far

private:
    struct Given {
        int times = 0;
        bool isSafeToRepeat = false;
    };
    void onRequest(const ApiCall& call);
    void onEnd(const ApiCall& call);

    PracticeGame& _game;
    std::vector<std::string> _calls;
    std::map<std::string, Given> _given;  // since the last check, by what they say
    unsigned _lastId = 0;
    bool _isInDoubt = false, _isToBeTold = false, _isTold = false, _hasLeft = false;
};

}  // namespace korvadia
