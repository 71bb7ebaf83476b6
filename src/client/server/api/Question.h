#pragma once

#include <functional>

#include "core/Signal.h"

namespace korvadia {

// What somebody asks the servers, with all calls that it takes. They join it by themselves: those that are sent while
// it is put, and those that are sent while one of their answers is told.
class Question : public Counted {
public:
    static const Ref<Question>& current() { return _current; }
    // Whatever the task asks for is no part of the current question.
    static void apart(const std::function<void()>& task) { run(task, nullptr); }

    void put(const std::function<void()>& question);
    bool isUnderWay() const { return _underWay > 0; }
    bool isAnswered() const { return _lost == 0; }
    Signal<> changed;  // it has gone under way, or has ended

    // Of one of its calls.
    void send(bool isAnotherTry);
    void tell(bool isAnswered, const std::function<void()>& answer);

private:
    static void run(const std::function<void()>& task, Ref<Question> question);
    void finish(const std::function<void()>& task);
    void begin();
    void end();

    static inline Ref<Question> _current;
    int _underWay = 0, _lost = 0;
};

}  // namespace korvadia
