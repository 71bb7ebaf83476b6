#pragma once

#include <string_view>

namespace korvadia {

// When an event ends whose page the player has seen, in ms; 0: he has not.
struct PersistentStorageEventHelper {
    static void saveEventTimestamp(std::string_view deviceStorageKey, double endTimeMs);
    static double readEventTimestamp(std::string_view deviceStorageKey);
};

}  // namespace korvadia
