#pragma once

#include <string_view>
#include <vector>

namespace korvadia {

class NavigationPath;

// One action. It leads to a screen of a holder, or along a path.
struct RingMenuButtonVo {
    bool operator==(const RingMenuButtonVo&) const = default;

    std::string_view deeplinkScreenId;  // also its button's name
    std::string_view label;             // in English
    std::string_view viewStateId;
    const NavigationPath* path = nullptr;
    std::string_view icon = deeplinkScreenId;
};

// The actions, clockwise from the top. A key is an element's type and relation, with ACTIVE for the active town.
struct RingMenuButtonFactory {
    using Buttons = std::vector<RingMenuButtonVo>;
    static constexpr std::string_view MY_FARMTOWN = "farmtownconquered", UNCONQUERED_FARMTOWN = "farmtownunconquered";

    static Buttons getRingMenuButtons(std::string_view selectionKey, bool isCitySkinsEnabled);
    static Buttons getOlympusTempleButtonGroup(bool templesAttackable, bool portalActiveForPlayer);
};

}  // namespace korvadia
