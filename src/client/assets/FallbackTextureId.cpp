#include "assets/FallbackTextureId.h"

#include "assets/IAssetLoadedImage.h"
#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

namespace {

constexpr Color FALLBACK_COLOR = 0xf100dd;

double fallbackSize(int size) { return size ? size : static_cast<int>(100 * KorvaDeviceCapabilities::totalScale); }

Ref<Texture> solidTexture(const ATextureId& id, IAssetLoadedImage& image) {
    image.set_isLoading(false);
    return Texture::solid(FALLBACK_COLOR, 1, id.width, id.height);
}

}  // namespace

FallbackTextureId::FallbackTextureId(int width, int height) : ATextureId(fallbackSize(width), fallbackSize(height)) {}

Ref<Texture> FallbackTextureId::loadTexture(IAssetLoadedImage& image) { return solidTexture(*this, image); }

FallbackScale3TextureId::FallbackScale3TextureId(int width, int height)
    : Scale3TextureId(nullptr, "", fallbackSize(width), fallbackSize(height), 0, 0) {}

Ref<Texture> FallbackScale3TextureId::loadTexture(IAssetLoadedImage& image) { return solidTexture(*this, image); }

Scale3Textures FallbackScale3TextureId::loadTextures(IAssetLoadedImage& image) {
    return {solidTexture(*this, image), 1, 1};
}

FallbackScale9TextureId::FallbackScale9TextureId(int width, int height)
    : Scale9TextureId(nullptr, "", fallbackSize(width), fallbackSize(height),
                      {0, 0, fallbackSize(width), fallbackSize(height)}) {}

Ref<Texture> FallbackScale9TextureId::loadTexture(IAssetLoadedImage& image) { return solidTexture(*this, image); }

Scale9Textures FallbackScale9TextureId::loadTextures(IAssetLoadedImage& image) {
    return buildTextures(solidTexture(*this, image));
}

}  // namespace korvadia
