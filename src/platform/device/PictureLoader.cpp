#include "device/PictureLoader.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 4096
#include <stb/stb_image.h>
#include <webp/decode.h>

#include <algorithm>
#include <climits>

#include "core/Loop.h"

namespace korvadia {

namespace {

constexpr int LARGEST_SIDE = STBI_MAX_DIMENSIONS;

void multiplyByAlpha(std::vector<std::uint8_t>& pixels) {
    for (std::size_t i = 0; i < pixels.size(); i += 4)
        for (std::size_t color = i; color < i + 3; ++color)
            pixels[color] = static_cast<std::uint8_t>((pixels[color] * pixels[i + 3] + 127) / 255);
}

}  // namespace

Picture decodePicture(std::string_view bytes) {
    const auto* const data = reinterpret_cast<const std::uint8_t*>(bytes.data());
    const int size = static_cast<int>(std::min<std::size_t>(bytes.size(), INT_MAX));
    Picture picture;
    const auto make = [&](int width, int height) {
        if (width <= 0 || height <= 0 || width > LARGEST_SIDE || height > LARGEST_SIDE) return false;
        picture = {width, height, std::vector<std::uint8_t>(std::size_t{4} * width * height)};
        return true;
    };

    int width = 0, height = 0, channels = 0;
    if (WebPGetInfo(data, bytes.size(), &width, &height)) {
        if (!make(width, height) ||
            !WebPDecodeRGBAInto(data, bytes.size(), picture.pixels.data(), picture.pixels.size(), 4 * width))
            return {};
    } else {
        const std::unique_ptr<stbi_uc, void (*)(void*)> pixels(
            stbi_load_from_memory(data, size, &width, &height, &channels, 4), stbi_image_free);
        if (!pixels || !make(width, height)) return {};
        std::copy_n(pixels.get(), picture.pixels.size(), picture.pixels.begin());
    }
    multiplyByAlpha(picture.pixels);
    return picture;
}

void PictureLoader::load(const std::string& url, bool bypassCaches) {
    cancel();
    HttpRequest request{url};
    if (bypassCaches) request.headers = {{"Cache-Control", "no-cache"}, {"Pragma", "no-cache"}};
    _exchange = Http::current().send(std::move(request), {this, &PictureLoader::onAnswer});
}

void PictureLoader::cancel() {
    _exchange = nullptr;
    stopListening();
}

void PictureLoader::onAnswer(HttpResponse& response) {
    if (response.status != 200 || !response.isWhole()) return _failed();
    struct Job {
        std::string bytes;
        Picture picture;
        Callable<Picture&> done;
    };
    const auto job = std::make_shared<Job>(Job{std::move(response.body), {}, {this, &PictureLoader::onDecoded}});
    const auto decode = [job] { job->picture = decodePicture(job->bytes); };
    Loop::current().background(decode, [job] { job->done(job->picture); });
}

void PictureLoader::onDecoded(Picture& picture) {
    if (picture.isEmpty())
        _failed();
    else
        _done(picture);
}

}  // namespace korvadia
