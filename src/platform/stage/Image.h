#pragma once

#include <algorithm>
#include <array>

#include "stage/Color.h"
#include "stage/DisplayObject.h"
#include "stage/Texture.h"

namespace korvadia {

// A rectangle of one colour.
class Quad : public DisplayObject {
public:
    explicit Quad(double width, double height, Color color = 0xffffff);

    Color get_color() const { return _color; }
    void set_color(Color color);
    void set_cornerAlpha(int corner, double alpha);  // top left, top right, bottom left, bottom right

    Rect localBounds() const override { return {0, 0, std::max(0.0, _width), std::max(0.0, _height)}; }

protected:
    void draw(Painter& painter) override;
    void setOwnSize(double width, double height);

    double _width, _height;  // before scaling
    Color _color;
    std::array<float, 4> _alphas{1, 1, 1, 1};
};

// Shows a texture. Another texture is stretched to the same size, until readjustSize() fits the image to it.
class Image : public Quad {
public:
    explicit Image(Ref<Texture> texture);

    const Ref<Texture>& get_texture() const { return _texture; }
    virtual void set_texture(Ref<Texture> texture);
    void readjustSize();
    Ref<Image> copy() const;  // looks the same at the same place

    bool get_smoothing() const { return _smoothing; }
    void set_smoothing(bool smoothing);
    // Which part of the texture a corner shows, from 0 to 1.
    void set_textureCorner(int corner, Point at);
    Point get_textureCorner(int corner) const { return _corners[corner]; }
    void resetTextureCorners();

protected:
    void draw(Painter& painter) override;

private:
    Ref<Texture> _texture;
    std::array<Point, 4> _corners{{{0, 0}, {1, 0}, {0, 1}, {1, 1}}};
    bool _smoothing = true;
};

}  // namespace korvadia
