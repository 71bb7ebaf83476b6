/*
 * Reads two typefaces with FreeType, keeps each letter as an SVG path with its advance, and later
 * adds whole words to a Cairo path. openTypefaces fills the shared array faces and addLetters only
 * reads it, without a lock, so opening must be over before a thread draws. Each letter starts at
 * its own origin on the baseline, which lets addLetters place it by moving the context alone.
 */
#include "Lettering.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <map>
#include <stdexcept>

#include "SvgPath.h"

namespace korvadia::art {

namespace {

struct Glyph {
    std::string path;
    double advance = 0;
};

// All letters that the art writes, read once so that any thread may draw them. An em is 1000 units; y points down.
struct Typeface {
    std::map<char, Glyph> glyphs;
    double capital = 700;
};

Typeface faces[2];

std::string pointText(const FT_Vector* p) { return std::to_string(p->x) + " " + std::to_string(-p->y) + " "; }

// FreeType announces no end of a contour, so each move closes the contour before it and the last Z
// is added at the end. A letter without contours, such as the space, gives an empty path.
std::string outlineText(FT_Outline& outline) {
    std::string path;
    FT_Outline_Funcs funcs{};
    funcs.move_to = [](const FT_Vector* a, void* out) {
        auto& path = *static_cast<std::string*>(out);
        path += (path.empty() ? "M" : "ZM") + pointText(a);
        return 0;
    };
    funcs.line_to = [](const FT_Vector* a, void* out) {
        *static_cast<std::string*>(out) += "L" + pointText(a);
        return 0;
    };
    funcs.conic_to = [](const FT_Vector* a, const FT_Vector* b, void* out) {
        *static_cast<std::string*>(out) += "Q" + pointText(a) + pointText(b);
        return 0;
    };
    funcs.cubic_to = [](const FT_Vector* a, const FT_Vector* b, const FT_Vector* c, void* out) {
        *static_cast<std::string*>(out) += "C" + pointText(a) + pointText(b) + pointText(c);
        return 0;
    };
    FT_Outline_Decompose(&outline, &funcs, &path);
    return path.empty() ? path : path + "Z";
}

Typeface readTypeface(FT_Library library, const std::filesystem::path& file) {
    FT_Face face = nullptr;
    if (FT_New_Face(library, file.c_str(), 0, &face)) throw std::runtime_error("Cannot open typeface " + file.string());
    // Points, advances and the height of H all come in the same FreeType unit, 1/64 pixel, so the
    // division by capital in addLetters cancels it.
    FT_Set_Pixel_Sizes(face, 0, 1000);
    Typeface typeface;
    for (char letter = ' '; letter < 127; ++letter) {
        // A character that fails to load is left out, and at() in addLetters then throws for it.
        if (FT_Load_Char(face, FT_ULong(letter), FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) continue;
        typeface.glyphs[letter] = {outlineText(face->glyph->outline), double(face->glyph->advance.x)};
        if (letter == 'H') typeface.capital = double(face->glyph->metrics.height);
    }
    FT_Done_Face(face);
    return typeface;
}

}  // namespace

void openTypefaces(const std::filesystem::path& capitals, const std::filesystem::path& sans) {
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library)) throw std::runtime_error("Cannot read typefaces");
    faces[0] = readTypeface(library, sans);
    faces[1] = readTypeface(library, capitals);
    FT_Done_FreeType(library);
}

void addLetters(cairo_t* cairo, const std::string& text, double x, double y, double size, bool serif) {
    const Typeface& face = faces[serif];
    double width = 0;
    for (char letter : text) width += face.glyphs.at(letter).advance;
    cairo_save(cairo);
    cairo_translate(cairo, x, y);
    cairo_scale(cairo, size / face.capital, size / face.capital);
    cairo_translate(cairo, -width / 2, 0);
    for (char letter : text) {
        addSvgPath(cairo, face.glyphs.at(letter).path);
        cairo_translate(cairo, face.glyphs.at(letter).advance, 0);
    }
    // Cairo's saved state doesn't include the path, so the letters stay in it for the caller to
    // fill or stroke.
    cairo_restore(cairo);
}

}  // namespace korvadia::art
