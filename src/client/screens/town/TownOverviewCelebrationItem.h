#pragma once

#include "stage/Container.h"

namespace korvadia {

struct Celebration;

// The people who celebrate: those around the agora, or the players at the theater. An unknown celebration shows nobody.
class TownOverviewCelebrationItem : public Container {
public:
    explicit TownOverviewCelebrationItem(const Celebration& celebration);
};

}  // namespace korvadia
