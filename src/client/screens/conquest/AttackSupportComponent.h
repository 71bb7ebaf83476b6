#pragma once

#include "models/commands/IngameCommandData.h"
#include "ui/Kit.h"

namespace korvadia {

// What is on its way to a besieged town: supports below all else, each by arrival.
class AttackSupportComponent : public LayoutGroup {
public:
    AttackSupportComponent();

    void setParsedMovements(IngameCommands movements);
};

}  // namespace korvadia
