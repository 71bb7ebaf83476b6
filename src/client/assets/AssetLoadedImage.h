#pragma once

#include "assets/IAssetLoadedImage.h"
#include "stage/Image.h"

namespace korvadia {

class AssetLoadedImage : public AssetLoadedWhole<Image> {
public:
    explicit AssetLoadedImage(const std::string& textureName);
    void onBitmapTextureLoaded(Ref<Texture> texture) override { set_texture(std::move(texture)); }
};

}  // namespace korvadia
