/*
 * Makes a signal when its name is first used and keeps it until the map is destroyed, so
 * references from find() stay valid until then.
 */
#include "core/SignalMap.h"

#include <map>
#include <stdexcept>
#include <string>

namespace korvadia {

struct ASignalMap::Slots {
    struct Slot {
        std::unique_ptr<SignalList> signal;
        TypeKey carries = nullptr;
    };
    std::map<std::string, Slot, std::less<>> byName;
};

ASignalMap::ASignalMap() : _slots(std::make_unique<Slots>()) {}
ASignalMap::~ASignalMap() = default;

SignalList& ASignalMap::find(std::string_view name, TypeKey carries, SignalList* (*make)()) {
    auto slot = _slots->byName.find(name);
    if (slot == _slots->byName.end())
        slot = _slots->byName.emplace(name, Slots::Slot{std::unique_ptr<SignalList>(make()), carries}).first;
    // The caller casts the result to the signal type of `carries`, so another type must not get
    // through.
    if (slot->second.carries != carries)
        throw std::logic_error("Two kinds of value under the name " + std::string(name));
    return *slot->second.signal;
}

}  // namespace korvadia
