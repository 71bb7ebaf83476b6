#pragma once

#include <string>
#include <string_view>

namespace korvadia {

struct SoundMapping {
    // The sound with which a screen opens, by its id or its building's. Empty: it has none.
    static std::string getSoundByViewstateId(std::string_view viewstateId);
};

}  // namespace korvadia
