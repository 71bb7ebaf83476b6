#pragma once

#include <functional>

#include "server/time/DoublingPause.h"

namespace korvadia {

// Asks the server when something has ended, and asks again while the server still lists it.
class EndWatch : public Listener {
public:
    using Ask = std::function<void(Callable<> onEnd)>;

    EndWatch(std::function<bool()> hasSomethingEnded, Ask ask)
        : _hasSomethingEnded(std::move(hasSomethingEnded)), _ask(std::move(ask)) {}

    // Call this at every beat. True: it has just begun to ask.
    bool look() {
        if (_isAsking) return false;
        _isAsking = _hasSomethingEnded();
        _isAsking ? _ask({this, &EndWatch::onAsked}) : _pause.reset();
        return _isAsking;
    }
    void reset() {  // after a logout, which drops the question
        _isAsking = false;
        _pause.reset();
    }

private:
    void onAsked() { _pause.start(); }
    void lookAgain() {
        _isAsking = false;
        look();
    }

    const std::function<bool()> _hasSomethingEnded;
    const Ask _ask;
    bool _isAsking = false;  // stays true in the pauses between two questions
    DoublingPause _pause{this, &EndWatch::lookAgain};
};

}  // namespace korvadia
