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
        // a copy: `onEnd` may ask anew, which replaces `_onEnd`
        return Callable<bool>(_onEnd)(_question->isAnswered());
    }
    if (_delay != UNSEEN) begin(_delay);
}

// Shows the new wait before it hides the old one, so that the indicator doesn't flicker.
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
