#pragma once

#include <cstdint>

namespace korvadia::art {

// What a GPU makes of a block: 16 pixels of RGBA, row by row.
void decodeDxt5(const std::uint8_t* block, std::uint8_t* rgba);
void decodeEtc2(const std::uint8_t* block, std::uint8_t* rgba);

}  // namespace korvadia::art
