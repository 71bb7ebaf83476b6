#include "controls/ValidationQueue.h"

#include "controls/Control.h"
#include "stage/Stage.h"

namespace korvadia {

ValidationQueue& ValidationQueue::instance() {
    static auto& queue = *new ValidationQueue;  // controls may outlive any static object
    return queue;
}

void ValidationQueue::add(Control& control) {
    if (control._isQueued) return;
    control._isQueued = true;
    // Subscribes each time, as the waiting controls may be left from a stage that has ended.
    control.get_stage()->validate.add(this, &ValidationQueue::run);
    if (_count++ == 0) control.get_stage()->requestFrame();
    std::size_t depth = 0;
    for (auto* above = control.get_parent(); above; above = above->get_parent()) ++depth;
    if (_byDepth.size() <= depth) _byDepth.resize(depth + 1);
    _byDepth[depth].push_back(&control);
}

void ValidationQueue::remove(Control& control) {
    for (auto& level : _byDepth) _count -= static_cast<int>(std::erase(level, &control));
}

Ref<Control> ValidationQueue::next() {
    for (auto& level : _byDepth) {
        if (level.empty()) continue;
        Control* const control = level.back();
        level.pop_back();
        --_count;
        control->_isQueued = false;
        return control;
    }
    return nullptr;
}

// Controls may mark each other while they draw, but not for ever: after some rounds the rest waits for the next frame.
void ValidationQueue::run() {
    const int most = 1000 + 20 * _count;
    for (int i = 0; i < most; ++i) {
        if (_count == 0) settled.dispatch();
        const auto control = next();
        if (!control) return;
        if (!control->get_stage()) continue;
        control->validate();
        updated.dispatch(*control);
    }
    Stage::current().requestFrame();
}

}  // namespace korvadia
