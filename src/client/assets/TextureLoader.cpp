/*
 * Makes a texture of each fetched picture and keeps the latest pixels to refill it on restore; a
 * failure is recorded and reported as null.
 */
#include "assets/TextureLoader.h"

#include "foundation/CtraceHelper.h"

namespace korvadia {

void TextureLoader::onLoaded(Picture& picture) {
    _latest = std::move(picture);
    _done(
        Texture::fromPixels(_latest.width, _latest.height, _latest.pixels, {this, &TextureLoader::restore, ++_number}));
}

void TextureLoader::onFailed(const std::string& cause) {
    CtraceHelper::addFailure(_url, cause);
    _done(nullptr);
}

void TextureLoader::restore(Texture& texture, int number) {
    // A texture of an earlier picture has a lower number and is skipped, as its pixels are gone.
    if (number == _number) texture.update(_latest.pixels);
}

}  // namespace korvadia
