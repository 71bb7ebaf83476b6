#pragma once

#include <array>
#include <string>
#include <string_view>

#include "stage/Geometry.h"

namespace korvadia {

// How the gate looks, and what it says of itself: English texts, marked by _id.
struct SpawnSkin {
    static const SpawnSkin& of(std::string_view id);  // an unknown one: the first

    std::string picture(std::string_view name) const;  // its own "portal", "badge" …

    std::string_view id;
    bool hasWindowEndAnimation;  // it is destroyed before the player's eyes, in its screen
    bool hasTownEndAnimation;    // it has a clip for its end in the town

    std::string_view windowTitle, collectSixItems, collectedItem, destroyButton;
    struct {
        std::string_view rewardTitle, sendButton, inProgress, claimButton;
        std::string_view unitsAreMissing, isUnderWay, rewardWaits, timeIsUp;  // why no troops can be sent
    } mission;
    std::string_view tutorialTitle, tutorialChances;
    std::array<std::string_view, 6> pages;

    // Of the stones' middles to that of the portal, in the order in which they come; design pixels.
    static constexpr std::array<Point, 6> ITEMS_POSITIONS{
        {{-164, -32}, {164, -32}, {-164, 48}, {164, 48}, {-164, 128}, {164, 128}}};
};

}  // namespace korvadia
