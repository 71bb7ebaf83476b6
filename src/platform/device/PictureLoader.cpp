/*
 * Fetches a picture over HTTP and turns it into RGBA pixels multiplied by their alpha. The answer
 * arrives in onAnswer(), which hands the bytes to a background job; onDecoded() then reports
 * success or failure. decodePicture() picks a reader by the first bytes, and each reader learns
 * the size first, has make() check it and reserve the pixels, then decodes into them.
 */
#include "device/PictureLoader.h"

#include <png.h>
#include <turbojpeg.h>
#include <webp/decode.h>

#include "core/Loop.h"

namespace korvadia {

namespace {

constexpr unsigned LARGEST_SIDE = 4096;

bool make(Picture& picture, unsigned width, unsigned height) {
    // Being unsigned, a side of 0 wraps to the largest number, so one comparison refuses both 0
    // and more than 4096. A negative side from a decoder's int is refused in the same way.
    if (width - 1 >= LARGEST_SIDE || height - 1 >= LARGEST_SIDE) return false;
    picture.width = static_cast<int>(width);
    picture.height = static_cast<int>(height);
    picture.pixels.resize(std::size_t{4} * width * height);
    return true;
}

bool readPng(Picture& picture, std::string_view bytes) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    // Frees what libpng holds on every way out, also when make() refuses the size.
    const std::unique_ptr<png_image, void (*)(png_image*)> ending(&image, png_image_free);
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return false;
    image.format = PNG_FORMAT_RGBA;
    image.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;  // else 16 bits without a gamma count as linear light
    return make(picture, image.width, image.height) &&
           png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr);
}

bool readJpeg(Picture& picture, std::string_view bytes) {
    const std::unique_ptr<void, int (*)(void*)> decoder(tjInitDecompress(), tjDestroy);
    const auto* const data = reinterpret_cast<const unsigned char*>(bytes.data());
    int width = 0, height = 0, sampling = 0, colors = 0;
    // Warnings count as failure, so a damaged JPEG gives no half picture; the limit on scans
    // bounds the work for a progressive one.
    return tjDecompressHeader3(decoder.get(), data, bytes.size(), &width, &height, &sampling, &colors) == 0 &&
           make(picture, width, height) &&
           tjDecompress2(decoder.get(), data, bytes.size(), picture.pixels.data(), width, 0, height, TJPF_RGBA,
                         TJFLAG_STOPONWARNING | TJFLAG_LIMITSCANS) == 0;
}

bool readWebP(Picture& picture, std::string_view bytes) {
    const auto* const data = reinterpret_cast<const std::uint8_t*>(bytes.data());
    int width = 0, height = 0;
    return WebPGetInfo(data, bytes.size(), &width, &height) && make(picture, width, height) &&
           WebPDecodeRGBAInto(data, bytes.size(), picture.pixels.data(), picture.pixels.size(), 4 * width);
}

void multiplyByAlpha(std::vector<std::uint8_t>& pixels) {
    // Adding 127 rounds to the nearest: a color of 200 with alpha 128 gives (25600 + 127) / 255 =
    // 100.
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        for (std::size_t color = i; color < i + 3; ++color)
            pixels[color] = static_cast<std::uint8_t>((pixels[color] * pixels[i + 3] + 127) / 255);
}

}  // namespace

Picture decodePicture(std::string_view bytes) {
    Picture picture;
    // WebP has no test here: whatever is neither PNG nor JPEG goes to its reader, which refuses
    // what it does not know.
    const auto read = bytes.starts_with("\x89PNG") ? readPng : bytes.starts_with("\xFF\xD8") ? readJpeg : readWebP;
    // A reader may fail after make() has reserved the pixels, so a new, empty picture is returned
    // instead.
    if (!read(picture, bytes)) return {};
    multiplyByAlpha(picture.pixels);
    return picture;
}

void PictureLoader::load(const std::string& url, bool bypassCaches) {
    // A loader has one load at a time; a new one drops the one before.
    cancel();
    HttpRequest request{.url = url, .isForFile = true};
    if (bypassCaches) request.headers = {{"Cache-Control", "no-cache"}, {"Pragma", "no-cache"}};
    _exchange = Http::current().send(std::move(request), {this, &PictureLoader::onAnswer});
}

void PictureLoader::cancel() {
    _exchange = nullptr;
    // Dropping the exchange does not reach a picture that is already being decoded, so its
    // callback is cut off here.
    stopListening();
}

void PictureLoader::onAnswer(HttpResponse& response) {
    if (const auto fault = response.fault(); !fault.empty()) return _failed(fault);
    struct Job {
        std::string bytes;
        Picture picture;
        Callable<Picture&> done;
    };
    // Both steps share the job, so the bytes and pixels live until the last of them is done, even
    // if the loader is gone by then.
    const auto job = std::make_shared<Job>(Job{std::move(response.body), {}, {this, &PictureLoader::onDecoded}});
    const auto decode = [job] { job->picture = decodePicture(job->bytes); };
    Loop::current().background(decode, [job] { job->done(job->picture); });
}

void PictureLoader::onDecoded(Picture& picture) {
    if (picture.isEmpty())
        _failed("This is no picture");
    else
        _done(picture);
}

}  // namespace korvadia
