#pragma once

#include "assets/IAssetLoadedImage.h"

namespace korvadia {

// Frames, papers and buttons for any size: the corners keep theirs.
class AssetLoadedScale9Image : public Scale9Image, public IAssetLoadedImage {
public:
    explicit AssetLoadedScale9Image(const std::string& textureName);

    int get_minWidth() const { return id<Scale9TextureId>().get_minWidth(); }
    int get_minHeight() const { return id<Scale9TextureId>().get_minHeight(); }

    void onBitmapTextureLoaded(Ref<Texture> texture) override;
    void dispose() override;

protected:
    Ref<ATextureId> findTextureId(const std::string& name) const override;
    void load() override { set_textures(id<Scale9TextureId>().loadTextures(*this)); }
    void onAtlasLoaded(BaseTextureAtlas& atlas) override;
};

}  // namespace korvadia
