#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A small button with the picture of a resource.
class ResourceButton : public Button {
public:
    ResourceButton(const std::string& textureId, std::string styleName)
        : Button(std::move(styleName)), resourceType(textureId.substr(0, textureId.find('_'))) {
        auto icon = make<AssetLoadedImage>(textureId);
        icon->resize(scaled(28), scaled(28));
        set_icon(icon);
    }

    std::string resourceType;
};

}  // namespace korvadia
