#pragma once

#include "core/Json.h"

namespace korvadia {

struct ObjectUtils {
    // Whether both hold the same at any depth. 1, "1" and true are equal, and so are a list and an object with its
    // keys.
    static bool areEqual(Json a, Json b);
};

}  // namespace korvadia
