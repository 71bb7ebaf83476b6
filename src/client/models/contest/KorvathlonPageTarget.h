#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// To the contest's welcome or its end. It outlasts the contest, so it says in which skin.
struct KorvathlonPageTarget : NavigationTarget {
    explicit KorvathlonPageTarget(std::string skin = {}) : skin(std::move(skin)) {}
    const std::string skin;
};

}  // namespace korvadia
