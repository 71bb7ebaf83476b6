#pragma once

#include "assets/IAssetLoadedImage.h"

namespace korvadia {

// Banners, bars and lines: the ends keep their size, whatever the length.
class AssetLoadedScale3Image : public AssetLoadedSlices<Scale3Image, Scale3TextureId> {
public:
    explicit AssetLoadedScale3Image(const std::string& textureName);

protected:
    Ref<ATextureId> findTextureId(const std::string& name) const override;
};

}  // namespace korvadia
