/*
 * Finds pictures by name in a folder of texture atlases. The constructor reads just the
 * descriptions: where each picture lies, and how the stretchable ones are cut. Pixels are loaded
 * by get() when the first picture of an atlas is asked for, and the atlas is then kept for the
 * others. upload() picks the data that suits the renderer and falls back on unpack() for one in
 * software.
 */
#include "Pictures.h"

#include <filesystem>
#include <fstream>
#include <pugixml.hpp>
#include <sstream>

#include "stage/Atf.h"
#include "stage/Gpu.h"

namespace korvadia {

namespace {

// Reads the bytes unchanged. A file that cannot be opened gives an empty string, not an exception.
std::string readFile(const std::filesystem::path& path) {
    std::ostringstream content;
    content << std::ifstream(path, std::ios::binary).rdbuf();
    return content.str();
}

// Plain pixels, for a renderer without a GPU. A block has two alphas with six between them, and two colours with two.
Ref<Texture> unpack(const AtfTexture& picture) {
    // Four bytes for each pixel. Width and height must be multiples of 4, since each block writes
    // all of its 16 pixels.
    std::vector<std::uint8_t> pixels(std::size_t(picture.width) * picture.height * 4);
    const std::uint8_t* block = picture.s3tc.data();
    for (int top = 0; top < picture.height; top += 4) {
        for (int left = 0; left < picture.width; left += 4, block += 16) {
            std::uint64_t alphas = 0, colors = 0;
            // Goes from the last byte to the first, so byte 0 ends in the lowest bits, with the
            // two alphas or the two colours below the codes.
            for (int i = 7; i >= 0; --i) alphas = alphas << 8 | block[i], colors = colors << 8 | block[8 + i];
            for (int i = 0; i < 16; ++i) {
                // Pixel 5 has its alpha code at bits 31 to 33 and its colour code at bits 42 and
                // 43.
                const int k = alphas >> (16 + 3 * i) & 7, c = colors >> (32 + 2 * i) & 3;
                const int first = alphas & 255, second = alphas >> 8 & 255;
                // With 210 and 0, code 2 gives (6 * 210 + 0) / 7 = 180.
                int alpha = k == 0 ? first : k == 1 ? second : ((8 - k) * first + (k - 1) * second) / 7;
                // If the first alpha is not the larger, just four values lie between: 50 and 100
                // give 70 for code 3. Codes 6 and 7 then mean 0 and 255.
                if (first <= second && k > 1) alpha = k > 5 ? (k - 6) * 255 : ((6 - k) * first + (k - 1) * second) / 5;
                auto* const pixel = &pixels[(std::size_t(top + i / 4) * picture.width + left + i % 4) * 4];
                for (int channel = 0; channel < 3; ++channel) {
                    const int at = channel == 0 ? 11 : channel == 1 ? 5 : 0, most = channel == 1 ? 63 : 31;
                    // Stretches 5 or 6 bits to the full range: a green of 32 becomes 32 * 255 / 63
                    // = 129.
                    const int one = (colors >> at & most) * 255 / most,
                              other = (colors >> (16 + at) & most) * 255 / most;
                    const int value = c == 0   ? one
                                      : c == 1 ? other
                                      : c == 2 ? (2 * one + other) / 3
                                               : (one + 2 * other) / 3;
                    // Colours are multiplied by alpha: 200 at an alpha of 128 is stored as 100.
                    pixel[channel] = value * alpha / 255;
                }
                pixel[3] = alpha;
            }
        }
    }
    return Texture::fromPixels(picture.width, picture.height, pixels);
}

Ref<Texture> upload(const std::string& file) {
    const AtfTexture picture = readAtf({reinterpret_cast<const std::uint8_t*>(file.data()), file.size()});
    if (Gpu::current()->isSoftware()) return unpack(picture);
    const bool isPhone = Gpu::current()->pictureFormat() == PixelFormat::etc2;
    auto place = Gpu::current()->take(isPhone ? PixelFormat::etc2 : PixelFormat::s3tc, picture.width, picture.height);
    place->write(isPhone ? picture.etc2 : picture.s3tc);
    return Texture::over(std::move(place));
}

}  // namespace

Pictures::Pictures(const std::string& folder) : _folder(folder) {
    for (auto& entry : std::filesystem::directory_iterator(folder)) {
        const auto& path = entry.path();
        if (path.extension() == ".xml") {
            pugi::xml_document atlas;
            atlas.load_file(path.c_str());
            for (auto region : atlas.child("TextureAtlas").children("SubTexture")) {
                const auto number = [&](const char* name) { return region.attribute(name).as_double(); };
                // A name that occurs twice keeps the entry read last.
                _regions[region.attribute("name").value()] = {
                    path.stem().string() + ".atf", {number("x"), number("y"), number("width"), number("height")}};
            }
        } else if (path.extension() == ".json") {
            const JsonValue slices = JsonValue::parse(readFile(path));
            for (auto& [name, image] : slices["scale3Images"].members())
                _scale3[std::string(name)] = {{},
                                              image["firstRegionSize"].number(),
                                              image["secondRegionSize"].number(),
                                              image["direction"].text() == "vertical"};
            for (auto& [name, image] : slices["scale9Images"].members())
                _grids[std::string(name)] = {image["rectX"].number(), image["rectY"].number(),
                                             image["rectWidth"].number(), image["rectHeight"].number()};
        }
    }
}

Ref<Texture> Pictures::get(const std::string& name) {
    const auto found = _regions.find(name);
    if (found == _regions.end()) throw std::runtime_error("There is no picture " + name);
    // The first request creates an empty entry, which the next line fills.
    auto& atlas = _atlases[found->second.atlas];
    if (!atlas) atlas = upload(readFile(_folder + "/" + found->second.atlas));
    return atlas->part(found->second.place);
}

Ref<Scale3Image> Pictures::scale3(const std::string& name) {
    // Works on a copy, so the stored entry stays without a texture. An unknown name makes at()
    // throw.
    Scale3Textures textures = _scale3.at(name);
    textures.texture = get(name);
    return make<Scale3Image>(textures);
}

Ref<Scale9Image> Pictures::scale9(const std::string& name, bool isTiled) {
    auto image = make<Scale9Image>(Scale9Textures{get(name), _grids.at(name)});
    image->set_isTiled(isTiled);
    return image;
}

}  // namespace korvadia
