#pragma once

#include <functional>

#include "core/Signal.h"

namespace korvadia {

// A question to the servers, with all the calls that it takes. A call joins the question by itself if it is sent while
// the question is put, or while an answer to one of the question's calls is handled.
class Question : public Counted {
public:
    static const Ref<Question>& current() { return _current; }
    // Runs a task whose calls don't join the current question.
    static void apart(const std::function<void()>& task) { run(task, nullptr); }

    void put(const std::function<void()>& question);
    bool isUnderWay() const { return _underWay > 0; }
    bool isAnswered() const { return _lost == 0; }
    Signal<> changed;  // the question's first call is under way, or its last has ended

    // `APIService` reports by these that one of the question's calls is sent, and how it has ended.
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
