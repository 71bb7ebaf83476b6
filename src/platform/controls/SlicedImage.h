#pragma once

#include <vector>

#include "stage/Color.h"
#include "stage/DisplayObject.h"
#include "stage/Texture.h"

namespace korvadia {

// A picture for any size: its ends keep their size, and the middle is stretched or, when tiled, repeated. Another
// texture does not change the size.
class SlicedImage : public DisplayObject {
public:
    void set_width(double width) override;
    void set_height(double height) override;
    Rect localBounds() const override { return {0, 0, _width, _height}; }

    void set_isTiled(bool isTiled);
    double get_textureScale() const { return _textureScale; }
    void set_textureScale(double scale);
    void set_smoothing(bool smoothing);
    Color get_color() const { return _color; }
    void set_color(Color color);  // multiplies the picture's colours

protected:
    // The lengths of both ends along one direction, in the texture's pixels. A direction without ends is stretched as a
    // whole.
    struct Slices {
        double head = 0, tail = 0;
        bool isSliced = false;
    };
    void show(Ref<Texture> texture, const Slices& across, const Slices& down);
    void draw(Painter& painter) override;

private:
    struct Piece {
        double at, size;
        double from, to;  // of the texture, 0 to 1
    };
    std::vector<Piece> cut(const Slices& slices, double size, double natural) const;

    Ref<Texture> _texture;
    Slices _across, _down;
    double _width = 0, _height = 0;
    double _textureScale = 1;
    Color _color = 0xffffff;
    bool _isTiled = false, _smoothing = true;
};

// A texture in three slices along one direction. The first two have these lengths, the third is the rest.
struct Scale3Textures {
    Ref<Texture> texture;
    double first = 0, second = 0;
    bool isVertical = false;
    bool isTiled = false;  // the middle is repeated, as it has a pattern that stretching would spoil
};

class Scale3Image : public SlicedImage {
public:
    explicit Scale3Image(const Scale3Textures& textures) { set_textures(textures); }
    void set_textures(const Scale3Textures& textures);
};

// A texture in nine slices: `grid` is the middle one, in the texture's pixels.
struct Scale9Textures {
    Ref<Texture> texture;
    Rect grid;
};

class Scale9Image : public SlicedImage {
public:
    explicit Scale9Image(const Scale9Textures& textures) { set_textures(textures); }
    void set_textures(const Scale9Textures& textures);
};

// Repeats one picture over the whole area.
class TiledImage : public SlicedImage {
public:
    explicit TiledImage(Ref<Texture> texture) {
        set_isTiled(true);
        set_texture(std::move(texture));
    }
    void set_texture(Ref<Texture> texture) { show(std::move(texture), {0, 0, true}, {0, 0, true}); }
};

}  // namespace korvadia
