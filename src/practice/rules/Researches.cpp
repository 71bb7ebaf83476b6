/*
 * Holds the fixed list of researches, with what each one needs and the texts that describe it, and
 * hands it out as a read-only view. The rows are sorted by the academy level they need, from 1 for
 * the slinger to 28 for the conquest. A row that leaves out the last text gets its description for
 * worlds with moods, too; only diplomacy has one of its own. The names and descriptions occur
 * again, letter for letter, in ResearchesGerman.cpp, so a new wording has to be changed in both
 * places.
 */
#include "practice/rules/Researches.h"

namespace korvadia::practice {
namespace {

// clang-format off
constexpr ResearchRule researches[] = {
    {"slinger",        "Slinger",          1,  4,  {200, 150, 100},     900,   "Your barracks can train slingers."},
    {"archer",         "Archer",           1,  6,  {350, 150, 250},     1200,  "Your barracks can train archers."},
    {"hoplite",        "Hoplite",          4,  8,  {400, 350, 500},     1800,  "Your barracks can train hoplites."},
    {"booty",          "Spoils",           4,  5,  {600, 300, 300},     2400,  "The villages give more at a time, but then rest longer."},
    {"diplomacy",      "Diplomacy",        7,  5,  {500, 500, 700},     2700,  "Each level of the farm brings 15 militia, not 10.",
     "Each level of the farm brings 15 militia, not 10, and the villages give 15% more resources."},
    {"bireme",         "Bireme",           7,  8,  {1200, 800, 600},    3600,  "Your harbor can build biremes."},
    {"attack_ship",    "Light ship",       10, 8,  {1500, 700, 1000},   4500,  "Your harbor can build light ships."},
    {"rider",          "Horseman",         10, 8,  {1100, 700, 1500},   4500,  "Your barracks can train horsemen."},
    {"colonize_ship",  "Colony ship",      10, 12, {2500, 2500, 2500},  7200,  "Your harbor can build colony ships."},
    {"building_crane", "Crane",            13, 4,  {2000, 1500, 800},   6000,  "Buildings rise faster."},
    {"architecture",   "Architecture",     16, 6,  {2400, 2600, 1200},  7200,  "Buildings cost less."},
    {"chariot",        "Chariot",          16, 8,  {2200, 2000, 2600},  8100,  "Your barracks can train chariots."},
    {"berth",          "Berths",           19, 6,  {3500, 2000, 2500},  9000,  "Transport ships carry more soldiers."},
    {"trireme",        "Trireme",          22, 8,  {4500, 3500, 3000},  10800, "Your harbor can build triremes."},
    {"catapult",       "Catapult",         22, 8,  {4500, 4500, 3500},  10800, "Your barracks can build catapults."},
    {"take_over",      "Conquest",         28, 10, {7000, 7000, 9000},  14400, "Your soldiers can conquer cities."},
};
// clang-format on

}  // namespace

// The span points at the constant table and copies nothing, so callers may keep it for as long as
// the program runs. It keeps the order of the rows, which means that moving a row changes what
// callers see.
std::span<const ResearchRule> researchRules() { return researches; }

}  // namespace korvadia::practice
