#pragma once

#include "assets/IAssetLoadedImage.h"

namespace korvadia {

// One picture repeated over its area.
class AssetLoadedTileImage : public TiledImage, public IAssetLoadedImage {
public:
    explicit AssetLoadedTileImage(const std::string& textureName);

    void onBitmapTextureLoaded(Ref<Texture> texture) override;
    void dispose() override;

protected:
    Ref<ATextureId> findTextureId(const std::string& name) const override;
    void load() override { set_texture(get_textureId()->loadTexture(*this)); }
    void onAtlasLoaded(BaseTextureAtlas& atlas) override;
};

}  // namespace korvadia
