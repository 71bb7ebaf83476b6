#pragma once

#include "assets/IAssetLoadedImage.h"

namespace korvadia {

// Banners, bars and lines: the ends keep their size, whatever the length.
class AssetLoadedScale3Image : public Scale3Image, public IAssetLoadedImage {
public:
    explicit AssetLoadedScale3Image(const std::string& textureName);

    void onBitmapTextureLoaded(Ref<Texture> texture) override;
    void dispose() override;

protected:
    Ref<ATextureId> findTextureId(const std::string& name) const override;
    void load() override { set_textures(id<Scale3TextureId>().loadTextures(*this)); }
    void onAtlasLoaded(BaseTextureAtlas& atlas) override;
};

}  // namespace korvadia
