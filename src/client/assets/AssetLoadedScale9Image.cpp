#include "assets/AssetLoadedScale9Image.h"

#include <stdexcept>

#include "assets/TextureIdDictionary.h"
#include "foundation/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedScale9Image::AssetLoadedScale9Image(const std::string& textureName)
    : Scale9Image({}), IAssetLoadedImage(textureName) {
    set_textureScale(KorvaDeviceCapabilities::upscaling);
    loadFirst();
}

Ref<ATextureId> AssetLoadedScale9Image::findTextureId(const std::string& name) const {
    return idOfKind<Scale9TextureId>(TextureIdDictionary::get_instance().getScale9TextureId(name));
}

void AssetLoadedScale9Image::onAtlasLoaded(BaseTextureAtlas& atlas) {
    auto texture = atlas.getTexture(get_textureName());
    if (!texture) throw std::runtime_error("texture not found on atlas: " + get_textureName() + " / " + atlas.atlasId);
    set_textures(id<Scale9TextureId>().buildTextures(std::move(texture)));
}

void AssetLoadedScale9Image::onBitmapTextureLoaded(Ref<Texture> texture) {
    set_textures(id<Scale9TextureId>().buildTextures(std::move(texture)));
    set_isLoading(false);
}

void AssetLoadedScale9Image::dispose() {
    Scale9Image::dispose();
    giveBack();
}

}  // namespace korvadia
