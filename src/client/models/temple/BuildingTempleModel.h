#pragma once

#include <string>

#include "server/sync/BaseModel.h"

namespace korvadia {

class BuildingTempleModel : public BaseModel {
public:
    void changeGod(const std::string& godType);

    bool canForceGodSelectionUpdate = false;  // copied into the next TempleData
    std::string selectedGod;  // the god that the player has selected in the open temple; empty for the town's own god
};

}  // namespace korvadia
