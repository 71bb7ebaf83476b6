#pragma once

#include <optional>
#include <string>

namespace korvadia {

// One value of a unit or a hero, formatted for the player.
struct UnitDetailsVO {
    std::string value;
    std::string title;
    std::string textureId;
    std::optional<std::string> nextLevelValue;
};

}  // namespace korvadia
