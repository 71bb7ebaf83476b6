#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// The pictures of the types of commands.
struct MovementsTexturesHelper {
    static std::string getCommandTextureById(std::string_view commandType);  // an unknown type gives "unknown"
    // an unknown type gives the picture of a fight
    static std::string getSmallCommandTextureById(std::string_view commandType);
};

}  // namespace korvadia
