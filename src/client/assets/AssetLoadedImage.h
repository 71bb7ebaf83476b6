#pragma once

#include "assets/IAssetLoadedImage.h"
#include "stage/Image.h"

namespace korvadia {

class AssetLoadedImage : public Image, public IAssetLoadedImage {
public:
    explicit AssetLoadedImage(const std::string& textureName);

    void onBitmapTextureLoaded(Ref<Texture> texture) override { set_texture(std::move(texture)); }
    void dispose() override;

protected:
    Ref<ATextureId> findTextureId(const std::string& name) const override;
    void load() override { set_texture(get_textureId()->loadTexture(*this)); }
    void onAtlasLoaded(BaseTextureAtlas& atlas) override;
};

}  // namespace korvadia
