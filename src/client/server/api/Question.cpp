/*
 * Tracks a question's calls by two counts, those under way and those lost, and makes the question
 * current while its tasks run, so that new calls can join it.
 */
#include "server/api/Question.h"

#include <utility>

namespace korvadia {

void Question::run(const std::function<void()>& task, Ref<Question> question) {
    struct Turn {
        Ref<Question> outer;
        ~Turn() { _current = outer; }
    } turn{std::exchange(_current, std::move(question))};
    task();
}

void Question::put(const std::function<void()>& question) {
    begin();
    finish(question);
}

void Question::send(bool isAnotherTry) {
    // The retry takes back the loss counted earlier.
    if (isAnotherTry) --_lost;
    begin();
}

void Question::tell(bool isAnswered, const std::function<void()>& answer) {
    if (!isAnswered) ++_lost;
    finish(answer);
}

// Counts the task as ended even if it throws.
void Question::finish(const std::function<void()>& task) {
    // The task or a listener may drop the last other reference.
    const Ref<Question> held = this;
    try {
        run(task, held);
    } catch (...) {
        end();
        throw;
    }
    end();
}

void Question::begin() {
    if (_underWay++ == 0) changed.dispatch();
}

void Question::end() {
    if (--_underWay == 0) changed.dispatch();
}

}  // namespace korvadia
