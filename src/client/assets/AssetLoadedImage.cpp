#include "assets/AssetLoadedImage.h"

#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedImage::AssetLoadedImage(const std::string& textureName) : AssetLoadedWhole(textureName, nullptr) {
    loadFirst();
    readjustSize();
    set_scale(KorvaDeviceCapabilities::upscaling);
}

}  // namespace korvadia
