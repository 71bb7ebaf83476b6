#pragma once

#include "core/Ref.h"

namespace korvadia {

// The town, village or island that a screen is about. Whoever opens one fills what it needs.
struct TargetElementVO : Counted {
    explicit TargetElementVO(int id = 0, int islandId = 0) : id(id), islandId(islandId) {}

    int id;
    int islandId;
};

}  // namespace korvadia
