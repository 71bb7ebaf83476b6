#pragma once

#include "assets/IAssetLoadedImage.h"

namespace korvadia {

// Repeats one picture over the whole area.
class AssetLoadedTileImage : public AssetLoadedWhole<TiledImage> {
public:
    explicit AssetLoadedTileImage(const std::string& textureName);
    void onBitmapTextureLoaded(Ref<Texture> texture) override;
};

}  // namespace korvadia
