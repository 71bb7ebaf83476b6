/*
 * Decodes arbitrary bytes as a picture, which must have four bytes per pixel, counted in size_t
 * against overflow.
 */
#include <cstdint>
#include <cstdlib>

#include "device/PictureLoader.h"

// A picture from the network.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const auto picture = korvadia::decodePicture({reinterpret_cast<const char*>(data), size});
    if (picture.pixels.size() != std::size_t{4} * picture.width * picture.height) std::abort();
    return 0;
}
