/*
 * Builds a small texture atlas in memory from one list of regions: atfOf() paints the texture and
 * xmlOf() describes where its parts lie. Both need the same list to fit together.
 */
#pragma once

#include <algorithm>
#include <random>
#include <string>
#include <vector>

#include "stage/Atf.h"
#include "stage/Color.h"

namespace korvadia {

struct TestRegion {
    std::string name;
    int x, y, width, height;
    Color color;
};

// A texture with regions of a single colour, on multiples of 4. The room between them can be noise, which can't be
// compressed.
inline std::string atfOf(const std::vector<TestRegion>& regions, int size = 64, bool isNoisy = false) {
    // A block of 4 by 4 pixels takes 16 bytes, so the bytes are as many as the pixels: size 64 has
    // 256 blocks, or 4096 bytes.
    std::vector<std::uint8_t> blocks(std::size_t(size) * size);
    // The fixed seed gives the same noise in each run.
    if (isNoisy) std::ranges::generate(blocks, std::minstd_rand(1));
    for (const auto& region : regions)
        for (int y = region.y / 4; y * 4 < region.y + region.height; ++y)
            for (int x = region.x / 4; x * 4 < region.x + region.width; ++x) {
                auto* block = &blocks[(y * (size / 4) + x) * 16];
                // Shortens the colour to 5, 6 and 5 bits: 0xff0000 becomes 0xf800, stored below as
                // 0x00, 0xf8.
                const unsigned packed =
                    (region.color >> 19 & 31) << 11 | (region.color >> 10 & 63) << 5 | (region.color >> 3 & 31);
                std::fill_n(block, 16, 0);
                // Both end points of the alpha and of the colour are equal and the indices stay 0,
                // so the whole block is opaque and of one colour.
                block[0] = block[1] = 255;
                block[8] = block[10] = packed & 255;
                block[9] = block[11] = packed >> 8;
            }
    const auto file = writeAtf({size, size, blocks, {}});
    return {file.begin(), file.end()};
}

inline std::string xmlOf(const std::vector<TestRegion>& regions) {
    std::string xml = "<TextureAtlas>";
    for (const auto& region : regions)
        xml += "<SubTexture name=\"" + region.name + "\" x=\"" + std::to_string(region.x) + "\" y=\"" +
               std::to_string(region.y) + "\" width=\"" + std::to_string(region.width) + "\" height=\"" +
               std::to_string(region.height) + "\"/>";
    return xml + "</TextureAtlas>";
}

}  // namespace korvadia
