/*
 * Encodes 4x4 blocks of pixels as DXT5 and as ETC2, decodes them again and measures how far the
 * result is from the source. The sample blocks are formulas that turn a pixel's place into its
 * four channels, so a new case is one more entry in the table. Each block carries its own limit,
 * and both formats have to keep it.
 */
#include <gtest/gtest.h>

#include <array>
#include <cmath>
#include <functional>

#include "art/src/Decode.h"
#include "art/src/Dxt5.h"
#include "art/src/Etc2.h"

namespace korvadia::art {
namespace {

struct Block {
    const char* name;
    double allowed;  // the largest mean difference of a visible channel
    // Gives red, green, blue and alpha for x and y from 0 to 3. The results are narrowed to bytes,
    // so they must stay within 0 to 255.
    std::function<std::array<int, 4>(int x, int y)> pixel;
};

// Each block needs another way of encoding. A wrong bit shows as a large difference.
const Block blocks[] = {
    {"one colour", 4, [](int, int) { return std::array{201, 113, 58, 255}; }},
    {"dark to light", 9, [](int x, int y) { return std::array{40 + 25 * x, 30 + 20 * y, 20 + 10 * (x + y), 255}; }},
    {"two colours side by side", 6,
     [](int x, int) { return x < 2 ? std::array{30, 21, 18, 255} : std::array{242, 227, 198, 255}; }},
    {"a line across", 9,
     [](int x, int y) { return x == y ? std::array{30, 21, 18, 255} : std::array{226, 176, 74, 255}; }},
    {"a soft edge", 8, [](int x, int) { return std::array{143, 47, 30, 255 - 80 * x}; }},
    {"nothing visible", 0, [](int x, int y) { return std::array{60 * x, 60 * y, 0, 0}; }},
};

TEST(Compression, PackedBlocksLookLikeTheirSource) {
    for (const Block& block : blocks) {
        std::uint8_t source[64], packed[16], got[64];
        for (int i = 0; i < 16; ++i) {
            const auto pixel = block.pixel(i % 4, i / 4);
            for (int c = 0; c < 4; ++c) source[i * 4 + c] = std::uint8_t(pixel[c]);
        }
        for (const bool etc : {false, true}) {
            if (etc) {
                etc2::encode(source, packed);
                decodeEtc2(packed, got);
            } else {
                encodeDxt5(source, packed);
                decodeDxt5(packed, got);
            }
            // The mean over the block's 64 channel values. Alpha counts in full, but colour is
            // weighted by the source's alpha: an error of 10 in red adds 10/64 at alpha 255 and
            // nothing at alpha 0. So the block with limit 0 may come back in other colours, but
            // its alpha must be exact.
            double difference = 0;
            for (int i = 0; i < 16; ++i) {
                difference += std::abs(got[i * 4 + 3] - source[i * 4 + 3]) / 64.0;
                for (int c = 0; c < 3; ++c)
                    difference += std::abs(got[i * 4 + c] - source[i * 4 + c]) * source[i * 4 + 3] / 255.0 / 64;
            }
            EXPECT_LE(difference, block.allowed) << block.name << (etc ? " as ETC2" : " as S3TC");
        }
    }
}

}  // namespace
}  // namespace korvadia::art
