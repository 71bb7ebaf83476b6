/*
 * Keeps the table of heroes as constants and gives it out whole or one row at a time, as pointers
 * into static storage that never expire.
 */
#include "practice/rules/Heroes.h"

#include <algorithm>

namespace korvadia::practice {
namespace {

constexpr HeroRule heroes[] = {
    {"atalanta", "Atalanta", "war", "Travel speed", "Units travel %1% faster.", "pierce", 100, 40, 40, 40, 20},
    {"odysseus", "Odysseus", "wisdom", "Construction", "Buildings rise %1% faster.", "hack", 80, 60, 50, 50, 15},
    {"anysia", "Anysia", "wisdom", "Favor", "Mythical units cost %1% less favor.", "distance", 60, 50, 50, 70, 16},
    {"leonidas", "Leonidas", "war", "Defense", "Units defend %1% better.", "pierce", 90, 90, 80, 60, 12},
    {"helena", "Helena", "wisdom", "Trade", "Traders travel %1% faster.", "distance", 40, 40, 40, 40, 14, true},
};

}  // namespace

std::span<const HeroRule> heroRules() { return heroes; }

// Compares by content, as the sought id is a string_view, and is case-sensitive: "helena" finds
// the last row, "Helena" gives null.
const HeroRule* heroRule(std::string_view id) {
    const auto* rule = std::ranges::find(heroes, id, &HeroRule::id);
    return rule == std::end(heroes) ? nullptr : rule;
}

}  // namespace korvadia::practice
