/*
 * Loads a compressed picture and hands out parts of it as textures. The constructor checks the
 * file and picks the blocks for the GPU's format, a background task fetches them, and then one of
 * two ways follows. With a compressed format, the blocks go up in bands over several turns, and
 * parts are views of that one texture. With plain pixels there is no such texture, and each part
 * unpacks its own region when its place is drawn. Both ways read the kept blocks again whenever a
 * texture has to be filled anew.
 */
#include "stage/AtfPicture.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "core/Loop.h"
#include "stage/Atf.h"
#include "stage/Gpu.h"
#include "stage/S3tc.h"
#include "stage/TexturePage.h"

namespace korvadia {

namespace {

constexpr int bytesPerUpload = 512 << 10;  // takes well below a millisecond
constexpr int rowsToUnpack = 64;           // at a time: fresh memory for all would cost more than the work

// Larger pictures are unpacked in tiles, as they come into sight. A tile with its rim is 256 texels wide and high.
constexpr double worthTiles = 512 * 512;
constexpr int tileSize = 254;

std::span<const std::uint8_t> asBlocks(const FileBytes& bytes) {
    return {reinterpret_cast<const std::uint8_t*>(bytes.view().data()), bytes.view().size()};
}

}  // namespace

AtfPicture::AtfPicture(FileBytes file, Callable<> ready) : _ready(std::move(ready)) {
    const AtfTexture picture = readAtf(asBlocks(file));
    _width = picture.width;
    _height = picture.height;
    Gpu& gpu = Gpu::present();
    const PixelFormat format = gpu.pictureFormat();
    // Plain pixels take the S3TC blocks too, as unpackPart() reads that family.
    const auto blocks = format == PixelFormat::etc2 ? picture.etc2 : picture.s3tc;
    if (blocks.empty()) throw std::runtime_error("Texture file without a picture for this GPU");
    if (format != PixelFormat::rgba) {
        auto place = gpu.take(format, _width, _height);
        place->draw = {this, &AtfPicture::restore};
        _texture = Texture::over(std::move(place));
    }
    // The reference in this callback keeps the picture alive while the background task writes to
    // it through a bare pointer.
    const auto done = [kept = Ref(this)] {
        if (kept->_texture)
            kept->uploadRows(0);
        else
            kept->_ready();
    };
    const std::string_view needed(reinterpret_cast<const char*>(blocks.data()), blocks.size());
    Loop::current().background([this, file, needed] { _blocks = file.part(needed); }, done);
}

std::span<const std::uint8_t> AtfPicture::blocks() const { return asBlocks(_blocks); }

void AtfPicture::uploadRows(int from) {
    // Bands are whole rows of blocks, thus multiples of 4. A width of 2048 gives 524288 / 2048 =
    // 256 rows at a time. One byte per texel makes from * _width the offset of a band.
    const int rows = std::min(_height - from, std::max(4, bytesPerUpload / _width / 4 * 4));
    _texture->get_place()->writeRows(from, blocks().subspan(std::size_t(from) * _width, rows * _width));
    _blocks.putAway();
    if (from + rows == _height) return _ready();
    Loop::current().post([kept = Ref(this), next = from + rows] { kept->uploadRows(next); });
}

void AtfPicture::restore(Texture& texture) { texture.get_place()->write(blocks()); }

// Parts that are unpacked need the blocks, so they can be drawn only after `ready` was called.
Ref<Texture> AtfPicture::part(const Rect& region, const std::optional<Rect>& frame) {
    const Rect inside = region.intersected({0, 0, double(_width), double(_height)});
    if (_texture) return _texture->part(inside, frame);
    const Rect whole{0, 0, inside.width, inside.height};
    if (inside.isEmpty()) return Texture::empty(frame ? frame->width : 0, frame ? frame->height : 0);
    const auto unpackedLater = [&](const Rect& part, bool isTile) {
        auto place = make<TexturePlace>(int(part.width), int(part.height), isTile);
        // keeps this picture for as long as the part exists
        place->draw = {this, &AtfPicture::unpackPart, part, Ref(this)};
        return place;
    };
    const auto place = unpackedLater(inside, false);
    const bool isLarge = inside.width * inside.height > worthTiles;
    // A part of 1024 x 512 gets tiles at x = 0, 254, 508, 762 and 1016 and y = 0, 254 and 508, 15
    // in all; those at the far edges are cut to what is left.
    for (int y = 0; isLarge && y < inside.height; y += tileSize)
        for (int x = 0; x < inside.width; x += tileSize) {
            // The rim repeats a texel of each neighbour, but ends at the part's edge: the second
            // tile covers 254 to 508, its rim 253 to 509.
            const Rect tile = whole.intersected({x, y, tileSize, tileSize}), rim = whole.intersected(tile.grownBy(1));
            const Rect part{inside.x + rim.x, inside.y + rim.y, rim.width, rim.height};
            place->tiles.push_back({tile, rim, Texture::over(unpackedLater(part, true))});
        }
    const auto texture = Texture::over(place);
    return frame ? texture->part(whole, frame) : texture;
}

void AtfPicture::unpackPart(Texture& texture, Rect region) {
    // `from` counts rows within the part, while the band lies in the whole picture. A height of
    // 150 gives bands of 64, 64 and 22 rows.
    for (int from = 0; from < region.height; from += rowsToUnpack) {
        const Rect band = region.intersected({region.x, region.y + from, region.width, rowsToUnpack});
        texture.get_place()->writeRows(from, unpackS3tc(blocks(), _width, band));
    }
    // Only the first part unpacked in a turn posts the task; the others find the flag set.
    if (std::exchange(_isLookedAt, true)) return;
    // in a later turn, as further parts are often unpacked in this one
    Loop::current().post([kept = Ref(this)] {
        kept->_isLookedAt = false;
        kept->_blocks.putAway();
    });
}

}  // namespace korvadia
