#pragma once

#include <span>
#include <string>
#include <string_view>

namespace korvadia::practice {

struct GodRule {
    std::string_view id;
    const char* name;
    const char* description;
};

struct PowerRule {
    const char* id;
    const char* god = nullptr;  // none: no spell, but a boost, a reward or the like
    int favor = 0;
    bool isHarmful = false;
    bool isExtendible = false;
};

std::span<const GodRule> godRules();
std::span<const PowerRule> powerRules();

std::string nameOf(const PowerRule& power);

}  // namespace korvadia::practice
