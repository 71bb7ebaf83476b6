/*
 * Finds the texture id for a picture's name, loads through it and gives the atlas back through the
 * same id. A change of name releases the old id before the new one is looked up. When the atlas
 * arrives, the client passes it to the image and then ends the loading state.
 */
#include "assets/IAssetLoadedImage.h"

#include <stdexcept>

#include "assets/TextureIdDictionary.h"

namespace korvadia {

Ref<ATextureId> IAssetLoadedImage::findTextureId(const std::string& name) const {
    return TextureIdDictionary::get_instance().getTextureId(name);
}

Ref<Texture> IAssetLoadedImage::textureOn(BaseTextureAtlas& atlas) const {
    if (auto texture = atlas.getTexture(_textureName)) return texture;
    throw std::runtime_error("texture not found on atlas: " + _textureName + " / " + atlas.atlasId);
}

void IAssetLoadedImage::loadFirst() {
    _textureId = findTextureId(_textureName);
    load();
}

void IAssetLoadedImage::set_textureName(const std::string& name) {
    if (_textureName == name) return;
    _textureName = name;
    // The member is emptied first, so the old id is released once even if the lookup of the new
    // one throws.
    if (const auto old = std::exchange(_textureId, nullptr)) old->unloadImage(*this);
    loadFirst();
}

void IAssetLoadedImage::set_isLoading(bool isLoading) {
    if (std::exchange(_isLoading, isLoading) != isLoading) loadingChangedSignal.dispatch(*this);
}

void IAssetLoadedImage::refuse(const ATextureId& found) const {
    throw std::invalid_argument("The picture '" + _textureName + "' is of another kind: " + found.toString());
}

void IAssetLoadedImage::giveBack() {
    const auto old = std::exchange(_textureId, nullptr);
    if (!old) return;
    old->unloadImage(*this);
    set_isLoading(false);
}

void IAssetLoadedImage::Client::onAtlasLoaded(BaseTextureAtlas* atlas) {
    // Without an atlas the picture stays as it is, but loading still ends.
    if (atlas) image.onAtlasLoaded(*atlas);
    image.set_isLoading(false);
}

}  // namespace korvadia
