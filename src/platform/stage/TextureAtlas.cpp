/*
 * Looks up named parts of one picture. The constructor only notes places and frames from the XML;
 * textureOf() cuts a texture at the first request and keeps it, so later requests for that name
 * get the same one. dispose() drops both the names and the picture.
 */
#include "stage/TextureAtlas.h"

#include <algorithm>

#include "core/Number.h"
#include "core/Text.h"
#include "core/Xml.h"

namespace korvadia {

TextureAtlas::TextureAtlas(Ref<AtfPicture> picture, const Xml& regions) : _picture(std::move(picture)) {
    for (const Xml& region : regions.children("SubTexture")) {
        const auto box = [&](const char* x, const char* y, const char* width, const char* height) {
            const auto number = [&](const char* name) { return double(toInt(region.attribute(name))); };
            return Rect{number(x), number(y), number(width), number(height)};
        };
        const Rect frame = box("frameX", "frameY", "frameWidth", "frameHeight");
        // A name that comes twice shares one entry, in which the later place wins.
        Region& known = _regions[std::string(region.attribute("name"))];
        known.place = box("x", "y", "width", "height");
        if (!frame.isEmpty()) known.frame = frame;
    }
}

Ref<Texture> TextureAtlas::textureOf(Region& region) {
    if (!region.texture) region.texture = _picture->part(region.place, region.frame);
    return region.texture;
}

Ref<Texture> TextureAtlas::getTexture(std::string_view name) {
    const auto found = _regions.find(name);
    return found == _regions.end() ? nullptr : textureOf(found->second);
}

std::vector<Ref<Texture>> TextureAtlas::getTextures(std::string_view prefix) {
    std::vector<std::pair<std::string, Region*>> found;
    // The map is sorted, so names with the prefix stand side by side and the walk can end at the
    // first other one.
    for (auto at = _regions.lower_bound(prefix); at != _regions.end() && at->first.starts_with(prefix); ++at)
        found.emplace_back(lowerCase(at->first), &at->second);
    // Digits are compared as letters: run10 comes before run2. Names that differ only in case keep
    // the map's order.
    std::ranges::stable_sort(found, {}, &std::pair<std::string, Region*>::first);
    std::vector<Ref<Texture>> textures;
    for (auto& [name, region] : found) textures.push_back(textureOf(*region));
    return textures;
}

void TextureAtlas::dispose() {
    // Textures already handed out live on through their own references. With the names gone, no
    // later lookup reaches the null picture.
    _regions.clear();
    _picture = nullptr;
}

}  // namespace korvadia
