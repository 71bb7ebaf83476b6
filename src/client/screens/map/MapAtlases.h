#pragma once

#include <map>
#include <string_view>

#include "assets/Atlas.h"

namespace korvadia {

// The map's atlases. One that can't be read counts as loaded, and gives no textures.
class MapAtlases {
public:
    static constexpr std::string_view ISLANDS_1 = "map_textures_islands_1", ISLANDS_2 = "map_textures_islands_2",
                                      ROCKS = "map_textures_rocks", FOREGROUND = "map_textures_foreground_HDPI",
                                      WATER = "map_textures_water", TEMPLES = "map_textures_temples",
                                      TOWNS = "map_textures_towns";

    void add(Ref<BaseTextureAtlas> atlas) {
        ++_count;
        if (atlas) _atlases[atlas->atlasId] = atlas;
    }
    int get_count() const { return _count; }

    Ref<Texture> texture(std::string_view atlasId, std::string_view name) const {  // null: there is no such picture
        const auto found = _atlases.find(atlasId);
        return found == _atlases.end() ? nullptr : found->second->getTexture(name);
    }

private:
    std::map<std::string_view, Ref<BaseTextureAtlas>> _atlases;
    int _count = 0;
};

}  // namespace korvadia
