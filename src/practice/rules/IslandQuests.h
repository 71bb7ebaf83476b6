#pragma once

#include <span>
#include <string_view>

#include "practice/German.h"

namespace korvadia::practice {

struct IslandQuestRule {
    struct Side {
        German deed;
        const char* challenge;
        const char* configuration;  // as JSON; times are for the normal speed
        const char* reward;         // the id of a power
    };

    std::string_view id;
    German name;
    Side sides[2];  // the good one, then the evil one
};

std::span<const IslandQuestRule> islandQuestRules();

}  // namespace korvadia::practice
