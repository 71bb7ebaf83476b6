#pragma once

#include "assets/IAssetLoadedImage.h"

namespace korvadia {

// Frames, papers and buttons for any size: the corners keep theirs.
class AssetLoadedScale9Image : public AssetLoadedSlices<Scale9Image, Scale9TextureId> {
public:
    explicit AssetLoadedScale9Image(const std::string& textureName);

    int get_minWidth() const { return get_id().get_minWidth(); }
    int get_minHeight() const { return get_id().get_minHeight(); }

protected:
    Ref<ATextureId> findTextureId(const std::string& name) const override;
};

}  // namespace korvadia
