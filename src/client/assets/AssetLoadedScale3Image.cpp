#include "assets/AssetLoadedScale3Image.h"

#include "assets/TextureIdDictionary.h"
#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedScale3Image::AssetLoadedScale3Image(const std::string& textureName)
    : AssetLoadedSlices(textureName, Scale3Textures()) {
    set_textureScale(KorvaDeviceCapabilities::upscaling);
    loadFirst();
}

Ref<ATextureId> AssetLoadedScale3Image::findTextureId(const std::string& name) const {
    return idOfKind<Scale3TextureId>(TextureIdDictionary::get_instance().getScale3TextureId(name));
}

}  // namespace korvadia
