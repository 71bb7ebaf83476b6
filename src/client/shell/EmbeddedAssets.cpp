#include "shell/EmbeddedAssets.h"

#include "device/Files.h"
#include "device/PictureLoader.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Gpu.h"
#include "stage/Texture.h"

namespace korvadia {

namespace {

std::string logoFile() {
    if (KorvaDeviceCapabilities::dpiType == KorvaDeviceCapabilities::DPI_TYPE_LDPI) return "logo/LogoImageLdpi.png";
    if (KorvaDeviceCapabilities::dpiType == KorvaDeviceCapabilities::DPI_TYPE_MDPI) return "logo/LogoImageMdpi.png";
    return "logo/LogoImageHdpi.png";
}

}  // namespace

Ref<Texture> EmbeddedAssets::getLogoBitmap() {
    const File file{File::Application, logoFile()};
    if (!Files::current().exists(file)) return Texture::empty(0, 0);
    const Picture picture = decodePicture(Files::current().readRaw(file));
    if (picture.isEmpty()) return Texture::empty(0, 0);
    // a page of its own, as the memory of a shared page would hold up the first frame
    auto place = Gpu::current()->takeOwn(PixelFormat::rgba, picture.width, picture.height);
    place->write(picture.pixels);
    return Texture::over(std::move(place));
}

}  // namespace korvadia
