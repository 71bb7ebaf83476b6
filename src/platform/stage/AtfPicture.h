#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "core/Callable.h"
#include "device/FileBytes.h"
#include "stage/Texture.h"

namespace korvadia {

// The picture of an ATF file, from which parts are taken. A GPU gets the compressed blocks as they are. A software
// renderer draws plain pixels fastest, so each part is unpacked when it is first shown.
class AtfPicture : public Counted, public Listener {
public:
    // Loads over several turns and then calls `ready`. A file of another kind throws at once.
    AtfPicture(FileBytes file, Callable<> ready);

    // `frame` is the full picture of a trimmed part, relative to the part.
    Ref<Texture> part(const Rect& region, const std::optional<Rect>& frame);

private:
    void uploadRows(int from);
    void restore(Texture& texture);
    void unpackPart(Texture& texture, Rect region);

    int _width = 0, _height = 0;
    std::span<const std::uint8_t> blocks() const;

    // the compressed blocks; kept, as parts are unpacked from them, and the GPU may lose its textures
    FileBytes _blocks;
    Ref<Texture> _texture;  // none: parts are unpacked
    Callable<> _ready;
    bool _isLookedAt = false;  // a part was unpacked in this turn
};

}  // namespace korvadia
