#pragma once

#include <map>
#include <string>

#include "core/Signal.h"

namespace korvadia {

// Remembers which events' pages the player has seen: by the event's end in ms, 0 if he has not. The device's store is
// slow and can fail, so it is asked only once in each visit to a world.
class PersistentStorageEventHelper : public Listener {
public:
    void saveEventTimestamp(std::string_view deviceStorageKey, double endTimeMs);
    double readEventTimestamp(std::string_view deviceStorageKey);
    void reset() { _known.clear(); }

private:
    std::map<std::string, double, std::less<>> _known;
};

}  // namespace korvadia
