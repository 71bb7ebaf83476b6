#pragma once

#include <string>

#include "server/BaseModel.h"

namespace korvadia {

class BuildingTempleModel : public BaseModel {
public:
    void changeGod(const std::string& godType);

    bool canForceGodSelectionUpdate = false;  // another town is active: the temple's screen chooses anew
};

}  // namespace korvadia
