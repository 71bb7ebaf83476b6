#pragma once

#include "stage/Bitmap.h"
#include "stage/TextGlow.h"

namespace korvadia {

class TextLayout;

// The letters of a text in plain memory.
struct TextDrawing {
    Bitmap bitmap;
    int x = 0, y = 0;  // of its corner from the text's, in its own pixels

    static constexpr int rows = 1024, firstRow = -256;  // signs may stand above the first line

    // Drawn so many times larger than the text: `rows` of its pixels at most, from `top` on.
    void draw(const TextLayout& layout, const TextGlow& glow, double scale = 1, int top = firstRow);
};

}  // namespace korvadia
