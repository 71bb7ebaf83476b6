#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "stage/AtfPicture.h"

namespace korvadia {

class Xml;

// Pictures by their names, cut from one.
class TextureAtlas : public Counted {
public:
    // Each `SubTexture` element tells a name, its place and, where empty borders were cut off, the full frame.
    TextureAtlas(Ref<AtfPicture> picture, const Xml& regions);

    Ref<Texture> getTexture(std::string_view name);  // none: no such picture
    // All whose names begin so, in the order of their names, whatever their case.
    std::vector<Ref<Texture>> getTextures(std::string_view prefix);

    // Lets go of its textures. What still shows one keeps it.
    virtual void dispose();

private:
    struct Region {
        Rect place;
        std::optional<Rect> frame;
        Ref<Texture> texture;  // once it was asked for
    };
    Ref<Texture> textureOf(Region& region);

    Ref<AtfPicture> _picture;
    std::map<std::string, Region, std::less<>> _regions;
};

}  // namespace korvadia
