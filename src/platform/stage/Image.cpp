/*
 * Draws a rectangle in one colour, or with a texture, by handing its size, colour and corner
 * alphas to the Painter. The setters compare the old value with the new one and call changed()
 * only if they differ. An image takes its size from the texture when it is made and in
 * readjustSize(); a new texture alone leaves the size as it is.
 */
#include "stage/Image.h"

#include <utility>

#include "stage/Painter.h"

namespace korvadia {

Quad::Quad(double width, double height, Color color) : _width(width), _height(height), _color(color) {}

void Quad::set_color(Color color) {
    if (std::exchange(_color, color) != color) changed();
}

void Quad::set_cornerAlpha(int corner, double alpha) {
    // Compared as floats: 0.1 as a double differs from the stored float, and would count as a
    // change each time. at() throws for a corner outside 0 to 3.
    if (std::exchange(_alphas.at(corner), float(alpha)) != float(alpha)) changed();
}

void Quad::setOwnSize(double width, double height) {
    if (_width == width && _height == height) return;
    _width = width;
    _height = height;
    changed();
}

void Quad::draw(Painter& painter) { painter.picture({nullptr, {0, 0, _width, _height}, _color, _alphas}); }

Image::Image(Ref<Texture> texture) : Quad(0, 0), _texture(std::move(texture)) { readjustSize(); }

void Image::set_texture(Ref<Texture> texture) {
    if (_texture == texture) return;
    _texture = std::move(texture);
    changed();
}

void Image::readjustSize() {
    if (_texture) setOwnSize(_texture->get_width(), _texture->get_height());
}

Ref<Image> Image::copy() const {
    // The constructor fits the copy to the texture, so a stretched size has to be written after
    // it.
    auto copy = make<Image>(_texture);
    copy->_width = _width;
    copy->_height = _height;
    copy->_color = _color;
    copy->_alphas = _alphas;
    copy->_corners = _corners;
    copy->_smoothing = _smoothing;
    copy->set_matrix(get_matrix());
    copy->set_alpha(get_alpha());
    copy->set_visible(get_visible());
    copy->set_blendMode(get_blendMode());
    return copy;
}

void Image::set_smoothing(bool smoothing) {
    if (std::exchange(_smoothing, smoothing) != smoothing) changed();
}

void Image::set_textureCorner(int corner, Point at) {
    if (!(std::exchange(_corners.at(corner), at) == at)) changed();
}

void Image::resetTextureCorners() {
    _corners = {{{0, 0}, {1, 0}, {0, 1}, {1, 1}}};
    changed();
}

void Image::draw(Painter& painter) {
    if (_texture) painter.picture({_texture.get(), {0, 0, _width, _height}, _color, _alphas, &_corners, _smoothing});
}

}  // namespace korvadia
