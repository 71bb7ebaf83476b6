#include "assets/AssetLoadedTileImage.h"

#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedTileImage::AssetLoadedTileImage(const std::string& textureName) : AssetLoadedWhole(textureName, nullptr) {
    set_textureScale(KorvaDeviceCapabilities::upscaling);
    loadFirst();
}

void AssetLoadedTileImage::onBitmapTextureLoaded(Ref<Texture> texture) {
    set_texture(std::move(texture));
    set_isLoading(false);
}

}  // namespace korvadia
