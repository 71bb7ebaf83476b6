#pragma once

#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

// An alliance's emblem, of any size, within the room of the shield that others have in its place.
class Emblem : public ImageWithBorder {
public:
    Emblem() {
        set_gap(scaled(8));
        set_squareLength(toInt(make<AssetLoadedImage>(SHIELD)->get_width()) + 2 * get_gap());
    }

    void set_texture(const Ref<Texture>& emblem) {  // none: the shield
        set_imageTextureId(emblem ? "" : SHIELD);
        set_imageTexture(emblem);
    }

private:
    static constexpr const char* SHIELD = "main_menue_alliance_button";
};

}  // namespace korvadia
