/*
 * Draws a laid-out text into textures, cut into strips of rows. A text that needs a single strip
 * is drawn at once and listed in its layout, where of() finds it for the next request with equal
 * scale and glow. Longer texts are drawn strip by strip as piecesBetween() asks for them, and each
 * texture can have its own strip drawn again through restore().
 */
#include "stage/TextPicture.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "stage/TextDrawing.h"

namespace korvadia {

static constexpr std::size_t largestKept = 1 << 20;

// One drawing for all pieces: reusing its memory costs much less than taking new memory.
static const TextDrawing& drawn(const TextLayout& layout, const TextGlow& glow, double scale, int piece) {
    // The next call overwrites the result, so callers must be done with it before they draw
    // another piece.
    static TextDrawing drawing;
    if (drawing.bitmap.pixels.capacity() > largestKept) drawing = {};
    drawing.draw(layout, glow, scale, TextDrawing::firstRow + piece * TextDrawing::rows);
    return drawing;
}

Ref<TextPicture> TextPicture::of(const TextLayout& layout, const TextGlow& glow, double scale) {
    for (auto* picture : layout._pictures)
        if (picture->_scale == scale && picture->_glow == glow) return picture;
    return new TextPicture(layout, glow, scale);
}

TextPicture::TextPicture(const TextLayout& layout, const TextGlow& glow, double scale)
    : _layout(&layout), _glow(glow), _scale(scale) {
    const double height = std::max(0.0, layout.get_height()) * scale - 2 * TextDrawing::firstRow;
    _pieces.resize(static_cast<std::size_t>(std::ceil(height / TextDrawing::rows)));
    if (_pieces.size() > 1) return;  // a picture in pieces is not shared, as each text has other pieces in sight
    drawPiece(0);
    layout._pictures.push_back(this);
}

// The layout's list holds bare pointers, so the picture must take itself off; for one in pieces,
// which was not listed, this removes nothing.
TextPicture::~TextPicture() { std::erase(_layout->_pictures, this); }

int TextPicture::pieceAt(double y) const {
    return toInt(std::clamp((y * _scale - TextDrawing::firstRow) / TextDrawing::rows, 0.0, _pieces.size() - 1.0));
}

std::span<const TextPicture::Piece> TextPicture::piecesBetween(double top, double bottom) {
    if (_pieces.size() == 1) return _pieces;
    const int first = pieceAt(top), last = std::max(first, pieceAt(bottom));
    // Neighbours of the pieces in sight are kept but not drawn ahead: with 3 to 5 in sight, 2 and
    // 6 stay as they are, and the others are emptied, to be drawn anew when asked for.
    for (int i = 0; i < std::ssize(_pieces); ++i)
        if (i < first - 1 || i > last + 1)
            _pieces[i] = {};
        else if (i >= first && i <= last && !_pieces[i].isDrawn)
            drawPiece(i);
    return std::span(_pieces).subspan(first, last - first + 1);
}

void TextPicture::drawPiece(int index) {
    const auto& [bitmap, x, y] = drawn(*_layout, _glow, _scale, index);
    Piece& piece = _pieces[index];
    // Set even for a piece without letters, or it would be drawn again at each request.
    piece.isDrawn = true;
    if (bitmap.pixels.empty()) return;
    piece.texture =
        Texture::fromPixels(bitmap.width, bitmap.height, bitmap.pixels, {this, &TextPicture::restore, index});
    piece.at = {x / _scale, y / _scale, bitmap.width / _scale, bitmap.height / _scale};
}

void TextPicture::restore(Texture& texture, int index) {
    texture.update(drawn(*_layout, _glow, _scale, index).bitmap.pixels);
    ++_restorations;
}

}  // namespace korvadia
