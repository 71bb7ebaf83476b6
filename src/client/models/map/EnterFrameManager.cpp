/*
 * Calls back on one frame in every `step`, counted from the start.
 */
#include "models/map/EnterFrameManager.h"

#include "stage/Stage.h"

namespace korvadia {

void EnterFrameManager::start() {
    // With a step of 5 the count begins at 4, so the next frame wraps it to 0 and calls back at
    // once. A second start keeps the running count.
    if (!get_clock()) _ticks = _step - 1;
    Stage::current().onFrame.add(this, &EnterFrameManager::onTick);
    Stage::current().clock().add(this);
}

void EnterFrameManager::stop() {
    stopListening();
    if (auto* clock = get_clock()) clock->remove(this);
}

void EnterFrameManager::onTick() {
    _ticks = (_ticks + 1) % _step;
    if (_ticks == 0) _callback();
}

}  // namespace korvadia
