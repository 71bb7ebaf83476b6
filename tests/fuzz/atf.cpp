/*
 * Reads arbitrary bytes as a texture and unpacks its whole area if it holds S3TC data; a
 * runtime_error is an accepted answer to damaged input.
 */
#include <cstdint>
#include <stdexcept>

#include "stage/Atf.h"
#include "stage/S3tc.h"

// A texture file, which a download may have damaged.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    try {
        const auto picture = korvadia::readAtf({data, size});
        if (picture.s3tc.empty()) return 0;
        const korvadia::Rect whole{0, 0, double(picture.width), double(picture.height)};
        korvadia::unpackS3tc(picture.s3tc, picture.width, whole);
    } catch (const std::runtime_error&) {
    }
    return 0;
}
