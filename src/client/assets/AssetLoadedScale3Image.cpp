#include "assets/AssetLoadedScale3Image.h"

#include "assets/TextureIdDictionary.h"
#include "foundation/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedScale3Image::AssetLoadedScale3Image(const std::string& textureName)
    : Scale3Image({}), IAssetLoadedImage(textureName) {
    set_textureScale(KorvaDeviceCapabilities::upscaling);
    loadFirst();
}

Ref<ATextureId> AssetLoadedScale3Image::findTextureId(const std::string& name) const {
    return idOfKind<Scale3TextureId>(TextureIdDictionary::get_instance().getScale3TextureId(name));
}

void AssetLoadedScale3Image::onAtlasLoaded(BaseTextureAtlas& atlas) {
    set_textures(id<Scale3TextureId>().buildTextures(atlas.getTexture(get_textureName())));
}

void AssetLoadedScale3Image::onBitmapTextureLoaded(Ref<Texture> texture) {
    set_textures(id<Scale3TextureId>().buildTextures(std::move(texture)));
    set_isLoading(false);
}

void AssetLoadedScale3Image::dispose() {
    Scale3Image::dispose();
    giveBack();
}

}  // namespace korvadia
