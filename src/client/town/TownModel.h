#pragma once

#include "server/BaseModel.h"

namespace korvadia {

// The player's towns, and the one that he has open.
class TownModel : public BaseModel {
public:
    bool get_isInitialized() const { return _activeTownId != 0; }
    int get_activeTownId() const { return _activeTownId; }
    bool get_hasNoTowns() const { return false; }

private:
    int _activeTownId = 0;
};

}  // namespace korvadia
