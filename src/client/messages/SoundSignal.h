#pragma once

#include <string>
#include <vector>

#include "core/Signal.h"
#include "messages/SoundNames.h"

namespace korvadia {

// Asks for a sound by its name.
struct SoundVO {
    static constexpr double USE_GLOBAL_VOLUME = -1;

    std::string name;                         // of SoundNames
    std::vector<std::string> fadeSoundNames;  // fade out meanwhile
    double volume = USE_GLOBAL_VOLUME;        // another one replaces the player's
    bool ignoreSoundToggle = false;           // it plays in the background too
};

class SoundSignal : public Signal<const SoundVO&> {};

}  // namespace korvadia
