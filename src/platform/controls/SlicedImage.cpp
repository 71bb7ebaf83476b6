/*
 * Draws a texture as a grid of pieces, so that its borders keep their size while the middle is
 * stretched or repeated. The textures' data become slices, one set for each direction, which
 * show() stores. When drawing, the outer edges are moved to whole pixels of the screen if the
 * picture is upright; then cut() divides each direction by itself, and each row is crossed with
 * each column.
 */
#include "controls/SlicedImage.h"

#include <algorithm>
#include <cmath>

#include "stage/Painter.h"

namespace korvadia {

void SlicedImage::show(Ref<Texture> texture, const Slices& across, const Slices& down) {
    const bool isFirst = !_texture;
    _texture = std::move(texture);
    _across = across;
    _down = down;
    // The first texture gives the size; one that replaces it fills the size already there.
    if (isFirst && _texture) {
        _width = _texture->get_width() * _textureScale;
        _height = _texture->get_height() * _textureScale;
    }
    changed();
}

void SlicedImage::set_width(double width) {
    // Stored without the scale: a width of 200 at scale 2 is kept as 100. A mirrored picture has a
    // negative scale, hence the absolute value.
    width = std::max(0.0, width) / std::abs(get_scaleX());
    if (std::exchange(_width, width) != width) changed();
}

void SlicedImage::set_height(double height) {
    height = std::max(0.0, height) / std::abs(get_scaleY());
    if (std::exchange(_height, height) != height) changed();
}

void SlicedImage::set_isTiled(bool isTiled) {
    if (std::exchange(_isTiled, isTiled) != isTiled) changed();
}

void SlicedImage::set_textureScale(double scale) {
    if (std::exchange(_textureScale, scale) != scale) changed();
}

void SlicedImage::set_smoothing(bool smoothing) {
    if (std::exchange(_smoothing, smoothing) != smoothing) changed();
}

void SlicedImage::set_color(Color color) {
    if (std::exchange(_color, color) != color) changed();
}

// Borders lie on whole pixels, or thin lines would blur.
std::vector<SlicedImage::Piece> SlicedImage::cut(const Slices& slices, double size, double natural) const {
    // A piece has its place and length in the picture, then its begin and end as parts of the
    // texture from 0 to 1.
    if (!slices.isSliced || natural <= 0) return {{0, size, 0, 1}};
    double head = std::round(slices.head * _textureScale), tail = std::round(slices.tail * _textureScale);
    if (head + tail > size) {
        // Borders that don't fit shrink in proportion and leave no middle: 30 and 10 in a size of
        // 20 become 15 and 5.
        head = std::floor(size * head / (head + tail));
        tail = size - head;
    }
    std::vector<Piece> pieces;
    const double from = slices.head / natural, to = 1 - slices.tail / natural;
    if (head > 0) pieces.push_back({0, head, 0, from});
    const double middle = size - head - tail;
    const double tile = (natural - slices.head - slices.tail) * _textureScale;
    // Between two ends only whole tiles are repeated, or a seam would show.
    const bool isWhole = head + tail > 0;
    // A middle of 95 with tiles of 30 gets int(3.17 + 0.5) = 3 tiles between two ends, stretched
    // to fill it, but 4 without ends, the last one cut off. Tiles under one pixel are not
    // repeated, which also keeps the division from zero.
    const int count =
        _isTiled && tile >= 1 ? std::max(1, int(isWhole ? middle / tile + 0.5 : std::ceil(middle / tile))) : 1;
    for (int i = 0; i < count && middle > 0; ++i) {
        // A tile's end is rounded by the same formula as the next one's begin, so the two meet.
        const double at = isWhole ? std::round(middle * i / count) : tile * i;
        const bool isLast = i + 1 == count;
        const double end = isLast ? middle : isWhole ? std::round(middle * (i + 1) / count) : at + tile;
        // The cut tile shows only its share of the texture: from 90 to 95, 5 / 30 of it.
        const double part = isWhole || !_isTiled ? 1 : (end - at) / tile;
        pieces.push_back({head + at, end - at, from, from + (to - from) * part});
    }
    if (tail > 0) pieces.push_back({size - tail, tail, to, 1});
    return pieces;
}

namespace {

struct Span {
    double begin, end;
    double size() const { return end - begin; }
};

// Moves both ends of a length to whole pixels of the screen. An end in the middle of a pixel goes left or down, as the
// edges of other pictures do; else a line would show between them.
Span snap(double size, double scale, double offset, bool isAcross) {
    const auto edge = [&](double at) { return isAcross ? std::ceil(at - 0.5) : std::floor(at + 0.5); };
    // With offset 10.3, scale 2 and size 20, the edges across lie at 10.3 and 50.3 on the screen
    // and move to 10 and 50. Back in the picture's own measure that is -0.15 to 19.85.
    return {(edge(offset) - offset) / scale, (edge(offset + size * scale) - offset) / scale};
}

}  // namespace

// Layouts round nothing, but thin lines between two pixels would blur.
void SlicedImage::draw(Painter& painter) {
    if (!_texture) return;
    const Matrix& matrix = painter.matrix();
    // Turned or skewed edges don't run along the pixels, and a scale of 0 could not be divided by.
    const bool isUpright = matrix.b == 0 && matrix.c == 0 && matrix.a != 0 && matrix.d != 0;
    const Span x = isUpright ? snap(_width, matrix.a, matrix.tx, true) : Span{0, _width};
    const Span y = isUpright ? snap(_height, matrix.d, matrix.ty, false) : Span{0, _height};
    // Cuts the snapped length, so that the pieces end exactly at the moved edges.
    const auto columns = cut(_across, x.size(), _texture->get_width());
    const auto rows = cut(_down, y.size(), _texture->get_height());
    for (const Piece& row : rows) {
        for (const Piece& column : columns) {
            const std::array<Point, 4> corners{
                {{column.from, row.from}, {column.to, row.from}, {column.from, row.to}, {column.to, row.to}}};
            painter.picture({_texture.get(),
                             {x.begin + column.at, y.begin + row.at, column.size, row.size},
                             _color,
                             {1, 1, 1, 1},
                             &corners,
                             _smoothing});
        }
    }
}

void Scale3Image::set_textures(const Scale3Textures& textures) {
    const auto& texture = textures.texture;
    const double length = !texture ? 0 : textures.isVertical ? texture->get_height() : texture->get_width();
    // The second value is the length of the middle: of 100, with 20 and 50, a tail of 30 is left.
    const Slices slices{textures.first, length - textures.first - textures.second, true};
    if (textures.isTiled) set_isTiled(true);
    show(texture, textures.isVertical ? Slices{} : slices, textures.isVertical ? slices : Slices{});
}

void Scale9Image::set_textures(const Scale9Textures& textures) {
    const auto& texture = textures.texture;
    const Rect& grid = textures.grid;
    const double width = texture ? texture->get_width() : 0, height = texture ? texture->get_height() : 0;
    // The grid is the middle field. From 10 to 85 in a width of 100 it leaves a head of 10 and a
    // tail of 15.
    show(texture, {grid.x, width - grid.right(), true}, {grid.y, height - grid.bottom(), true});
}

}  // namespace korvadia
