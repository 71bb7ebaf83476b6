#include "stage/TextDrawing.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <cmath>

#include "stage/Glyphs.h"
#include "stage/TextLayout.h"
#include "stage/TextPixels.h"

namespace korvadia {

namespace {

constexpr int largestTextWidth = 4096;

struct Stamp {
    const Glyph* glyph;  // none: all of it is covered
    int x, y, width, height;
    Color color;
};

// Letters and underlines of one run of text; gives back its width.
double stampRun(const PangoGlyphItem& run, double x, int baseline, double scale, const TextFormat& format,
                std::vector<Stamp>& stamps) {
    const double start = x;
    for (int i = 0; i < run.glyphs->num_glyphs; ++i) {
        const auto& [id, geometry, ignored] = run.glyphs->glyphs[i];
        const double pen = x + geometry.x_offset * scale / PANGO_SCALE;
        x += geometry.width * scale / PANGO_SCALE;
        if (id == PANGO_GLYPH_EMPTY || !run.item->analysis.font) continue;
        const std::uint32_t known = id & PANGO_GLYPH_UNKNOWN_FLAG ? 0 : id;
        const double pixel = std::floor(pen);
        const Glyph& glyph =
            Glyphs::get(run.item->analysis.font, known, static_cast<int>((pen - pixel) * Glyphs::places), scale);
        if (glyph.coverage.empty()) continue;
        const int down = static_cast<int>(std::lround((geometry.y_offset - run.y_offset) * scale / PANGO_SCALE));
        stamps.push_back({&glyph, static_cast<int>(pixel) + glyph.left, baseline + down + glyph.top, glyph.width,
                          glyph.height, format.color});
    }
    if (format.underline) {
        const double size = format.size * scale;
        stamps.push_back({nullptr, static_cast<int>(start), baseline + static_cast<int>(std::lround(size * 0.1)),
                          static_cast<int>(std::ceil(x - start)), std::max(1, static_cast<int>(size / 14)),
                          format.color});
    }
    return x - start;
}

void press(const Stamp& stamp, int left, int top, int width, int height, std::vector<std::uint8_t>& coverage) {
    static const std::vector<std::uint8_t> full(largestTextWidth, 255);
    const int fromX = std::max(stamp.x, left), toX = std::min(stamp.x + stamp.width, left + width);
    const int fromY = std::max(stamp.y, top), toY = std::min(stamp.y + stamp.height, top + height);
    for (int y = fromY; y < toY && fromX < toX; ++y) {
        const std::uint8_t* const row =
            stamp.glyph ? stamp.glyph->coverage.data() + (y - stamp.y) * stamp.width + fromX - stamp.x : full.data();
        addCoverage(coverage.data() + (y - top) * width + fromX - left, row, toX - fromX);
    }
}

}  // namespace

TextDrawing TextDrawing::of(const TextLayout& layout, const TextGlow& glow, double scale) {
    static std::vector<Stamp> stamps;
    static std::vector<std::uint8_t> coverage;
    Glyphs::forgetSome();
    stamps.clear();
    for (auto& line : layout._lines) {
        double x = line.x * scale;
        const int baseline = static_cast<int>(std::lround((line.y + line.ascent) * scale));
        for (GSList* at = layout.pangoLine(line)->runs; at; at = at->next) {
            const auto& run = *static_cast<const PangoGlyphItem*>(at->data);
            x += stampRun(run, x, baseline, scale, layout.formatAt(run.item->offset), stamps);
        }
    }
    layout.putAway();
    if (stamps.empty()) return {};

    int left = stamps[0].x, top = stamps[0].y, right = left, bottom = top;
    for (auto& stamp : stamps) {
        left = std::min(left, stamp.x);
        top = std::min(top, stamp.y);
        right = std::max(right, stamp.x + stamp.width);
        bottom = std::max(bottom, stamp.y + stamp.height);
    }
    const int reach = glowReach(glow.blur * scale);
    left -= reach, top -= reach;
    const int width = std::min(right + reach - left, largestTextWidth), height = bottom + reach - top;

    TextDrawing drawing{
        {width, height, std::vector<std::uint8_t>(4 * static_cast<std::size_t>(width) * height)}, left, top};
    std::stable_sort(stamps.begin(), stamps.end(), [](auto& one, auto& other) { return one.color < other.color; });
    for (std::size_t i = 0; i < stamps.size();) {
        const Color color = stamps[i].color;
        coverage.assign(static_cast<std::size_t>(width) * height, 0);
        for (; i < stamps.size() && stamps[i].color == color; ++i) press(stamps[i], left, top, width, height, coverage);
        paint(drawing.bitmap.pixels.data(), coverage.data(), width * height, color);
    }
    if (reach > 0) addGlow(drawing.bitmap.pixels.data(), width, height, glow.color, glow.blur * scale);
    return drawing;
}

}  // namespace korvadia
