/*
 * Calls arrive() on those atlas textures whose place is still awaited, and skips textures without
 * a place.
 */
#include "screens/map/MapAtlases.h"

#include "stage/TexturePage.h"

namespace korvadia {

void MapAtlases::unpack() const {
    for (const auto& [id, atlas] : _atlases)
        for (const auto& texture : atlas->getTextures(""))
            if (const TexturePlace* place = texture->get_place(); place && place->isAwaited) texture->arrive();
}

}  // namespace korvadia
