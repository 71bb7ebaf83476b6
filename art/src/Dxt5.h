#pragma once

#include <cstdint>

namespace korvadia::art {

// Encodes 4 x 4 pixels of RGBA, row by row; what is hardly visible counts little.
void encodeDxt5(const std::uint8_t* rgba, std::uint8_t* block);

}  // namespace korvadia::art
