#pragma once

#include <string>

#include "core/Ref.h"

namespace korvadia {

// Who the player is, and the hash that logs him in again. One record is shared by all who use it.
struct Credentials : Counted {
    std::string marketId;
    std::string worldId;
    int playerId = 0;
    std::string playerName;
    std::string passwordHash;  // never shown, logged or reported
};

}  // namespace korvadia
