#pragma once

#include "assets/IAssetLoadedImage.h"
#include "stage/MovieClip.h"

namespace korvadia {

// Shows one after another the pictures of an atlas whose names begin with the given one. It moves while its owner keeps
// it on a clock.
class AssetLoadedMovieclip : public AssetLoaded<MovieClip> {
public:
    explicit AssetLoadedMovieclip(const std::string& textureName, int initialFrame = 0, double framesPerSecond = 12);

    void loadFrames(std::vector<Ref<Texture>> textures);
    void onBitmapTextureLoaded(Ref<Texture> texture) override;

protected:
    Ref<ATextureId> findTextureId(const std::string& name) const override;
    void load() override { loadFrames(id<MovieclipTextureId>().loadTextures(*this)); }
    void onAtlasLoaded(BaseTextureAtlas& atlas) override;

private:
    const int _initialFrame;
};

}  // namespace korvadia
