/*
 * Unpacks a rectangle of a block-compressed picture in memory. unpackS3tc() visits the blocks that
 * the rectangle touches, has unpackBlock() turn each into 16 pixels, and copies the rows that lie
 * inside. Pixels are built as 32-bit numbers with alpha on top and blue lowest, and blocks are
 * read straight into integers, so both count on a little-endian processor.
 */
#include "stage/S3tc.h"

#include <algorithm>
#include <array>
#include <cstring>

namespace korvadia {

namespace {

constexpr int s3tcBlockSize = 16;  // bytes, for 4 x 4 pixels

std::uint32_t wideColor(unsigned packed) {
    // The top bits are repeated below, so that the full range is reached: red 31 becomes 248 | 7 =
    // 255.
    const unsigned red = packed >> 11, green = packed >> 5 & 63, blue = packed & 31;
    return (red << 3 | red >> 2) << 16 | (green << 2 | green >> 4) << 8 | (blue << 3 | blue >> 2);
}

std::uint32_t twoThirds(std::uint32_t near, std::uint32_t far) {
    std::uint32_t mixed = 0;
    for (int shift = 0; shift < 24; shift += 8)
        mixed |= ((near >> shift & 255) * 2 + (far >> shift & 255)) / 3 << shift;
    return mixed;
}

std::uint32_t withAlpha(std::uint32_t color, std::uint32_t alpha) {
    // Red and blue are multiplied in one number, 16 bits apart, so neither spills into the other.
    // Adding 128 and then the upper byte divides by 255 with rounding: 255 * 128 + 128 = 32768,
    // plus 128, shifted by 8, gives 128.
    std::uint32_t outer = (color & 0xff00ff) * alpha + 0x800080, green = (color & 0x00ff00) * alpha + 0x008000;
    outer = (outer + (outer >> 8 & 0xff00ff)) >> 8 & 0xff00ff;
    green = (green + (green >> 8 & 0x00ff00)) >> 8 & 0x00ff00;
    return outer | green | alpha << 24;
}

// A block holds two alphas, with six between them, or with four and both extremes; and two colours, with two between
// them.
void unpackBlock(const std::uint8_t* bytes, std::array<std::uint32_t, 16>& pixels) {
    std::uint64_t alphaOf = 0;
    std::uint32_t pair = 0, colorOf = 0;
    std::memcpy(&alphaOf, bytes, 8);
    std::memcpy(&pair, bytes + 8, 4);
    std::memcpy(&colorOf, bytes + 12, 4);
    const unsigned first = bytes[0], second = bytes[1];
    alphaOf >>= 16;
    // With all indices 0, each pixel has the first alpha; if that is 0 too, the colours don't
    // matter.
    if (first == 0 && alphaOf == 0) return pixels.fill(0);

    std::array<std::uint32_t, 4> colors{wideColor(pair & 0xffff), wideColor(pair >> 16)};
    colors[2] = twoThirds(colors[0], colors[1]);
    colors[3] = twoThirds(colors[1], colors[0]);
    if (alphaOf == 0) {  // one alpha for all
        for (auto& color : colors) color = first == 255 ? color | 0xff000000 : withAlpha(color, first);
        for (auto& pixel : pixels) pixel = colors[colorOf & 3], colorOf >>= 2;
        return;
    }
    // The order of the two alphas chooses the table. 100 and 200 give five steps: entry 2 is (4 *
    // 100 + 200) / 5 = 120, and entries 6 and 7 stay 0 and 255. If the first is larger, the seven
    // steps overwrite those, too.
    std::array<std::uint32_t, 8> alphas{first, second, 0, 0, 0, 0, 0, 255};
    const unsigned steps = first > second ? 7 : 5;
    for (unsigned i = 1; i < steps; ++i) alphas[i + 1] = ((steps - i) * first + i * second) / steps;
    for (auto& pixel : pixels) {
        pixel = withAlpha(colors[colorOf & 3], alphas[alphaOf & 7]);
        colorOf >>= 2;
        alphaOf >>= 3;
    }
}

}  // namespace

std::vector<std::uint8_t> unpackS3tc(std::span<const std::uint8_t> blocks, int pictureWidth, const Rect& part) {
    const int left = int(part.x), top = int(part.y), width = int(part.width), height = int(part.height);
    std::vector<std::uint8_t> pixels(std::size_t(width) * height * 4);
    std::array<std::uint32_t, 16> block;
    for (int blockY = top / 4 * 4; blockY < top + height; blockY += 4) {
        const int from = std::max(top, blockY), to = std::min(top + height, blockY + 4);
        for (int blockX = left / 4 * 4; blockX < left + width; blockX += 4) {
            // A row has pictureWidth / 4 blocks, so the picture's width must be a multiple of 4.
            unpackBlock(&blocks[(std::size_t(blockY) / 4 * (pictureWidth / 4) + blockX / 4) * s3tcBlockSize], block);
            // For left 6 and width 5, the block at 4 gives 2 pixels from 6 on, and the block at 8
            // gives 3.
            const int start = std::max(left, blockX), count = std::min(left + width, blockX + 4) - start;
            for (int y = from; y < to; ++y) {
                auto* const row = &pixels[(std::size_t(y - top) * width + start - left) * 4];
                const auto* const unpacked = &block[(y - blockY) * 4 + start - blockX];
                // nearly always the whole row, which takes no call
                count == 4 ? std::memcpy(row, unpacked, 16) : std::memcpy(row, unpacked, std::size_t(count) * 4);
            }
        }
    }
    return pixels;
}

}  // namespace korvadia
