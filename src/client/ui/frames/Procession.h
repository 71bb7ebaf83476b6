#pragma once

#include <string>

#include "assets/AssetLoadedImage.h"

namespace korvadia {

// Who passes by at the foot of a screen, in the colours of its ground: soldiers at the wall, farmers at the farm.
class Procession : public AssetLoadedImage {
public:
    enum class Ground { GLAZE, PARCHMENT };
    // Bubbles from a screen with what covers its lower edge, in pixels: an advisor's offer, the bar of a list.
    static constexpr EventId<double> FOOT_COVERED{"footCovered"};

    Procession(std::string_view screenId, Ground ground);

    // Over the whole width, if that leaves most of the ground free.
    void placeOn(const Rect& ground);

    static std::string of(std::string_view screenId);
};

}  // namespace korvadia
