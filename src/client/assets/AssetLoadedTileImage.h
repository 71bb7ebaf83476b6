#pragma once

#include "assets/IAssetLoadedImage.h"

namespace korvadia {

// One picture repeated over its area.
class AssetLoadedTileImage : public AssetLoadedWhole<TiledImage> {
public:
    explicit AssetLoadedTileImage(const std::string& textureName);
    void onBitmapTextureLoaded(Ref<Texture> texture) override;
};

}  // namespace korvadia
