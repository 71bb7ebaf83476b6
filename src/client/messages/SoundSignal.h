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
    double volume = USE_GLOBAL_VOLUME;        // replaces the volume that the player has set
    bool ignoreSoundToggle = false;           // plays although the game is in the background
};

class SoundSignal : public Signal<const SoundVO&> {};

}  // namespace korvadia
