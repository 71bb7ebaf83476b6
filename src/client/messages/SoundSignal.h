#pragma once

#include <string>
#include <vector>

#include "core/Signal.h"

namespace korvadia {

// Asks for a sound by its name.
struct SoundVO {
    std::string name;
    std::vector<std::string> fadeSoundNames;  // fade out meanwhile
    double volume = -1;                       // the player's own
};

class SoundSignal : public Signal<const SoundVO&> {};

}  // namespace korvadia
