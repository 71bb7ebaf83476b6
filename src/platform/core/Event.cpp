/*
 * Keeps the listener lists of an event source in a linked list of slots, each made when somebody
 * first listens for its name and kind of value. Raising only looks slots up, so an event nobody
 * asked for allocates nothing.
 */
#include "core/Event.h"

#include <memory>
#include <string>
#include <utility>

namespace korvadia {

struct EventSource::Slot {
    std::string name;
    TypeKey carries;
    std::unique_ptr<SignalList> list;
    Slot* next;
};

EventSource::~EventSource() {
    while (_slots) delete std::exchange(_slots, _slots->next);
}

bool EventSource::hasListener(std::string_view type) const {
    for (auto* slot = _slots; slot; slot = slot->next)
        if (slot->name == type && slot->list->isHeard()) return true;
    return false;
}

void EventSource::removeListeners() {
    // The lists are emptied but not deleted, so a pointer that `find` gave out stays valid.
    for (auto* slot = _slots; slot; slot = slot->next) slot->list->removeAll();
}

SignalList* EventSource::find(std::string_view name, TypeKey carries) const {
    for (auto* slot = _slots; slot; slot = slot->next)
        if (slot->name == name && slot->carries == carries) return slot->list.get();
    return nullptr;
}

SignalList& EventSource::findOrMake(std::string_view name, TypeKey carries, SignalList* (*make)()) {
    if (auto* found = find(name, carries)) return *found;
    // The new slot goes to the front.
    _slots = new Slot{std::string(name), carries, std::unique_ptr<SignalList>(make()), _slots};
    return *_slots->list;
}

}  // namespace korvadia
