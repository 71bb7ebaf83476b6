#pragma once

#include <string>
#include <vector>

#include "assets/Atlas.h"
#include "controls/SlicedImage.h"

namespace korvadia {

class AssetManager;
class IAssetLoadedImage;

// Knows where the picture of a name lies, and turns it into what an image shows. One object serves any number of
// images: each takes a reference to the atlas by loading, and gives it back by unloading.
class ATextureId : public Counted {
public:
    ATextureId(double width, double height) : width(width), height(height) {}

    // Gives the texture, or an empty one of the same size while the atlas is not loaded; then the image's
    // `onAtlasLoaded` is called later.
    virtual Ref<Texture> loadTexture(IAssetLoadedImage& image) = 0;
    virtual void unloadImage(IAssetLoadedImage&) {}
    virtual std::string toString() const { return {}; }

    const double width, height;  // in pixels of the atlas
    AssetManager* assetManager = nullptr;
};

// What an image without a name shows: nothing, in a fixed size.
class EmptyTextureId : public ATextureId {
public:
    static constexpr double SIZE = 100;

    EmptyTextureId() : ATextureId(SIZE, SIZE) {}
    Ref<Texture> loadTexture(IAssetLoadedImage& image) override;
};

class AtlasTextureId : public ATextureId {
public:
    AtlasTextureId(Ref<Atlas> atlas, std::string textureName, double width, double height)
        : ATextureId(width, height), textureName(std::move(textureName)), atlas(std::move(atlas)) {}

    Ref<Texture> loadTexture(IAssetLoadedImage& image) override;
    void unloadImage(IAssetLoadedImage& image) override;
    std::string toString() const override { return atlas->id + " / " + textureName; }

    const std::string textureName;
    const Ref<Atlas> atlas;

protected:
    BaseTextureAtlas* request(IAssetLoadedImage& image);  // null: the atlas is not loaded yet
};

class Scale3TextureId : public AtlasTextureId {
public:
    Scale3TextureId(Ref<Atlas> atlas, std::string textureName, double width, double height, double firstRegionSize,
                    double secondRegionSize, bool isVertical = false, bool isTiled = false)
        : AtlasTextureId(std::move(atlas), std::move(textureName), width, height),
          firstRegionSize(firstRegionSize),
          secondRegionSize(secondRegionSize),
          isVertical(isVertical),
          isTiled(isTiled) {}

    virtual Scale3Textures loadTextures(IAssetLoadedImage& image);
    Scale3Textures buildTextures(Ref<Texture> texture) const;

    const double firstRegionSize, secondRegionSize;
    const bool isVertical, isTiled;
};

class Scale9TextureId : public AtlasTextureId {
public:
    Scale9TextureId(Ref<Atlas> atlas, std::string textureName, double width, double height, const Rect& scale9Grid)
        : AtlasTextureId(std::move(atlas), std::move(textureName), width, height), scale9Grid(scale9Grid) {}

    virtual Scale9Textures loadTextures(IAssetLoadedImage& image);
    Scale9Textures buildTextures(Ref<Texture> texture) const { return {std::move(texture), scale9Grid}; }
    int get_minWidth() const { return static_cast<int>(width); }
    int get_minHeight() const { return static_cast<int>(height); }

    const Rect scale9Grid;
};

// The frames are all pictures of the atlas whose names begin with this id's name.
class MovieclipTextureId : public AtlasTextureId {
public:
    using AtlasTextureId::AtlasTextureId;
    std::vector<Ref<Texture>> loadTextures(IAssetLoadedImage& image);
};

}  // namespace korvadia
