#include "assets/AssetLoadedMovieclip.h"

#include <stdexcept>

#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedMovieclip::AssetLoadedMovieclip(const std::string& textureName, int initialFrame, double framesPerSecond)
    : AssetLoaded(textureName, std::vector<Ref<Texture>>{nullptr}, framesPerSecond), _initialFrame(initialFrame) {
    loadFirst();
    readjustSize();
    set_scale(KorvaDeviceCapabilities::upscaling);
}

Ref<ATextureId> AssetLoadedMovieclip::findTextureId(const std::string& name) const {
    return idOfKind<MovieclipTextureId>(AssetLoaded::findTextureId(name));
}

// Adds the new frames before it removes the old ones, as a clip can't be without a frame.
void AssetLoadedMovieclip::loadFrames(std::vector<Ref<Texture>> textures) {
    if (textures.empty()) textures.push_back(Texture::empty(get_textureId()->width, get_textureId()->height));
    const int old = get_numFrames();
    for (auto& texture : textures) addFrame(std::move(texture));
    for (int i = 0; i < old; ++i) removeFrameAt(0);
    set_currentFrame(_initialFrame);
}

void AssetLoadedMovieclip::onAtlasLoaded(BaseTextureAtlas& atlas) {
    loadFrames(atlas.getTextures(id<MovieclipTextureId>().textureName));
}

void AssetLoadedMovieclip::onBitmapTextureLoaded(Ref<Texture>) { throw std::logic_error("Not supported"); }

}  // namespace korvadia
