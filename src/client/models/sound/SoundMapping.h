#pragma once

#include <string>
#include <string_view>

namespace korvadia {

struct SoundMapping {
    // The sound for the opening of a screen, by the id of the screen or its building. Empty if there is none.
    static std::string getSoundByViewstateId(std::string_view viewstateId);
};

}  // namespace korvadia
