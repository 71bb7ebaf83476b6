#include "practice/Kind.h"

namespace korvadia::practice {

std::string endGameOf(World& world) { return text(world.settings(), "end_game", "olympus"); }

Seconds closingOf(World& world) {
    const Seconds end = whole(world.settings(), "shutdown_at");
    return end > 0 ? end : Due::never;
}

bool isClosed(World& world) { return closingOf(world) <= world.now(); }

bool isAtPeace(World& world) {
    return endGameOf(world) == "domination" && whole(world.settings(), "winning_alliance_id") > 0;
}

bool has(World& world, std::string_view featureFlag) { return flag(featureFlags(world), featureFlag); }

Record featureFlags(World& world) {
    Record flags{{"heroes_enabled", true},
                 {"wonders_active", endGameOf(world) == "world_wonder"},
                 {"luck_activated", true},
                 {"morale_activated", true},
                 {"is_revolt_world", false},
                 {"unit_build_time_reduction_enabled", true},
                 {"instant_buy", true},
                 {"premium_gold_trading", false},
                 {"battlepoint_villages", true},
                 {"is_mystery_box_active", false},
                 {"domination_active", endGameOf(world) == "domination"},
                 {"casual_world", false},
                 {"premium_exchange_active", true},
                 {"artifact_levels", false},
                 {"city_skins", true},
                 {"alliance_finder_enabled", true},
                 {"world_wonder_new_endgame", false}};
    for (auto& [name, isSet] : flags) isSet = flag(world.settings(), name, isSet.get_bool());
    return flags;
}

}  // namespace korvadia::practice
