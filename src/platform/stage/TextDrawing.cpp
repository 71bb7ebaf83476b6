/*
 * Draws the letters of a laid-out text into a bitmap, one band of rows at a time. It first gathers
 * stamps, which are glyphs and underlines with their places, from the lines near the band. Their
 * extent decides the bitmap's corner and size, and only then are they pressed into it. A glow is
 * added last, from rows drawn beyond the band, which are cut off afterwards.
 */
#include "stage/TextDrawing.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <cmath>

#include "stage/Glyphs.h"
#include "stage/TextLayout.h"
#include "stage/TextPixels.h"

namespace korvadia {

namespace {

// Bounds the bitmap's width and is also the length of the row with which press() fills rectangles,
// so the two must stay equal.
constexpr int largestTextWidth = 4096;

// Places are whole pixels from the text's corner. The glyph is a bare pointer, so draw() lets
// Glyphs forget some before it gathers stamps, not in between.
struct Stamp {
    const Glyph* glyph;  // null: a filled rectangle, as for an underline
    int x, y, width, height;
    Color color;
};

// Letters and underlines of one run of text, as far as `end`; gives back its width.
double stampRun(const PangoGlyphItem& run, double x, double end, int baseline, double scale, const TextFormat& format,
                std::vector<Stamp>& stamps) {
    const double start = x;
    // The position grows unrounded, so that errors don't add up along the run. An empty glyph
    // still moves it on.
    for (int i = 0; i < run.glyphs->num_glyphs && x < end; ++i) {
        const auto& [id, geometry, ignored] = run.glyphs->glyphs[i];
        const double pen = x + geometry.x_offset * scale / PANGO_SCALE;
        x += geometry.width * scale / PANGO_SCALE;
        if (id == PANGO_GLYPH_EMPTY || !run.item->analysis.font) continue;
        const std::uint32_t known = id & PANGO_GLYPH_UNKNOWN_FLAG ? 0 : id;
        // Rounding down, not towards zero, keeps the rest positive: a pen at -0.25 gives pixel -1
        // and a rest of 0.75, from which the glyph's place within the pixel is chosen.
        const double pixel = std::floor(pen);
        const Glyph& glyph =
            Glyphs::get(run.item->analysis.font, known, static_cast<int>((pen - pixel) * Glyphs::places), scale);
        if (glyph.isEmpty()) continue;
        const int down = static_cast<int>(std::lround((geometry.y_offset - run.y_offset) * scale / PANGO_SCALE));
        stamps.push_back({&glyph, static_cast<int>(pixel) + glyph.left, baseline + down + glyph.top, glyph.width,
                          glyph.height, format.color});
    }
    // At size 28 the line lies 3 pixels below the baseline and is 2 thick; small sizes still get
    // 1.
    if (format.underline) {
        const double size = format.size * scale;
        stamps.push_back({nullptr, static_cast<int>(start), baseline + static_cast<int>(std::lround(size * 0.1)),
                          static_cast<int>(std::ceil(x - start)), std::max(1, static_cast<int>(size / 14)),
                          format.color});
    }
    return x - start;
}

// Cuts the stamp at the top, bottom and right. The left needs no check, as the drawing begins at
// or before its leftmost stamp.
void press(const Stamp& stamp, TextDrawing& drawing) {
    static const std::vector<std::uint8_t> full(largestTextWidth, 255);
    const auto [width, height] = std::pair(drawing.bitmap.width, drawing.bitmap.height);
    const int x = stamp.x - drawing.x, y = stamp.y - drawing.y;
    const int count = std::min(stamp.width, width - x);
    auto* const pixels = reinterpret_cast<std::uint32_t*>(drawing.bitmap.pixels.data());
    for (int row = std::max(0, -y); row < std::min(stamp.height, height - y) && count > 0; ++row) {
        std::uint32_t* const to = pixels + (y + row) * width + x;
        const int from = row * stamp.width;
        if (!stamp.glyph)
            paint(to, full.data(), count, stamp.color);
        else if (stamp.glyph->picture.empty())
            paint(to, stamp.glyph->coverage.data() + from, count, stamp.color);
        else
            paint(to, stamp.glyph->picture.data() + from, count);
    }
}

// With top 0, a drawing from row -10 with 1044 rows loses its first 10 and keeps 1024.
void keepRows(TextDrawing& drawing, int top) {
    Bitmap& bitmap = drawing.bitmap;
    const int above = std::max(0, top - drawing.y);
    drawing.y += above;
    bitmap.height = std::min(bitmap.height - above, top + TextDrawing::rows - drawing.y);
    bitmap.pixels.erase(bitmap.pixels.begin(), bitmap.pixels.begin() + 4 * above * bitmap.width);
    bitmap.pixels.resize(4 * bitmap.height * bitmap.width);
}

}  // namespace

void TextDrawing::draw(const TextLayout& layout, const TextGlow& glow, double scale, int top) {
    static std::vector<Stamp> stamps;
    Glyphs::forgetSome();
    stamps.clear();
    const int reach = glowReach(glow.blur * scale);
    // the glow of letters in these rows reaches into the drawn ones
    const int from = top - reach, to = top + rows + reach;
    bool isAll = true;
    for (auto& line : layout._lines) {
        const double height = line.ascent + line.descent;
        // Letters may reach out of their line, so a line counts for one more height on both sides:
        // one of height 20 at y 100 is kept for rows 80 to 140.
        if ((line.y + 2 * height) * scale < from || (line.y - height) * scale > to) {
            isAll = false;
            continue;
        }
        double at = line.x * scale;
        const double end = at + largestTextWidth;
        const int baseline = static_cast<int>(std::lround((line.y + line.ascent) * scale));
        for (GSList* run = layout.pangoLine(line)->runs; run; run = run->next) {
            const auto& letters = *static_cast<const PangoGlyphItem*>(run->data);
            at += stampRun(letters, at, end, baseline, scale, layout.formatAt(letters.item->offset), stamps);
        }
    }
    // If lines were left out, Pango's layout stays for a call with another top.
    if (isAll) layout.putAway();
    std::erase_if(stamps, [&](auto& stamp) { return stamp.y + stamp.height <= from || stamp.y >= to; });
    bitmap.width = bitmap.height = 0;
    bitmap.pixels.clear();
    // Without stamps the bitmap is empty, and x and y keep their former values.
    if (stamps.empty()) return;

    x = stamps[0].x, y = stamps[0].y;
    int right = x, bottom = y;
    for (auto& stamp : stamps) {
        x = std::min(x, stamp.x);
        y = std::min(y, stamp.y);
        right = std::max(right, stamp.x + stamp.width);
        bottom = std::max(bottom, stamp.y + stamp.height);
    }
    x -= reach, y = std::max(y - reach, from);
    bitmap.width = std::min(right + reach - x, largestTextWidth);
    bitmap.height = std::min(bottom + reach, to) - y;
    bitmap.pixels.assign(4 * static_cast<std::size_t>(bitmap.width) * bitmap.height, 0);
    for (auto& stamp : stamps) press(stamp, *this);
    // Without reach the band was not widened, so there are no rows to cut off.
    if (reach == 0) return;
    addGlow(reinterpret_cast<std::uint32_t*>(bitmap.pixels.data()), bitmap.width, bitmap.height, glow.color,
            glow.blur * scale);
    keepRows(*this, top);
}

}  // namespace korvadia
