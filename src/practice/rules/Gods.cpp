/*
 * Holds the fixed tables of gods and powers, hands them out as read-only spans and turns a power's
 * id into a readable name. The tables are constants in static storage, so callers get views into
 * them rather than copies, and these stay valid for the whole run. A power is tied to its god by
 * the god's id as text; the rows after the blank line have no god. nameOf derives its result from
 * the id alone.
 */
#include "practice/rules/Gods.h"

#include <algorithm>
#include <cctype>

namespace korvadia::practice {
namespace {

// These ids are repeated in the rows of the powers below, and nothing here compares the two
// tables, so a renamed god must be changed in both.
constexpr GodRule gods[] = {
    {"zeus", "Zeus", "Father of the gods, lord of the sky."},
    {"poseidon", "Poseidon", "He rules the sea and shakes the earth."},
    {"hera", "Hera", "Queen of the gods, protector of families."},
    {"athena", "Athena", "Wise in war and peace."},
    {"hades", "Hades", "Nobody leaves his realm without his leave."},
    {"artemis", "Artemis", "Huntress, and friend of everything wild."},
    {"aphrodite", "Aphrodite", "Nobody withstands her."},
    {"ares", "Ares", "He loves battle for its own sake."},
};

// Names for the positional flags in the next table. A row can't skip a value, so !harmful fills
// the first flag's place where just the second one is meant, as for happiness.
constexpr bool harmful = true, extendible = true;

// The rows rely on position: id, god, favor, then the two flags. Values left out at the end fall
// back to their defaults, while resource_boost has to spell out nullptr and 0 to reach its flags.
constexpr PowerRule powers[] = {
    {"divine_sign", "zeus", 50},
    {"bolt", "zeus", 200, harmful},
    {"fair_wind", "zeus", 250},
    {"transformation", "zeus", 300, harmful},
    {"call_of_the_ocean", "poseidon", 60, !harmful, extendible},
    {"kingly_gift", "poseidon", 40},
    {"earthquake", "poseidon", 350, harmful},
    {"sea_storm", "poseidon", 280, harmful},
    {"wedding", "hera", 30},
    {"happiness", "hera", 100, !harmful, extendible},
    {"fertility_improvement", "hera", 80, !harmful, extendible},
    {"desire", "hera", 220, harmful},
    {"patroness", "athena", 60},
    {"wisdom", "athena", 150},
    {"town_protection", "athena", 130, !harmful, extendible},
    {"strength_of_heroes", "athena", 200},
    {"pest", "hades", 380, harmful},
    {"underworld_treasures", "hades", 90, !harmful, extendible},
    {"cap_of_invisibility", "hades", 120},
    {"resurrection", "hades", 250},
    {"natures_gift", "artemis", 50, !harmful, extendible},
    {"effort_of_the_huntress", "artemis", 140},
    {"illusion", "artemis", 200, harmful},
    {"cleanse", "artemis", 160},
    {"charitable_festival", "aphrodite", 70, !harmful, extendible},
    {"hymn_to_aphrodite", "aphrodite", 110},
    {"narcissism", "aphrodite", 240, harmful},
    {"ares_sacrifice", "ares", 60},
    {"ares_army", "ares", 100},
    {"bloodlust", "ares", 0},
    {"spartan_training", "ares", 80, !harmful, extendible},

    {"unit_training_boost"},
    {"unit_training_boost_non_scaling"},
    {"favor_boost"},
    {"resource_boost", nullptr, 0, !harmful, extendible},
    {"population_boost"},
    {"defense_penalty", nullptr, 0, harmful},
    {"longterm_resource_boost"},
    {"longterm_unit_order_boost"},
    {"longterm_unit_order_penalty", nullptr, 0, harmful},
    {"instant_currency"},
    {"instant_currency_crm"},
    {"instant_gold"},
    {"instant_resources"},
    {"instant_resources_rare"},
    {"instant_resources_epic"},
    {"instant_resources_package"},
    {"instant_resources_mermaid"},
    {"instant_unit_package"},
    {"instant_favor"},
    {"missions_power_1"},
    {"missions_power_2"},
    {"missions_power_3"},
    {"missions_power_4"},
    {"missions_reduce_ritual_cooldown"},
    {"olympic_sword"},
    {"olympic_senses"},
    {"olympic_torch"},
    {"olympic_merchant"},
    {"korvathlon_championship_1"},
    {"korvathlon_championship_2"},
    {"korvathlon_championship_3"},
    {"korvathlon_championship_4"},
    {"crafting_ingredients_boost"},
    {"favor_of_the_gods"},
    {"bolt_lightning_boost_alliance"},
    {"unit_attack_boost_alliance"},
    {"unit_attack_defense_boost_alliance"},
    {"unit_defense_boost_alliance"},
    {"attack_boost_alliance"},
    {"attack_type_boost_alliance"},
    {"resource_boost_alliance"},
    {"mythical_type_attack_boost_alliance"},
    {"unit_order_boost_alliance"},
    {"unit_movement_boost_alliance"},
    {"mythical_unit_favor_cost_boost_alliance"},
    {"divine_battle_strategy_rare"},
    {"divine_battle_strategy_epic"},
    {"naval_battle_strategy_rare"},
    {"naval_battle_strategy_epic"},
    {"land_battle_strategy_rare"},
    {"land_battle_strategy_epic"},
};

}  // namespace

std::span<const GodRule> godRules() { return gods; }
std::span<const PowerRule> powerRules() { return powers; }

std::string nameOf(const PowerRule& power) {
    std::string name = power.id;
    // All underscores go, but just the first letter is raised afterwards: call_of_the_ocean
    // becomes "Call of the ocean".
    std::ranges::replace(name, '_', ' ');
    // front() needs a non-empty id, which every row has. toupper returns an int, hence the cast.
    name.front() = char(std::toupper(name.front()));
    return name;
}

}  // namespace korvadia::practice
