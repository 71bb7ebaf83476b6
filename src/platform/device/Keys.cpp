#include "device/Keys.h"

#include <algorithm>

namespace korvadia {

void KeyListeners::insert(Callable<KeyEvent&> call, int priority) {
    if (std::ranges::find(_entries, call, &Entry::call) != _entries.end()) return;
    const auto after = [](int priority, const Entry& entry) { return priority > entry.priority; };
    _entries.insert(std::upper_bound(_entries.begin(), _entries.end(), priority, after), {std::move(call), priority});
}

void KeyListeners::erase(const Callable<KeyEvent&>& call) {
    std::erase_if(_entries, [&](const Entry& entry) { return entry.call == call; });
}

void KeyListeners::dispatch(KeyEvent& event) {
    std::erase_if(_entries, [](const Entry& entry) { return !entry.call; });
    for (const auto& [call, priority] : std::vector(_entries)) {
        if (event.isStopped) return;
        if (std::ranges::find(_entries, call, &Entry::call) != _entries.end()) call(event);
    }
}

}  // namespace korvadia
