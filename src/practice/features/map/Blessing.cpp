/*
 * Lets a player of a casual world keep the blessing on one town and move it to another after a
 * waiting time. The state is two fields of the player's row, "blessed_town_id" and
 * "blessing_free_at". The first data and the read call both send the record built from them, and
 * the move call writes them once its checks have passed. Until a town is chosen, the player's
 * first town counts as the blessed one.
 */
#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/features/map/Map.h"

namespace korvadia::practice {
namespace {

// Used for the lock itself and sent to the client as a constant, so both sides count the same
// days.
constexpr int blessingLockDays = 7;

// The player may move the blessing from "blessing_free_at" on.
Record blessingRecord(World& world, const Record& player) {
    const Id id = blessedTownOf(world, player);
    const Record* town = world.find("towns", id);
    // Without such a town the name is empty, but the record keeps its shape.
    return {{"town_id", id},
            {"cooldown_ends_at", whole(player, "blessing_free_at")},
            {"town_name", town ? text(*town, "name") : ""}};
}

void blessingData(const Visit& visit, Record& data) {
    // Other worlds get neither the model nor the constant.
    if (!has(visit.world, "casual_world")) return;
    data["blessed_town_model"] = blessingRecord(visit.world, visit.player);
    part(data, "constants")["casual_world"] = {{"blessing_cooldown_days", blessingLockDays}};
}

json::value readBlessing(const Visit& visit) {
    if (!has(visit.world, "casual_world")) throw Refusal("There is no blessing in this world.");
    return blessingRecord(visit.world, visit.player);
}

json::value moveBlessing(const Visit& visit) {
    const Record* town = visit.world.find("towns", whole(visit.params, "town_id"));
    if (!has(visit.world, "casual_world")) throw Refusal("There is no blessing in this world.");
    // The town was looked up before the checks, so it may be null until here; the lines below rely
    // on it.
    if (!town || whole(*town, "player_id") != visit.playerId()) throw Refusal("This is not your city.");
    // The move is allowed from the exact moment in "blessing_free_at" on, as only a later one
    // refuses.
    if (whole(visit.player, "blessing_free_at") > visit.world.now()) throw Refusal("The blessing cannot be moved yet.");
    // One takeover aimed at the town is enough to refuse, whoever leads it; its type only picks
    // the sentence.
    for (const auto& [id, takeover] : visit.world.table("takeovers"))
        if (whole(takeover, "target_town_id") == whole(*town, "id"))
            throw Refusal(text(takeover, "type") == "revolt" ? "A city in revolt cannot be blessed."
                                                             : "A besieged city cannot be blessed.");
    // Both fields are written after the last check, so a refused move changes nothing. A move at
    // moment t sets the next free moment to t plus seven days.
    visit.player["blessed_town_id"] = whole(*town, "id");
    visit.player["blessing_free_at"] = visit.world.now() + blessingLockDays * day;
    return nullptr;
}

const Call<Visit> blessingCalls[] = {
    {"ApiCasualWorldsBlessedTown.read", "", "town_id:int, cooldown_ends_at?:number, town_name:text", readBlessing},
    {"ApiCasualWorldsBlessedTown.setBlessedTown", "town_id:int", "", moveBlessing},
};

}  // namespace

Id blessedTownOf(World& world, const Record& player) {
    const std::vector<Id> towns = world.townsOf(whole(player, "id"));
    // The first town is only the fallback for a missing "blessed_town_id"; a player without towns
    // gets 0.
    return whole(player, "blessed_town_id", towns.empty() ? 0 : towns.front());
}

extern const Feature blessingFeature{.calls = blessingCalls, .initialData = blessingData};

}  // namespace korvadia::practice
