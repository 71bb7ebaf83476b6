/*
 * Gives pictures room in the GPU's textures and fills it with pixels. A page packs places onto one
 * layer of a texture array, and a write goes from the place through its page to the array, whose
 * GL texture comes into being at the first bind. A place holds its page by reference, while the
 * page knows its places by plain pointers, so a place has to strike itself off the list when it
 * ends. Writes after the array's end are dropped, and writes while the GPU rests are postponed.
 * When the GPU has lost its memory, restore() brings the pixels back place by place.
 */
#include "stage/TexturePage.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <stdexcept>

#include "stage/Gpu.h"
#include "stage/Texture.h"

namespace korvadia {

namespace {

constexpr unsigned glBgra = 0x80E1, glDxt5 = 0x83F3;
constexpr int rowsToTurn = 64;

unsigned glFormat(PixelFormat format) {
    if (format == PixelFormat::rgba) return GL_RGBA8;
    return format == PixelFormat::s3tc ? glDxt5 : GL_COMPRESSED_RGBA8_ETC2_EAC;
}

// Packs alpha, red, green and blue from the highest byte down: the bytes 10 20 30 FF (hex) become
// 0xFF102030, which a little-endian machine stores as 30 20 10 FF, the order that BGRA wants.
void turnPixels(const std::uint8_t* from, std::uint32_t* to, std::size_t count) {
    for (std::size_t i = 0; i < count; ++i, from += 4)
        to[i] = std::uint32_t(from[3]) << 24 | from[0] << 16 | from[1] << 8 | from[2];
}

void writeTurned(const TexturePlace& place, const std::uint8_t* pixels) {
    // Kept between calls and never made smaller, so that a strip needs no new memory. Because the
    // buffer is shared, two threads must not write at once.
    static std::vector<std::uint32_t> turned;
    turned.resize(std::max(turned.size(), std::size_t(place.width) * rowsToTurn));
    for (int from = 0; from < place.height; from += rowsToTurn) {
        const int rows = std::min(rowsToTurn, place.height - from);
        turnPixels(pixels + std::size_t(from) * place.width * 4, turned.data(), std::size_t(rows) * place.width);
        // The next strip overwrites the buffer. That is possible even while the GPU rests, as
        // writeRows() then copies the rows that it postpones.
        place.writeRows(from,
                        {reinterpret_cast<const std::uint8_t*>(turned.data()), std::size_t(rows) * place.width * 4});
    }
}

}  // namespace

// Works on the texture that is bound at the moment, so bind() calls it after glBindTexture, and
// once for each new name.
void TextureArray::takeMemory() const {
    if (format == PixelFormat::bgra) {
        // set before the texture gets its memory, else it also gets memory for smaller levels
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexImage2D(GL_TEXTURE_2D, 0, glBgra, width, height, 0, glBgra, GL_UNSIGNED_BYTE, nullptr);
    } else
        glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, glFormat(format), width, height, layers);
    if (glGetError() == GL_OUT_OF_MEMORY) throw std::runtime_error("The GPU has no memory left for pictures");
}

// The name is 0 before the first use and again after forget(), so the next bind makes a new, empty
// texture. It is also 0 after end(), and bind() does not look at that: writeRows() asks hasEnded()
// first, else a new texture would arise after the end.
void TextureArray::bind() const {
    const bool isNew = !_name;
    if (isNew) glGenTextures(1, &_name);
    glBindTexture(format == PixelFormat::bgra ? GL_TEXTURE_2D : GL_TEXTURE_2D_ARRAY, _name);
    if (isNew) takeMemory();
}

void TextureArray::attachToFrameBuffer() const {
    bind();
    if (format == PixelFormat::bgra)
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _name, 0);
    else
        glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, _name, 0, 0);
}

// May run twice, by the stage's end and again by the destructor: the second time the name is 0 and
// nothing is deleted. After forget() it is 0 too, so no name of the lost context is deleted in a
// new one.
void TextureArray::end() {
    if (_name) glDeleteTextures(1, &_name);
    _name = 0;
    _hasEnded = true;
}

// The parameter has been moved from by the time the shelves are made, hence this->array. It relies
// on the array being declared before the shelves.
TexturePage::TexturePage(Ref<TextureArray> array, int layer)
    : array(std::move(array)), layer(layer), _shelves(this->array->width, this->array->height) {}

// Compressed pictures consist of blocks of 4 x 4.
int TexturePage::takenWidth(const TexturePlace& place) const {
    // Rounds up to whole blocks: a width of 5 takes 8, a width of 8 stays 8.
    return isCompressed(array->format) ? (place.width + 3) / 4 * 4 : place.width;
}

// Without room, the place stays as it was, so the caller can try it on another page.
bool TexturePage::take(TexturePlace& place) {
    const auto at = _shelves.take(takenWidth(place), place.height);
    if (!at) return false;
    place.page = this;
    place.x = at->x;
    place.y = at->y;
    place.renewEdition();
    _places.push_back(&place);
    return true;
}

void TexturePage::restore() {
    // Holds the places by reference in a list of its own, because drawing can end places or add
    // new ones, which changes _places during the loop.
    const std::vector<Ref<TexturePlace>> all(_places.begin(), _places.end());
    for (auto& place : all) place->restore();
}

TexturePlace::~TexturePlace() {
    if (!page) return;
    // The width must be rounded just as in take(), so that the shelves get back what they gave.
    page->_shelves.giveBack({x, y}, page->takenWidth(*this));
    // The last entry fills the gap, which saves moving the others; the order of places is not
    // kept.
    auto& places = page->_places;
    *std::find(places.begin(), places.end(), this) = places.back();
    places.pop_back();
    // An array with a single picture is of no use without it, so the GPU lets go of the page. The
    // member `page` still holds it until this destructor is through. Without a current GPU there
    // is nothing to tell.
    if (!page->array->isShared && Gpu::current()) Gpu::current()->dropPage(page.get());
}

// One counter serves all places, so no number comes twice. It starts at 1: an edition of 0 means
// that the place has had neither a page nor pixels.
void TexturePlace::renewEdition() const {
    static std::uint64_t editions = 0;
    _edition = ++editions;
}

void TexturePlace::write(std::span<const std::uint8_t> pixels) const {
    const TextureArray& array = *page->array;
    if (isCompressed(array.format)) return writeRows(0, pixels);
    // Stands before the check of the size: once the array has ended, any pixels are ignored
    // without an exception.
    if (array.hasEnded()) return;
    if (pixels.size() != std::size_t(width) * height * 4) throw std::invalid_argument("Pixels of another size");
    if (array.format == PixelFormat::bgra) return writeTurned(*this, pixels.data());
    writeRows(0, pixels);
}

// The number of rows follows from the size of the data. At 4 bytes a pixel, 2560 bytes for a width
// of 64 are 10 rows. Compressed blocks of 4 x 4 take 16 bytes, one for each pixel, so 4096 bytes
// at that width are 64 rows.
void TexturePlace::writeRows(int from, std::span<const std::uint8_t> rows) const {
    const TextureArray& array = *page->array;
    if (array.hasEnded()) return;
    // The postponed call keeps the place alive and owns a copy of the rows, as the caller's span
    // may be gone by then. It comes through here again and so asks anew whether the array has
    // ended.
    if (Gpu& gpu = Gpu::present(); gpu.isResting())
        return gpu.postpone(
            [kept = Ref(this), from, copy = std::vector(rows.begin(), rows.end())] { kept->writeRows(from, copy); });
    renewEdition();
    array.bind();
    if (array.format == PixelFormat::rgba)
        return glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y + from, page->layer, width, int(rows.size()) / 4 / width, 1,
                               GL_RGBA, GL_UNSIGNED_BYTE, rows.data());
    if (array.format == PixelFormat::bgra)
        return glTexSubImage2D(GL_TEXTURE_2D, 0, x, y + from, width, int(rows.size()) / 4 / width, glBgra,
                               GL_UNSIGNED_BYTE, rows.data());
    glCompressedTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, x, y + from, page->layer, width, int(rows.size()) / width, 1,
                              glFormat(array.format), GLsizei(rows.size()), rows.data());
    if (glGetError() != GL_NO_ERROR) throw std::runtime_error("The GPU refuses a compressed picture");
}

void TexturePlace::restore() {
    // New texture memory has no defined contents, so without kept pixels the room is first filled
    // with transparent ones.
    if (!kept.empty())
        write(kept);
    else if (!isCompressed(page->array->format))
        write(std::vector<std::uint8_t>(std::size_t(width) * height * 4));
    // Comes last, as it draws over what was just written.
    if (draw) draw(*Texture::over(this));
}

}  // namespace korvadia
