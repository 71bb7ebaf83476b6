#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace korvadia {

// The compressed pictures of one page, one for each family of GPUs: 4 x 4 pixels in 16 bytes, colours not multiplied by
// alpha. A family that the file leaves out is empty. The spans point into the bytes that were read.
struct AtfTexture {
    int width = 0;
    int height = 0;
    std::span<const std::uint8_t> s3tc;  // DXT5
    std::span<const std::uint8_t> etc2;  // ETC2 with EAC alpha
};

AtfTexture readAtf(std::span<const std::uint8_t> file);
std::vector<std::uint8_t> writeAtf(const AtfTexture& texture);

}  // namespace korvadia
