#include "stage/TexturePage.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <stdexcept>

#include "stage/Gpu.h"
#include "stage/Texture.h"

namespace korvadia {

namespace {

unsigned glFormat(PixelFormat format) {
    constexpr unsigned dxt5 = 0x83F3;
    if (format == PixelFormat::rgba) return GL_RGBA8;
    return format == PixelFormat::s3tc ? dxt5 : GL_COMPRESSED_RGBA8_ETC2_EAC;
}

}  // namespace

TextureArray::TextureArray(PixelFormat format, int width, int height, int layers)
    : format(format), width(width), height(height), layers(layers) {
    create();
}

void TextureArray::create() {
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D_ARRAY, _name);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, glFormat(format), width, height, layers);
    if (glGetError() == GL_OUT_OF_MEMORY) throw std::runtime_error("The GPU has no memory left for pictures");
}

void TextureArray::end() {
    if (_name) glDeleteTextures(1, &_name);
    _name = 0;
}

TexturePage::TexturePage(Ref<TextureArray> array, int layer)
    : array(std::move(array)), layer(layer), _shelves(this->array->width, this->array->height) {}

Ref<TexturePlace> TexturePage::take(int width, int height) {
    // Compressed pictures consist of blocks of 4 x 4.
    const int takenWidth = array->format == PixelFormat::rgba ? width : (width + 3) / 4 * 4;
    const auto at = _shelves.take(takenWidth, height);
    return at ? make<TexturePlace>(this, *at, width, height) : nullptr;
}

void TexturePage::restore() {
    const std::vector<Ref<TexturePlace>> all(_places.begin(), _places.end());
    for (auto& place : all) place->restore();
}

TexturePlace::TexturePlace(Ref<TexturePage> page, Shelves::Place at, int width, int height)
    : page(std::move(page)), x(at.x), y(at.y), width(width), height(height) {
    this->page->_places.push_back(this);
}

TexturePlace::~TexturePlace() {
    const int takenWidth = page->array->format == PixelFormat::rgba ? width : (width + 3) / 4 * 4;
    page->_shelves.giveBack({x, y}, takenWidth);
    auto& places = page->_places;
    *std::find(places.begin(), places.end(), this) = places.back();
    places.pop_back();
    if (page->array->layers == 1 && Gpu::current()) Gpu::current()->dropEmptyPages();
}

void TexturePlace::write(std::span<const std::uint8_t> pixels) const {
    const TextureArray& array = *page->array;
    if (array.format != PixelFormat::rgba) return writeRows(0, pixels);
    if (!array.get_name()) return;
    if (pixels.size() != std::size_t(width) * height * 4) throw std::invalid_argument("Pixels of another size");
    glBindTexture(GL_TEXTURE_2D_ARRAY, array.get_name());
    glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y, page->layer, width, height, 1, GL_RGBA, GL_UNSIGNED_BYTE,
                    pixels.data());
}

void TexturePlace::writeRows(int from, std::span<const std::uint8_t> blocks) const {
    const TextureArray& array = *page->array;
    if (!array.get_name()) return;
    glBindTexture(GL_TEXTURE_2D_ARRAY, array.get_name());
    glCompressedTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y + from, page->layer, width, int(blocks.size()) / width, 1,
                              glFormat(array.format), GLsizei(blocks.size()), blocks.data());
    if (glGetError() != GL_NO_ERROR) throw std::runtime_error("The GPU refuses a compressed picture");
}

void TexturePlace::restore() {
    if (!kept.empty())
        write(kept);
    else if (page->array->format == PixelFormat::rgba)
        write(std::vector<std::uint8_t>(std::size_t(width) * height * 4));
    if (draw) draw(*Texture::over(this));
}

}  // namespace korvadia
