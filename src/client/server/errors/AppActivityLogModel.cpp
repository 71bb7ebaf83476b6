/*
 * Keeps the latest activity lines in a bounded queue, in which a new line pushes out the oldest
 * once the bound is reached.
 */
#include "server/errors/AppActivityLogModel.h"

namespace korvadia {

void AppActivityLogModel::initialize(Json initialData) {
    set_logSize(initialData["sentry_config"]["configuration"]["sentry_log_size"].integer());
}

void AppActivityLogModel::addActivityToBuffer(const std::string& line) {
    if (_activities.size() < _size) {
        _activities.push_back(line);
        return;
    }
    std::string oldest = std::move(_activities.front());  // its memory is used again
    _activities.pop_front();
    oldest = line;
    _activities.push_back(std::move(oldest));
}

void AppActivityLogModel::set_logSize(int size) {
    // `_size` stays at least 1, so a full queue has a front to take in `addActivityToBuffer`.
    if (size < 1) return;
    _size = static_cast<std::size_t>(size);
    while (_activities.size() > _size) _activities.pop_front();
}

}  // namespace korvadia
