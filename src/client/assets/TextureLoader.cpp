#include "assets/TextureLoader.h"

namespace korvadia {

void TextureLoader::onLoaded(Picture& picture) {
    _latest = std::move(picture);
    _done(
        Texture::fromPixels(_latest.width, _latest.height, _latest.pixels, {this, &TextureLoader::restore, ++_number}));
}

void TextureLoader::restore(Texture& texture, int number) {
    if (number == _number) texture.update(_latest.pixels);
}

}  // namespace korvadia
