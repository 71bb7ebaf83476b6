#pragma once

#include <span>

#include "practice/rules/Buildings.h"

namespace korvadia::practice {

struct ResearchRule {
    std::string_view id;
    const char* name;
    int academy;  // the academy's level that it needs
    int points;
    Cost cost;
    int seconds;
    const char* description;
    const char* descriptionWithMoods = description;  // in worlds whose villages have moods
};

std::span<const ResearchRule> researchRules();  // in the academy's order

}  // namespace korvadia::practice
