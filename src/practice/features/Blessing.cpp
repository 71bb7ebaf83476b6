/*
 * Adds the blessed town and the moment from which the blessing can be moved to the initial data,
 * but only in worlds with the setting "casual_world".
 */
#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Map.h"

namespace korvadia::practice {
namespace {

// He may move it from his "blessing_free_at" on.
Record blessingRecord(World& world, const Record& player) {
    const Id id = blessedTownOf(world, player);
    // The id may be 0 or that of a town that is gone; the name is empty then.
    const Record* town = world.find("towns", id);
    return {{"town_id", id},
            {"cooldown_ends_at", whole(player, "blessing_free_at")},
            {"town_name", town ? text(*town, "name") : ""}};
}

void blessingData(const Visit& visit, Record& data) {
    if (!has(visit.world, "casual_world")) return;
    data["blessed_town_model"] = blessingRecord(visit.world, visit.player);
    part(data, "constants")["casual_world"] = {{"blessing_cooldown_days", 7}};
}

}  // namespace

Id blessedTownOf(World& world, const Record& player) {
    const std::vector<Id> towns = world.townsOf(whole(player, "id"));
    // Until he has chosen one, the town he has held longest counts as blessed.
    return whole(player, "blessed_town_id", towns.empty() ? 0 : towns.front());
}

extern const Feature blessingFeature{.initialData = blessingData};

}  // namespace korvadia::practice
