#pragma once

#include "core/Json.h"
#include "core/Signal.h"

namespace korvadia {

// Hands the world's data about buildings, researches, units and wonders to their tables, and clears these when the
// player leaves.
class StaticGameData : public Listener {
public:
    void initialize(Json initialData);
    void reset();
};

// In worlds with heroes, some buildings have an additional picture. This tells DataBuildings about it.
struct HeroWorldLook {
    void initialize(Json initialData);
};

}  // namespace korvadia
