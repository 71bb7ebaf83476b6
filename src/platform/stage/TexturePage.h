#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "core/Callable.h"
#include "core/Rect.h"
#include "core/Ref.h"
#include "stage/Shelves.h"

namespace korvadia {

class Texture;
class TexturePlace;

enum class PixelFormat {
    rgba,  // multiplied by alpha
    bgra,  // as rgba, but as a plain texture, not an array: for software renderers
    s3tc,  // this format and the next are not multiplied by alpha, as they keep their colours better so
    etc2,
};

inline bool isCompressed(PixelFormat format) { return format == PixelFormat::s3tc || format == PixelFormat::etc2; }

// Layers of one size in the GPU's memory, which is taken at the first use. One call can draw from all layers.
class TextureArray : public Counted {
public:
    TextureArray(PixelFormat format, int width, int height, int layers, bool isShared)
        : format(format), width(width), height(height), layers(layers), isShared(isShared) {}
    ~TextureArray() override { end(); }

    void forget() { _name = 0; }  // the context was lost
    void end();  // called at the stage's end: textures that outlive it have no memory in the GPU any more
    bool hasEnded() const { return _hasEnded; }
    void bind() const;
    void attachToFrameBuffer() const;  // the first layer

    const PixelFormat format;
    const int width, height, layers;
    const bool isShared;  // false: the array holds a single picture

private:
    void takeMemory() const;

    mutable unsigned _name = 0;
    bool _hasEnded = false;
};

// One layer, shared by several pictures.
class TexturePage : public Counted {
public:
    TexturePage(Ref<TextureArray> array, int layer);

    bool take(TexturePlace& place);  // false: no room
    bool isEmpty() const { return _places.empty(); }
    void restore();

    const Ref<TextureArray> array;
    const int layer;

private:
    friend class TexturePlace;
    int takenWidth(const TexturePlace& place) const;

    Shelves _shelves;
    std::vector<TexturePlace*> _places;
};

// The room of one picture on a page, until the last texture that shows it ends.
class TexturePlace : public Counted {
public:
    TexturePlace(int width, int height, bool isAlone = false) : width(width), height(height), isAlone(isAlone) {}
    ~TexturePlace() override;

    void write(std::span<const std::uint8_t> pixels) const;  // all pixels: RGBA, or compressed if the page is
    void writeRows(int from,
                   std::span<const std::uint8_t> rows) const;  // some rows, in the page's own format
    void restore();
    // A number that no other place has, and that changes with the pixels.
    std::uint64_t get_edition() const { return _edition; }
    void renewEdition() const;

    const int width, height;
    const bool isAlone;     // on a page of its own
    Ref<TexturePage> page;  // null: the place gets a page when it is first shown, and then `draw` brings the pixels
    int x = 0, y = 0;

    // Brings the pixels back when the GPU has lost them: by drawing them anew, or from `kept`. Without either the place
    // is empty.
    Callable<Texture&> draw;
    std::vector<std::uint8_t> kept;

    // A large picture may be cut into tiles. Each has a texture of its own, with a rim of its neighbours, and the whole
    // has no page.
    struct Tile {
        Rect shown, withRim;  // in the texels of the whole picture
        Ref<Texture> texture;
    };
    std::vector<Tile> tiles;

private:
    mutable std::uint64_t _edition = 0;
};

}  // namespace korvadia
