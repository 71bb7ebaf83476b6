#pragma once

#include "assets/TextureId.h"

namespace korvadia {

// Stands in for an unknown name: a block of a colour that is hard to overlook. Without sizes it takes one that fits the
// device.
class FallbackTextureId : public ATextureId {
public:
    explicit FallbackTextureId(int width = 0, int height = 0);
    Ref<Texture> loadTexture(IAssetLoadedImage& image) override;
};

class FallbackScale3TextureId : public Scale3TextureId {
public:
    explicit FallbackScale3TextureId(int width = 0, int height = 0);
    Ref<Texture> loadTexture(IAssetLoadedImage& image) override;
    Scale3Textures loadTextures(IAssetLoadedImage& image) override;
    void unloadImage(IAssetLoadedImage&) override {}
};

class FallbackScale9TextureId : public Scale9TextureId {
public:
    explicit FallbackScale9TextureId(int width = 0, int height = 0);
    Ref<Texture> loadTexture(IAssetLoadedImage& image) override;
    Scale9Textures loadTextures(IAssetLoadedImage& image) override;
    void unloadImage(IAssetLoadedImage&) override {}
};

}  // namespace korvadia
