#pragma once

#include "models/commands/IngameCommandData.h"

namespace korvadia {

// Reads the commands of a "CommandsMenuBubble".
struct CommandFactory {
    static IngameCommands parseCommandList(Json bubble);  // the first to arrive comes first
    static IngameCommands parseTakeoverFormatMovements(Json movements);
};

}  // namespace korvadia
