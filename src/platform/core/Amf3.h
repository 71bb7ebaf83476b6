#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

#include "core/JsonValue.h"

namespace korvadia {

struct Amf3Error : std::runtime_error {
    using runtime_error::runtime_error;
};

// One object in Action Message Format 3. Dates are read as ms since 1970 and byte arrays as Base64.
JsonValue readAmf3(std::string_view bytes);
std::string writeAmf3(Json value);

}  // namespace korvadia
