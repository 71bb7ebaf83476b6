#pragma once

#include <string>

#include "server/sync/BaseModel.h"

namespace korvadia {

class BuildingTempleModel : public BaseModel {
public:
    void changeGod(const std::string& godType);

    bool canForceGodSelectionUpdate = false;  // for the next TempleData
    std::string selectedGod;                  // whom the player looks at in the open temple; empty: the town's own
};

}  // namespace korvadia
