#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "core/Rect.h"

namespace korvadia {

// A part of a picture of DXT5 blocks as plain pixels, BGRA and multiplied by alpha. The part lies within the picture.
std::vector<std::uint8_t> unpackS3tc(std::span<const std::uint8_t> blocks, int pictureWidth, const Rect& part);

}  // namespace korvadia
