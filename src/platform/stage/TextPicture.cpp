#include "stage/TextPicture.h"

#include <algorithm>
#include <span>

#include "stage/TextDrawing.h"

namespace korvadia {

static constexpr int largestTextPiece = 1024;  // in pixels
static constexpr std::size_t largestKept = 1 << 20;

// Memory that is used again costs much less than new one.
static const TextDrawing& drawn(const TextLayout& layout, const TextGlow& glow, double scale) {
    static TextDrawing drawing;
    if (drawing.bitmap.pixels.capacity() > largestKept) drawing = {};
    drawing.draw(layout, glow, scale);
    return drawing;
}

Ref<TextPicture> TextPicture::of(const TextLayout& layout, const TextGlow& glow, double scale) {
    for (auto* picture : layout._pictures)
        if (picture->_scale == scale && picture->_glow == glow) return picture;
    return new TextPicture(layout, glow, scale);
}

TextPicture::TextPicture(const TextLayout& layout, const TextGlow& glow, double scale)
    : _layout(&layout), _glow(glow), _scale(scale) {
    const auto& [bitmap, x, y] = drawn(layout, glow, scale);
    for (int from = 0; from < bitmap.height; from += largestTextPiece) {
        const int height = std::min(largestTextPiece, bitmap.height - from);
        const std::span pixels(bitmap.pixels.data() + 4 * from * bitmap.width, 4 * height * bitmap.width);
        _pieces.push_back({Texture::fromPixels(bitmap.width, height, pixels, {this, &TextPicture::restore}),
                           {x / scale, (y + from) / scale, bitmap.width / scale, height / scale}});
    }
    layout._pictures.push_back(this);
}

TextPicture::~TextPicture() { std::erase(_layout->_pictures, this); }

void TextPicture::restore(Texture& texture) {
    const auto& [bitmap, x, y] = drawn(*_layout, _glow, _scale);
    for (std::size_t i = 0; i < _pieces.size(); ++i) {
        const std::size_t from = 4 * largestTextPiece * i * bitmap.width;
        if (_pieces[i].texture->get_place() != texture.get_place()) continue;
        texture.update({bitmap.pixels.data() + from,
                        std::min(bitmap.pixels.size() - from, 4ul * largestTextPiece * bitmap.width)});
        if (i == 0) ++_restorations;
    }
}

}  // namespace korvadia
