#pragma once

#include <string_view>
#include <vector>

namespace korvadia {

class NavigationPath;

// One action of the ring menu. It leads to a screen of a holder, or along `path`.
struct RingMenuButtonVo {
    bool operator==(const RingMenuButtonVo&) const = default;

    std::string_view deeplinkScreenId;  // the button has this name, too
    std::string_view label;             // in English
    std::string_view viewStateId;
    const NavigationPath* path = nullptr;
    std::string_view icon = deeplinkScreenId;
};

// Lists the ring menu's actions, clockwise from the top. A selection key is an element's type and relation; the active
// town's ends in ACTIVE.
struct RingMenuButtonFactory {
    using Buttons = std::vector<RingMenuButtonVo>;
    static constexpr std::string_view MY_FARMTOWN = "farmtownconquered", UNCONQUERED_FARMTOWN = "farmtownunconquered";

    static Buttons getRingMenuButtons(std::string_view selectionKey, bool isCitySkinsEnabled);
    static Buttons getOlympusTempleButtonGroup(bool templesAttackable, bool portalActiveForPlayer);
};

}  // namespace korvadia
