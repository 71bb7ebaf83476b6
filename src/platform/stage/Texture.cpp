/*
 * Makes textures and derives others from them without copying pixels. The pixels belong to a
 * place, which several textures can share; each texture adds the region it shows, where that lies
 * in the full picture, and the size it reports. fromPixels() leaves its callback in the place,
 * where arrive() calls it to fill a new page.
 */
#include "stage/Texture.h"

#include <stdexcept>

#include "stage/Gpu.h"
#include "stage/Stage.h"

namespace korvadia {

Ref<Texture> Texture::over(Ref<TexturePlace> place) {
    auto texture = make<Texture>();
    texture->_region = {0, 0, double(place->width), double(place->height)};
    texture->_width = place->width;
    texture->_height = place->height;
    texture->_place = std::move(place);
    return texture;
}

Ref<Texture> Texture::fromPixels(int width, int height, std::span<const std::uint8_t> pixels,
                                 Callable<Texture&> restore) {
    if (width <= 0 || height <= 0) return empty(width, height);
    auto place = Gpu::present().take(PixelFormat::rgba, width, height);
    place->write(pixels);
    place->draw = std::move(restore);
    return over(std::move(place));
}

Ref<Texture> Texture::solid(Color color, double alpha, double width, double height) {
    auto texture = empty(width, height);
    texture->_color = color;
    texture->_alpha = alpha;
    return texture;
}

Ref<Texture> Texture::empty(double width, double height) {
    auto texture = make<Texture>();
    texture->_width = width;
    texture->_height = height;
    return texture;
}

Ref<Texture> Texture::part(const Rect& region, std::optional<Rect> frame) const {
    auto part = make<Texture>(*this);
    const Rect full = frame ? *frame : Rect{0, 0, region.width, region.height};
    part->_width = full.width;
    part->_height = full.height;
    // Without a place there is at most a colour, which the copy already has.
    if (!_place || region.isEmpty()) return part;

    // `mine` is the part of this picture that lies on a page, `shown` the part of that which the new texture shows.
    const Rect mine{_cover.x * _width, _cover.y * _height, _cover.width * _width, _cover.height * _height};
    const Rect shown = mine.intersected(region);
    // The reported size may differ from the texels: a picture 100 wide over 200 texels has 2 to a
    // pixel, so a region at 10 that is 20 wide starts 20 texels in and takes 40.
    const double texelsX = _region.width / mine.width, texelsY = _region.height / mine.height;
    part->_region = {_region.x + (shown.x - mine.x) * texelsX, _region.y + (shown.y - mine.y) * texelsY,
                     shown.width * texelsX, shown.height * texelsY};
    // A negative frame position means a border before the part: a region 20 wide in a frame from
    // -5 that is 30 wide covers the full picture from 5 / 30 on, for 20 / 30 of it.
    part->_cover = {(shown.x - region.x - full.x) / full.width, (shown.y - region.y - full.y) / full.height,
                    shown.width / full.width, shown.height / full.height};
    return part;
}

Ref<Texture> Texture::sized(double width, double height) const {
    auto texture = make<Texture>(*this);
    texture->_width = width;
    texture->_height = height;
    return texture;
}

void Texture::arrive() const {
    Gpu::present().settle(*_place, PixelFormat::rgba);
    // The callback gets a new texture over the whole place, since this one may show only a part of
    // it.
    _place->draw(*over(_place));
}

void Texture::update(std::span<const std::uint8_t> pixels) {
    if (!_place || !_place->page) throw std::logic_error("This texture has no pixels");
    _place->write(pixels);
    // The pixels are written by now; without a GPU or a stage there is just nothing to notify.
    if (Gpu* const gpu = Gpu::current()) gpu->raiseRevision();
    if (Stage* const stage = Stage::latest()) stage->changed();
}

}  // namespace korvadia
