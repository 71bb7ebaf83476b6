/*
 * Turns ids into textures by requesting the atlas in the name of the image's client. If the atlas
 * is there, the textures are taken from it at once. If not, the image gets an empty texture and
 * counts as loading until its client is called.
 */
#include "assets/TextureId.h"

#include "assets/AssetManager.h"
#include "assets/IAssetLoadedImage.h"

namespace korvadia {

Ref<Texture> EmptyTextureId::loadTexture(IAssetLoadedImage& image) {
    image.set_isLoading(false);
    return Texture::empty(width, height);
}

BaseTextureAtlas* AtlasTextureId::request(IAssetLoadedImage& image) {
    BaseTextureAtlas* const loaded = assetManager->loadTextureAtlas(*atlas, image.get_client());
    // Set both ways, so an image that changes to a loaded atlas stops counting as loading.
    image.set_isLoading(!loaded);
    return loaded;
}

void AtlasTextureId::unloadImage(IAssetLoadedImage& image) {
    // The manager is null once the dictionary is destroyed; an image that lives longer then has
    // nothing to give back.
    if (assetManager) assetManager->unloadAtlas(atlas.get(), image.get_client());
}

Ref<Texture> AtlasTextureId::loadTexture(IAssetLoadedImage& image) {
    BaseTextureAtlas* const loaded = request(image);
    return loaded ? loaded->getTexture(textureName) : Texture::empty(width, height);
}

Scale3Textures Scale3TextureId::loadTextures(IAssetLoadedImage& image) {
    BaseTextureAtlas* const loaded = request(image);
    if (!loaded) return {Texture::empty(width, height), 0, 1};
    return buildTextures(loaded->getTexture(textureName));
}

Scale3Textures Scale3TextureId::buildTextures(Ref<Texture> texture) const {
    return {std::move(texture), firstRegionSize, secondRegionSize, isVertical, isTiled};
}

Scale9Textures Scale9TextureId::loadTextures(IAssetLoadedImage& image) {
    BaseTextureAtlas* const loaded = request(image);
    // This grid fits the fixed size of 100, with borders of 25 on each side (100 - 25 - 50 = 25).
    // The id's own grid belongs to a picture of another size.
    if (!loaded) return {Texture::empty(EmptyTextureId::SIZE, EmptyTextureId::SIZE), {25, 25, 50, 50}};
    return buildTextures(loaded->getTexture(textureName));
}

std::vector<Ref<Texture>> MovieclipTextureId::loadTextures(IAssetLoadedImage& image) {
    BaseTextureAtlas* const loaded = request(image);
    // One empty frame, so the image has something to show and keeps its size.
    if (!loaded) return {Texture::empty(width, height)};
    return loaded->getTextures(textureName);
}

}  // namespace korvadia
