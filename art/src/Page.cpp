/*
 * Packs trimmed pictures onto texture pages and compresses each page into two block formats. trim
 * finds the part of a canvas worth keeping, pack gives each region its place through Skyline, and
 * compress copies the pixels there, spreads colours into clear ones and encodes 4 x 4 blocks. trim
 * must come before pack, since it sets the width and height that pack sorts and places by. Both
 * formats are decoded again at once to measure what they lose.
 */
#include "Page.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <tuple>

#include "Decode.h"
#include "Dxt5.h"
#include "Etc2.h"
#include "Parallel.h"
#include "stage/Atf.h"

namespace korvadia::art {

namespace {

// The gap must hold the repeated edges of two neighbours, 2 + 2 pixels, or one picture's edge
// would be written over the other's.
constexpr int blockSize = 4, gap = 4, repeated = 2, bleeding = 4;

int aligned(int value) { return (value + blockSize - 1) / blockSize * blockSize; }

// Finds places along the lower outline of what is already there.
class Skyline {
public:
    // Each entry is the first free y of a column four pixels wide. Entries stay multiples of 4, so
    // each region starts on a block boundary.
    Skyline(int width, int height) : _height(height), _line(std::size_t(width / blockSize)) {}

    bool place(Region& region) {
        const int wide = aligned(region.width + gap) / blockSize, high = aligned(region.height + gap);
        const int columns = int(_line.size());
        int best = _height, at = -1;
        // The width is tested without the gap, as is the height below, so a region may end right
        // at the border of the page.
        for (int x = 0; x * blockSize + region.width <= columns * blockSize; ++x) {
            const int end = std::min(columns, x + wide);
            // The region rests on the highest of the columns below it. Any hollow it covers is
            // lost, because place raises all these columns to one height.
            const int y = *std::max_element(_line.begin() + x, _line.begin() + end);
            if (y + region.height <= _height && y < best) best = y, at = x;
        }
        if (at < 0) return false;
        std::fill(_line.begin() + at, _line.begin() + std::min(columns, at + wide), best + high);
        region.x = at * blockSize, region.y = best;
        return true;
    }

private:
    int _height;
    std::vector<int> _line;
};

struct Pixels {
    int width, height;
    std::vector<std::uint8_t> rgba;

    std::uint8_t* at(int x, int y) { return &rgba[(std::size_t(y) * width + x) * 4]; }
};

void copyRegion(Pixels& page, const Region& region) {
    const int edge = region.whole ? repeated : 0;
    for (int y = -edge; y < region.height + edge; ++y)
        for (int x = -edge; x < region.width + edge; ++x) {
            const int u = region.x + x, v = region.y + y;
            if (u < 0 || v < 0 || u >= page.width || v >= page.height) continue;
            // Outside the picture the clamp picks the nearest edge pixel, which gives whole
            // regions their repeated border.
            const std::uint32_t pixel = region.canvas.row(
                region.top + std::clamp(y, 0, region.height - 1))[region.left + std::clamp(x, 0, region.width - 1)];
            const int a = int(pixel >> 24);
            std::uint8_t* out = page.at(u, v);
            // Cairo stores colours multiplied by alpha, and this divides them again with rounding:
            // 64 at alpha 128 becomes (16320 + 64) / 128 = 128. Clear pixels have no colour to
            // recover and stay black until bleed.
            for (int c = 0; c < 3; ++c)
                out[c] = a ? std::uint8_t(std::min(255, (int(pixel >> (16 - 8 * c) & 255) * 255 + a / 2) / a)) : 0;
            out[3] = std::uint8_t(a);
        }
}

// Gives clear pixels the colours of their neighbours, so that blocks and filters don't darken edges.
void bleed(Pixels& page) {
    std::vector<std::uint8_t> known(std::size_t(page.width) * page.height);
    for (std::size_t i = 0; i < known.size(); ++i) known[i] = page.rgba[i * 4 + 3] > 0;
    for (int round = 0; round < bleeding; ++round) {
        // Neighbours are judged by the state before the round, so colour spreads by exactly one
        // pixel a round in every direction. Alpha stays 0.
        const auto before = known;
        for (int y = 0; y < page.height; ++y)
            for (int x = 0; x < page.width; ++x) {
                if (before[std::size_t(y) * page.width + x]) continue;
                int sum[3] = {}, count = 0;
                for (int v = std::max(0, y - 1); v <= std::min(page.height - 1, y + 1); ++v)
                    for (int u = std::max(0, x - 1); u <= std::min(page.width - 1, x + 1); ++u) {
                        if (!before[std::size_t(v) * page.width + u]) continue;
                        ++count;
                        for (int c = 0; c < 3; ++c) sum[c] += page.at(u, v)[c];
                    }
                if (!count) continue;
                for (int c = 0; c < 3; ++c) page.at(x, y)[c] = std::uint8_t(sum[c] / count);
                known[std::size_t(y) * page.width + x] = 1;
            }
    }
}

// Compares a block as it is seen before a grey ground.
void compare(Errors& errors, const std::uint8_t* wanted, const std::uint8_t* got) {
    for (int i = 0; i < 16; ++i, wanted += 4, got += 4) {
        // Pixels meant to be clear don't count, so the colours that bleed put there leave the
        // result alone.
        if (!wanted[3]) continue;
        for (int c = 0; c < 3; ++c) {
            auto seen = [&](const std::uint8_t* p) { return (p[c] * p[3] + 128 * (255 - p[3])) / 255.0; };
            errors.squares += (seen(wanted) - seen(got)) * (seen(wanted) - seen(got));
        }
        errors.count += 3;
    }
}

}  // namespace

// The peak signal-to-noise ratio: a mean square of 65.025 gives 10 * log10(1000) = 30. Without any
// error, or with nothing counted, 99 stands in for infinity.
double Errors::decibels() const { return squares > 0 ? 10 * std::log10(255 * 255 * count / squares) : 99; }

void trim(Region& region) {
    const Canvas& canvas = region.canvas;
    cairo_surface_flush(canvas.surface());
    region.width = canvas.pixelWidth(), region.height = canvas.pixelHeight();
    if (region.whole) return;
    int left = region.width, right = -1, top = region.height, bottom = -1;
    for (int y = 0; y < region.height; ++y)
        for (int x = 0; x < region.width; ++x)
            if (canvas.row(y)[x] >> 24 > 1) {
                left = std::min(left, x), right = std::max(right, x);
                top = std::min(top, y), bottom = std::max(bottom, y);
            }
    // An empty picture is treated as one pixel in the corner, so that it keeps a size above zero.
    if (right < 0) left = right = top = bottom = 0;
    // A picture that reaches its canvas border counts as whole from here on, so copyRegion repeats
    // its edge.
    region.whole = left == 0 || top == 0 || right == region.width - 1 || bottom == region.height - 1;
    left = std::max(0, left - 1), top = std::max(0, top - 1);
    // One clear pixel is kept on each side where there is room: visible columns 10 to 19 give left
    // 9 and width 20 - 9 + 1 = 12.
    region.width = std::min(region.width - 1, right + 1) - left + 1;
    region.height = std::min(region.height - 1, bottom + 1) - top + 1;
    region.left = left, region.top = top;
}

std::vector<Page> pack(std::vector<Region> regions, int largest) {
    std::ranges::stable_sort(regions, [](const Region& a, const Region& b) {
        return std::tuple(a.frame, a.height, a.width) > std::tuple(b.frame, b.height, b.width);
    });
    // Tries all regions on a fresh page and returns those that found no place. Each try overwrites
    // the x and y of the last, and the pointers hold only until regions is replaced.
    auto fill = [&](int width, int height) {
        Skyline skyline(width, height);
        std::vector<Region*> left;
        for (Region& region : regions)
            if (!skyline.place(region)) left.push_back(&region);
        return left;
    };
    std::vector<Page> pages;
    while (!regions.empty()) {
        // The tries go through squares of 256, 512, 1024 and 2048, then 4096 x 2048, and stop when
        // all fit or size has reached largest.
        int size = 256, height = 256;
        std::vector<Region*> left = fill(size, height);
        while (!left.empty() && size < largest) {
            if (height < size)
                height = size;
            else
                size *= 2, height = size > 2048 ? size / 2 : size;
            left = fill(size, height);
        }
        Page page{size, height, {}};
        std::vector<Region> rest;
        for (Region& region : regions)
            (std::ranges::find(left, &region) == left.end() ? page.regions : rest).push_back(region);
        // Without this the same regions would be tried forever.
        if (page.regions.empty()) throw std::runtime_error("Too large for a page: " + regions[0].name);
        pages.push_back(std::move(page));
        regions = std::move(rest);
    }
    return pages;
}

Packed compress(const Page& page) {
    Pixels pixels{page.width, page.height, std::vector<std::uint8_t>(std::size_t(page.width) * page.height * 4)};
    for (const Region& region : page.regions) copyRegion(pixels, region);
    bleed(pixels);

    const int columns = page.width / blockSize, rows = page.height / blockSize;
    std::vector<std::uint8_t> s3tc(std::size_t(columns) * rows * 16), etc2(s3tc.size());
    // One sum for each row of blocks lets the rows run in parallel without a lock; they are added
    // up afterwards.
    std::vector<Errors> s3tcErrors(rows), etc2Errors(rows);
    parallel(rows, [&](std::size_t row) {
        for (int column = 0; column < columns; ++column) {
            std::uint8_t source[64], decoded[64];
            for (int y = 0; y < 4; ++y) std::copy_n(pixels.at(column * 4, int(row) * 4 + y), 16, source + y * 16);
            const std::size_t at = (row * columns + column) * 16;
            encodeDxt5(source, &s3tc[at]);
            etc2::encode(source, &etc2[at]);
            decodeDxt5(&s3tc[at], decoded);
            compare(s3tcErrors[row], source, decoded);
            decodeEtc2(&etc2[at], decoded);
            compare(etc2Errors[row], source, decoded);
        }
    });
    Packed packed{writeAtf({page.width, page.height, s3tc, etc2}), {}, {}};
    for (int row = 0; row < rows; ++row) packed.s3tc.add(s3tcErrors[row]), packed.etc2.add(etc2Errors[row]);
    return packed;
}

}  // namespace korvadia::art
