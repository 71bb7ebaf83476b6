#include "assets/AssetLoadedScale9Image.h"

#include "assets/TextureIdDictionary.h"
#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

AssetLoadedScale9Image::AssetLoadedScale9Image(const std::string& textureName)
    : AssetLoadedSlices(textureName, Scale9Textures()) {
    set_textureScale(KorvaDeviceCapabilities::upscaling);
    loadFirst();
}

Ref<ATextureId> AssetLoadedScale9Image::findTextureId(const std::string& name) const {
    return idOfKind<Scale9TextureId>(TextureIdDictionary::get_instance().getScale9TextureId(name));
}

}  // namespace korvadia
