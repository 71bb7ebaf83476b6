#pragma once

#include <string>

#include "server/sync/BaseModel.h"

namespace korvadia {

class BuildingTempleModel : public BaseModel {
public:
    void changeGod(const std::string& godType);

    bool canForceGodSelectionUpdate = false;  // for the next TempleData
};

}  // namespace korvadia
