#pragma once

#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

// Hands what the world says of its buildings, researches, units and wonders to their tables, and clears them when the
// player leaves.
class StaticGameData : public Listener {
public:
    void initialize(Json initialData);
    void reset();
};

// In a world with heroes some buildings have a further picture.
struct HeroWorldLook {
    void initialize(Json initialData);
};

}  // namespace korvadia
