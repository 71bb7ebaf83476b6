/*
 * Lists a player's celebrations in the initial data and, when one is over, gives its town's owner
 * a culture point.
 */
#include "practice/Feature.h"
#include "practice/Town.h"

namespace korvadia::practice {
namespace {

void celebrationsData(const Visit& visit, Record& data) {
    data["celebrations"] = recordsOf(visit.world, "celebrations", visit.playerId());
}

void endCelebration(World& world, Id id) {
    // Taking the row out first keeps advance() from finding it again, even when the town or its
    // owner is gone. The point goes to whoever owns the town now.
    const Record celebration = std::move(world.table("celebrations").extract(id).mapped());
    const Record* town = world.find("towns", whole(celebration, "town_id"));
    Record* owner = town ? world.find("players", whole(*town, "player_id")) : nullptr;
    if (!owner) return;
    (*owner)["culture_points"] = whole(*owner, "culture_points") + 1;
    world.gone(whole(*owner, "id"), "Celebration", id);
}

const Due celebrationDues[] = {
    {"celebrations", [](const Record& celebration) { return whole(celebration, "finished_at"); }, endCelebration}};

}  // namespace

extern const Feature celebrationFeature{.dues = celebrationDues, .initialData = celebrationsData};

}  // namespace korvadia::practice
