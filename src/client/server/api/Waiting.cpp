#include "server/api/Waiting.h"

namespace korvadia {

void Waiting::ask(const std::function<void()>& question, Callable<bool> onEnd, double delay) {
    if (_question) _question->changed.remove(this);
    const Ref<Question> asked = _question = make<Question>();
    _onEnd = std::move(onEnd);
    _delay = delay;
    asked->changed.add(this, &Waiting::follow);
    asked->put(question);
}

void Waiting::follow() {
    if (!_question->isUnderWay()) {
        hide();
        return Callable<bool>(_onEnd)(_question->isAnswered());  // it may ask anew
    }
    if (_delay != UNSEEN) begin(_delay);
}

// The next wait begins before the last has ended, so that the indicator stays.
void Waiting::begin(double delay) {
    const auto before = std::exchange(_hide, _sign->show(delay));
    before();
}

void Waiting::end() {
    if (_question) _question->changed.remove(this);
    _question = nullptr;
    hide();
}

}  // namespace korvadia
