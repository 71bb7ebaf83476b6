#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "core/Callable.h"
#include "core/Ref.h"
#include "stage/Color.h"
#include "stage/Geometry.h"

namespace korvadia {

class TexturePlace;

// A picture that can be drawn: a rectangle of a page of the GPU's memory. If empty borders were cut off, the texture
// still reports its full size.
class Texture : public Counted {
public:
    // Pixels are RGBA, multiplied by their alpha. After a lost GPU context, `restore` draws them again; without it the
    // texture comes back empty and of the same size.
    static Ref<Texture> fromPixels(int width, int height, std::span<const std::uint8_t> pixels,
                                   Callable<Texture&> restore = {});
    static Ref<Texture> solid(Color color, double alpha = 1, double width = 1, double height = 1);
    static Ref<Texture> empty(double width, double height);  // shows nothing, but takes the room

    static Ref<Texture> over(Ref<TexturePlace> place);

    // A part of the picture, in the picture's own pixels. `frame` is the full size of a part whose empty borders were
    // cut off, relative to the part.
    Ref<Texture> part(const Rect& region, std::optional<Rect> frame = {}) const;
    // The same picture, reported as of another size.
    Ref<Texture> sized(double width, double height) const;

    void update(std::span<const std::uint8_t> pixels);
    void arrive() const;  // called when a texture without a page is first shown: gives it one, and draws the pixels

    double get_width() const { return _width; }
    double get_height() const { return _height; }
    // The full picture, relative to what remains after its empty borders were cut off.
    Rect get_frame() const { return {-_cover.x * _width, -_cover.y * _height, _width, _height}; }

    const TexturePlace* get_place() const { return _place.get(); }  // null: the texture shows one colour, or nothing
    const Rect& get_region() const { return _region; }  // the part of the place that the texture shows, in texels
    const Rect& get_cover() const { return _cover; }    // where the region lies in the full picture, 0 to 1
    Color get_color() const { return _color; }
    double get_alpha() const { return _alpha; }  // of a texture of one colour

private:
    Ref<TexturePlace> _place;
    Rect _region;
    Rect _cover{0, 0, 1, 1};
    double _width = 0, _height = 0;
    Color _color = 0xffffff;
    double _alpha = 0;
};

}  // namespace korvadia
