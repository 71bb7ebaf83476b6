#include "assets/AssetLoadedImage.h"

#include "assets/TextureIdDictionary.h"
#include "foundation/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedImage::AssetLoadedImage(const std::string& textureName) : Image(nullptr), IAssetLoadedImage(textureName) {
    loadFirst();
    readjustSize();
    set_scale(KorvaDeviceCapabilities::upscaling);
}

Ref<ATextureId> AssetLoadedImage::findTextureId(const std::string& name) const {
    return TextureIdDictionary::get_instance().getTextureId(name);
}

void AssetLoadedImage::onAtlasLoaded(BaseTextureAtlas& atlas) {
    set_texture(atlas.getTexture(id<AtlasTextureId>().textureName));
}

void AssetLoadedImage::dispose() {
    Image::dispose();
    giveBack();
}

}  // namespace korvadia
