#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// The names of the resources, in the player's language.
struct DataResources {
    static std::string getTypeString(std::string_view resourceId);  // empty if there is no such resource
};

}  // namespace korvadia
