#pragma once

#include <map>
#include <string>

#include "controls/SlicedImage.h"
#include "core/JsonValue.h"
#include "stage/Image.h"

namespace korvadia {

// The pictures of one density class, read from the atlases as they are first asked for.
class Pictures {
public:
    explicit Pictures(const std::string& folder);

    Ref<Texture> get(const std::string& name);
    Ref<Image> image(const std::string& name) { return make<Image>(get(name)); }
    Ref<Scale3Image> scale3(const std::string& name);
    Ref<Scale9Image> scale9(const std::string& name, bool isTiled = false);

private:
    struct Region {
        std::string atlas;
        Rect place;
    };
    std::string _folder;
    std::map<std::string, Region> _regions;
    std::map<std::string, Ref<Texture>> _atlases;
    std::map<std::string, Scale3Textures> _scale3;
    std::map<std::string, Rect> _grids;
};

}  // namespace korvadia
