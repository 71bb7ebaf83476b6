#pragma once

#include <string>
#include <string_view>

#include "core/Ref.h"
#include "stage/Markup.h"

namespace korvadia {

// A row such as "City: Sparta", and what a tap on it opens.
struct LinkHeaderVO : Counted {
    static constexpr std::string_view TOWN_TRIGGERED = "TOWN_TRIGGERED";
    static constexpr std::string_view TEMPLE_TRIGGERED = "TEMPLE_TRIGGERED";
    static constexpr std::string_view PLAYER_TRIGGERED = "PLAYER_TRIGGERED";
    static constexpr std::string_view ALLIANCE_TRIGGERED = "ALLIANCE_TRIGGERED";
    static constexpr std::string_view ISLAND_TRIGGERED = "ISLAND_TRIGGERED";

    explicit LinkHeaderVO(std::string_view type = {}, int data = -1, Markup descText = {}, Markup valueText = {},
                          bool isEnabled = true, bool hasLine = true, std::string iconTextureId = {})
        : type(type),
          data(data),
          descText(std::move(descText)),
          valueText(std::move(valueText)),
          isEnabled(isEnabled),
          hasLine(hasLine),
          iconTextureId(std::move(iconTextureId)) {}

    std::string type;
    int data;  // the id of the town, player, alliance or island that a tap opens
    Markup descText;
    Markup valueText;
    bool isEnabled;
    bool hasLine;
    std::string iconTextureId;
    double horizontalPadding = 0;
};

struct IslandLinkHeaderVO : LinkHeaderVO {
    using LinkHeaderVO::LinkHeaderVO;

    int islandX = 0;
    int islandY = 0;
};

}  // namespace korvadia
