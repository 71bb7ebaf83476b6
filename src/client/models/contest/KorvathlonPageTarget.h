#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// Leads to the contest's welcome page or its end page. The page can outlast the contest, so the target names the skin.
struct KorvathlonPageTarget : NavigationTarget {
    explicit KorvathlonPageTarget(std::string skin = {}) : skin(std::move(skin)) {}
    const std::string skin;
};

}  // namespace korvadia
