#pragma once

#include <cstdint>

namespace korvadia {

using Color = std::uint32_t;  // 0xRRGGBB

}  // namespace korvadia
