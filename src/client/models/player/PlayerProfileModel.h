#pragma once

#include "server/sync/BaseModel.h"

namespace korvadia {

class PlayerProfileModel : public BaseModel {
public:
    void reset() { activePlayerId = 0; }

    int activePlayerId = 0;  // whose profile is shown next
};

}  // namespace korvadia
