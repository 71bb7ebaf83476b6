#pragma once

#include <map>
#include <string>

#include "core/Signal.h"

namespace korvadia {

// When an event ends whose page the player has seen, in ms; 0: he has not. The device's store is slow and can fail, so
// in one visit to a world it is asked only once.
class PersistentStorageEventHelper : public Listener {
public:
    void saveEventTimestamp(std::string_view deviceStorageKey, double endTimeMs);
    double readEventTimestamp(std::string_view deviceStorageKey);
    void reset() { _known.clear(); }

private:
    std::map<std::string, double, std::less<>> _known;
};

}  // namespace korvadia
