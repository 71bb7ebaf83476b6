#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/Signal.h"

namespace korvadia {

class ApiCall;
class PracticeGame;

// Checks what becomes of the player's orders when answers are lost: the world must carry out each order once, or the
// player must be told.
class OrderWatch : public Listener {
public:
    explicit OrderWatch(PracticeGame& game);  // the game must have started
    void check(bool isLast = false);          // complains of mistakes, as soon as it is known what became of the orders
    const std::vector<std::string>& get_calls() const { return _calls; }  // the calls of all orders so far

private:
    struct Given {
        int times = 0;
        bool isSafeToRepeat = false;
    };
    void onRequest(const ApiCall& call);
    void onEnd(const ApiCall& call);

    PracticeGame& _game;
    std::vector<std::string> _calls;
    std::map<std::string, Given> _given;  // the orders since the last check, by their contents
    unsigned _lastId = 0;
    bool _isInDoubt = false, _isToBeTold = false, _isTold = false, _hasLeft = false;
};

}  // namespace korvadia
