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
    bgra,  // the same, as software renderers like it: a plain texture in place of an array
    s3tc,  // these two are not, since they keep their colours better so
    etc2,
};

inline bool isCompressed(PixelFormat format) { return format == PixelFormat::s3tc || format == PixelFormat::etc2; }

// Layers of one size in the GPU's memory, which they take when they are first used. What lies on them can be drawn by
// one call.
class TextureArray : public Counted {
public:
    TextureArray(PixelFormat format, int width, int height, int layers, bool isShared)
        : format(format), width(width), height(height), layers(layers), isShared(isShared) {}
    ~TextureArray() override { end(); }

    void forget() { _name = 0; }  // the context was lost
    void end();                   // textures that outlive the stage are no longer in the GPU
    bool hasEnded() const { return _hasEnded; }
    void bind() const;
    void attachToFrameBuffer() const;  // the first layer

    const PixelFormat format;
    const int width, height, layers;
    const bool isShared;  // else it holds a single picture

private:
    void takeMemory() const;

    mutable unsigned _name = 0;
    bool _hasEnded = false;
};

// One layer. Pictures share it.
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

    void write(std::span<const std::uint8_t> pixels) const;  // as many as it holds: RGBA, or compressed as its page is
    void writeRows(int from,
                   std::span<const std::uint8_t> rows) const;  // some of them: BGRA or compressed, as its page is
    void restore();
    // No two places share one, and whoever changes the pixels renews it.
    std::uint64_t get_edition() const { return _edition; }
    void renewEdition() const;

    const int width, height;
    const bool isAlone;     // on a page of its own
    Ref<TexturePage> page;  // none: it takes its room when it is first shown, and `draw` brings its pixels
    int x = 0, y = 0;

    // How it comes back when the GPU has lost it: drawn anew, or from what was kept. Else it comes back empty.
    Callable<Texture&> draw;
    std::vector<std::uint8_t> kept;

    // A large picture may lie in pieces, each with a place of its own and a rim of its neighbours. Then it has no page.
    struct Tile {
        Rect shown, withRim;  // of the whole
        Ref<Texture> texture;
    };
    std::vector<Tile> tiles;

private:
    mutable std::uint64_t _edition = 0;
};

}  // namespace korvadia
