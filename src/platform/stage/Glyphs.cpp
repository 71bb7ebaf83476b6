/*
 * Draws single letters into memory and keeps them, so that a text drawn again copies pixels
 * instead of rasterizing outlines. Glyphs::get() looks a letter up by font, scale, glyph and
 * place, and on a miss draws it through FreeType as coverage or, if it has no outline, through
 * cairo as a coloured picture. The store is shared by all callers and counts its bytes.
 * forgetSome() empties it at once beyond a limit, which ends all references that get() has
 * returned.
 */
#include "stage/Glyphs.h"

#include <cairo-ft.h>
#include <pango/pangocairo.h>

#include <cmath>
#include <unordered_map>

#include FT_OUTLINE_H

namespace korvadia {

namespace {

struct GlyphKey {
    PangoFont* font;
    double scale;
    std::uint32_t glyph;
    int place;
    bool operator==(const GlyphKey&) const = default;
};

struct GlyphHash {
    // The scale counts in half steps here, so 1 and 1.4 both give 2. Equality still tells such
    // keys apart.
    std::size_t operator()(const GlyphKey& key) const {
        return (reinterpret_cast<std::size_t>(key.font) >> 4) * 31 + key.glyph * Glyphs::places + key.place +
               static_cast<std::size_t>(key.scale * 2) * 7919;
    }
};

struct GlyphStore {
    std::unordered_map<GlyphKey, Glyph, GlyphHash> glyphs;  // each holds its font
    std::size_t bytes = 0;

    // get() takes one reference to the font for each entry, so each entry gives one back.
    void clear() {
        for (auto& [key, glyph] : glyphs) g_object_unref(key.font);
        glyphs.clear();
        bytes = 0;
    }
};

constexpr std::size_t mostGlyphBytes = 4 << 20;

GlyphStore& glyphStore() {
    static auto& store = *new GlyphStore;
    return store;
}

void drawOutline(FT_GlyphSlot slot, int place, double scale, Glyph& into) {
    FT_Outline& outline = slot->outline;
    const auto factor = static_cast<FT_Fixed>(std::lround(scale * 0x10000));
    const FT_Matrix enlarge{factor, 0, 0, factor};
    FT_Outline_Transform(&outline, &enlarge);
    // Outlines are measured in 64ths of a pixel: place 3 of 4 shifts by 3 * 64 / 4 = 48, three
    // quarters of a pixel. The shift comes after the scaling, so it counts in final pixels.
    FT_Outline_Translate(&outline, place * 64 / Glyphs::places, 0);

    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    const int left = static_cast<int>(std::floor(box.xMin / 64.0)),
              right = static_cast<int>(std::ceil(box.xMax / 64.0));
    const int bottom = static_cast<int>(std::floor(box.yMin / 64.0)),
              top = static_cast<int>(std::ceil(box.yMax / 64.0));
    into.left = left;
    into.top = -top;
    into.width = right - left;
    into.height = top - bottom;
    into.coverage.resize(static_cast<std::size_t>(into.width) * into.height);
    // The bitmap begins at the origin, so the box's corner has to move there. FreeType counts
    // upwards, hence the negated top above.
    FT_Outline_Translate(&outline, -left * 64, -bottom * 64);

    FT_Bitmap bitmap{};
    bitmap.rows = into.height;
    bitmap.width = into.width;
    bitmap.pitch = into.width;
    bitmap.buffer = into.coverage.data();
    bitmap.num_grays = 256;
    bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
    FT_Outline_Get_Bitmap(slot->library, &outline, &bitmap);
}

void drawPicture(cairo_scaled_font_t* font, std::uint32_t glyph, double scale, Glyph& into) {
    const cairo_glyph_t letter{glyph, 0, 0};
    cairo_text_extents_t box;
    cairo_scaled_font_glyph_extents(font, &letter, 1, &box);
    into.left = static_cast<int>(std::floor(box.x_bearing * scale));
    into.top = static_cast<int>(std::floor(box.y_bearing * scale));
    // The extra pixel makes up for the corner rounded down: from 0.9 with width 3.2 a letter ends
    // at 4.1 and needs five pixels, not four.
    into.width = static_cast<int>(std::ceil(box.width * scale)) + 1;
    into.height = static_cast<int>(std::ceil(box.height * scale)) + 1;
    into.picture.resize(static_cast<std::size_t>(into.width) * into.height);

    auto* const surface =
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(into.picture.data()), CAIRO_FORMAT_ARGB32,
                                            into.width, into.height, into.width * 4);
    cairo_t* const cairo = cairo_create(surface);
    cairo_translate(cairo, -into.left, -into.top);
    cairo_scale(cairo, scale, scale);
    cairo_matrix_t size;
    cairo_scaled_font_get_font_matrix(font, &size);
    cairo_set_font_face(cairo, cairo_scaled_font_get_font_face(font));
    cairo_set_font_matrix(cairo, &size);
    cairo_show_glyphs(cairo, &letter, 1);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    // Swaps red and blue, as cairo's words are ARGB: 0xff112233 becomes 0xff332211.
    for (auto& pixel : into.picture) pixel = (pixel & 0xff00ff00) | (pixel >> 16 & 0xff) | (pixel & 0xff) << 16;
}

}  // namespace

const Glyph& Glyphs::get(PangoFont* font, std::uint32_t glyph, int place, double scale) {
    auto& store = glyphStore();
    const GlyphKey key{font, scale, glyph, place};
    if (const auto known = store.glyphs.find(key); known != store.glyphs.end()) return known->second;

    // The entry exists before the drawing, so a font without a face leaves an empty letter, which
    // the next call finds. Later insertions don't move it.
    Glyph& drawn = store.glyphs[key];
    g_object_ref(font);
    cairo_scaled_font_t* const scaled = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font));
    FT_Face const face = scaled ? cairo_ft_scaled_font_lock_face(scaled) : nullptr;
    if (!face) return drawn;
    const bool hasOutline = FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) == 0 &&
                            face->glyph->format == FT_GLYPH_FORMAT_OUTLINE;
    if (hasOutline) drawOutline(face->glyph, place, scale, drawn);
    cairo_ft_scaled_font_unlock_face(scaled);
    // Cairo needs the face itself, so this waits until the lock is given back. The place isn't
    // used: all four hold the same picture.
    if (!hasOutline) drawPicture(scaled, glyph, scale, drawn);
    store.bytes += drawn.coverage.size() + 4 * drawn.picture.size() + sizeof(Glyph) + sizeof(GlyphKey);
    return drawn;
}

void Glyphs::forgetSome() {
    if (glyphStore().bytes > mostGlyphBytes) glyphStore().clear();
}

}  // namespace korvadia
