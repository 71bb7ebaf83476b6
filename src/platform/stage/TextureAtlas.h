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
    // Each `SubTexture` element names a picture, its place and, where empty borders were cut off, the full frame.
    TextureAtlas(Ref<AtfPicture> picture, const Xml& regions);

    Ref<Texture> getTexture(std::string_view name);  // none: no such picture
    // All textures whose names begin with `prefix`, sorted by name. Only the order ignores case.
    std::vector<Ref<Texture>> getTextures(std::string_view prefix);

    // Lets go of the textures. Views that show one keep it.
    virtual void dispose();

private:
    struct Region {
        Rect place;
        std::optional<Rect> frame;
        Ref<Texture> texture;  // made when the texture is first asked for
    };
    Ref<Texture> textureOf(Region& region);

    Ref<AtfPicture> _picture;
    std::map<std::string, Region, std::less<>> _regions;
};

}  // namespace korvadia
