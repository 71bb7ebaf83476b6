#pragma once

#include "stage/Bitmap.h"
#include "stage/TextGlow.h"

namespace korvadia {

class TextLayout;

// The letters of a text in plain memory.
struct TextDrawing {
    Bitmap bitmap;
    int x = 0, y = 0;  // the drawing's corner relative to the text's, in the drawing's pixels

    static constexpr int rows = 1024, firstRow = -256;  // signs may stand above the first line

    // Draws the text enlarged by `scale`: at most `rows` rows of pixels, from `top` on.
    void draw(const TextLayout& layout, const TextGlow& glow, double scale = 1, int top = firstRow);
};

}  // namespace korvadia
