#pragma once

#include <array>
#include <string>
#include <string_view>

#include "stage/Geometry.h"

namespace korvadia {

// The gate's look and its English texts, which are marked by _id.
struct SpawnSkin {
    static const SpawnSkin& of(std::string_view id);  // an unknown id gives the first skin

    std::string picture(std::string_view name) const;  // this skin's "portal", "badge" …

    std::string_view id;
    bool hasWindowEndAnimation;  // the gate's screen shows how it is destroyed
    bool hasTownEndAnimation;    // the town shows how it is destroyed

    std::string_view windowTitle, collectSixItems, collectedItem, destroyButton;
    struct {
        std::string_view rewardTitle, sendButton, inProgress, claimButton;
        std::string_view unitsAreMissing, isUnderWay, rewardWaits, timeIsUp;  // why no troops can be sent
    } mission;
    std::string_view tutorialTitle, tutorialChances;
    std::array<std::string_view, 6> pages;

    // From the portal's middle to those of the stones, in the order in which the stones appear; design pixels.
    static constexpr std::array<Point, 6> ITEMS_POSITIONS{
        {{-164, -32}, {164, -32}, {-164, 48}, {164, 48}, {-164, 128}, {164, 128}}};
};

}  // namespace korvadia
