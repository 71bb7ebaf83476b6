#include "assets/AssetLoadedTileImage.h"

#include "assets/TextureIdDictionary.h"
#include "foundation/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedTileImage::AssetLoadedTileImage(const std::string& textureName)
    : TiledImage(nullptr), IAssetLoadedImage(textureName) {
    set_textureScale(KorvaDeviceCapabilities::upscaling);
    loadFirst();
}

Ref<ATextureId> AssetLoadedTileImage::findTextureId(const std::string& name) const {
    return TextureIdDictionary::get_instance().getTextureId(name);
}

void AssetLoadedTileImage::onAtlasLoaded(BaseTextureAtlas& atlas) {
    set_texture(atlas.getTexture(id<AtlasTextureId>().textureName));
}

void AssetLoadedTileImage::onBitmapTextureLoaded(Ref<Texture> texture) {
    set_texture(std::move(texture));
    set_isLoading(false);
}

void AssetLoadedTileImage::dispose() {
    TiledImage::dispose();
    giveBack();
}

}  // namespace korvadia
