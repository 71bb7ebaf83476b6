#pragma once

#include "stage/Color.h"

namespace korvadia {

// A soft rim of light or shadow round the letters, drawn into the text's picture.
struct TextGlow {
    Color color = 0;
    double blur = 0;  // 0 or less: none
    bool operator==(const TextGlow&) const = default;
};

}  // namespace korvadia
