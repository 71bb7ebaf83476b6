#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "core/Callable.h"
#include "core/Ref.h"
#include "stage/Color.h"
#include "stage/Geometry.h"

namespace korvadia {

class TexturePage;

// A picture that can be drawn: a rectangle of a page of the GPU's memory. A trimmed one reports its full size.
class Texture : public Counted {
public:
    // Pixels are RGBA, multiplied by their alpha. After a lost GPU context, `restore` draws them again; without it the
    // texture comes back empty and of the same size.
    static Ref<Texture> fromPixels(int width, int height, std::span<const std::uint8_t> pixels,
                                   Callable<Texture&> restore = {});
    static Ref<Texture> solid(Color color, double alpha = 1, double width = 1, double height = 1);
    static Ref<Texture> empty(double width, double height);  // shows nothing, but has its size

    // A part of it, in its own pixels.
    Ref<Texture> part(const Rect& region, std::optional<Rect> frame = {}) const;
    // Reports another size over the same picture.
    Ref<Texture> sized(double width, double height) const;

    void update(std::span<const std::uint8_t> pixels);

    double get_width() const { return _frame.width; }
    double get_height() const { return _frame.height; }
    const Rect& get_region() const { return _region; }  // on its page
    const Rect& get_frame() const { return _frame; }    // the full picture, relative to the region
    TexturePage* get_page() const { return _page.get(); }
    double get_scale() const { return _scale; }

protected:
    friend class TextureAtlas;
    Texture() = default;
    Ref<TexturePage> _page;
    Rect _region, _frame;
    double _scale = 1;
};

}  // namespace korvadia
