#pragma once

#include "models/commands/IngameCommandData.h"
#include "ui/Kit.h"

namespace korvadia {

// The troops on their way to a besieged town, by arrival: attacks first, supports below.
class AttackSupportComponent : public LayoutGroup {
public:
    AttackSupportComponent();

    void setParsedMovements(IngameCommands movements);
};

}  // namespace korvadia
