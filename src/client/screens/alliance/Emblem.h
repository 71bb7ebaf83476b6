#pragma once

#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

// An alliance's emblem, scaled to the size of the shield that stands for alliances without one.
class Emblem : public ImageWithBorder {
public:
    Emblem() {
        set_gap(scaled(8));
        set_squareLength(toInt(make<AssetLoadedImage>(SHIELD)->get_width()) + 2 * get_gap());
    }

    void set_texture(const Ref<Texture>& emblem) {  // null: the shield
        set_imageTextureId(emblem ? "" : SHIELD);
        set_imageTexture(emblem);
    }

private:
    static constexpr const char* SHIELD = "main_menue_alliance_button";
};

}  // namespace korvadia
