// What a player may know about any town, and the towns that alliances have reserved.

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/map/Reservations.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {

namespace {

// The most entries that a town's attack log sends.
constexpr std::size_t attacksInLog = 10;

// The reference leads into the table, so a change through it changes the world. Unknown ids are
// refused here, and callers need no check of their own.
Record& townCalled(World& world, Id id) {
    Record* town = world.find("towns", id);
    if (!town) throw Refusal("There is no such city.");
    return *town;
}

Record idAndName(const Record& record) { return {{"id", whole(record, "id")}, {"name", text(record, "name")}}; }

// Only reports that the given player owns count, so two players may see different logs for the
// same town.
json::array attackLog(World& world, Id player, Id town) {
    std::vector<const Record*> reports;
    for (const auto& [id, report] : world.table("reports"))
        if (whole(report, "player_id") == player && whole(report, "target_town_id") == town) reports.push_back(&report);
    // Sorted from old to new and then read from the back, so the newest come first. With moments
    // 5, 9 and 9, the log has the later of the two 9s, the other 9, then 5. With more than ten
    // reports, the oldest drop out.
    std::ranges::stable_sort(reports, {}, [](const Record* report) { return whole(*report, "created_at"); });
    json::array log;
    for (auto report = reports.rbegin(); report != reports.rend() && log.size() < attacksInLog; ++report)
        log.push_back(reportEntry(**report));
    return log;
}

// Expects a record from reservationSeenBy(): either empty or with all its fields, which is why
// at() can be used without checks.
Record reservationInfo(const Record& seen) {
    if (seen.empty()) return {{"state", "free"}};
    Record data{{"id", seen.at("id")}};
    // With a holder, player and alliance are sent by id and name. A town that is only on an
    // alliance's list sends just the "alliance_id".
    if (whole(seen, "player_id")) {
        data["player"] = {{"id", seen.at("player_id")}, {"name", seen.at("player_name")}};
        data["alliance"] = {{"id", seen.at("alliance_id")}, {"name", seen.at("alliance_name")}};
    } else {
        data["alliance_id"] = seen.at("alliance_id");
    }
    return {{"state", seen.at("state")}, {"type", seen.at("type")}, {"data", data}};
}

// Replaces the zeros that townInfo() has put in. Without an alliance the "ally" key stays away and
// "ally_points" remains 0.
void addOwner(World& world, const Record& owner, Record& info) {
    info["player"] = idAndName(owner);
    info["player_rank"] = rankOf(world, whole(owner, "id"));
    info["player_points"] = pointsOfPlayer(world, whole(owner, "id"));
    const Record* alliance = allianceOf(world, owner);
    if (!alliance) return;
    info["ally"] = idAndName(*alliance);
    info["ally_points"] = pointsOfAlliance(world, whole(*alliance, "id"));
}

json::value townInfo(const Visit& visit) {
    World& world = visit.world;
    const Id id = whole(visit.params, "target_id");
    // Refuses an unknown town before anything is read from it.
    const Record& town = townCalled(world, id);
    const Island& island = world.sea().island(whole(town, "island_id"));
    const MapPoint place = placeOf(world, town);
    // The ranks and points start at 0, so they are there even for a town without an owner.
    Record info{{"town",
                 {{"id", id},
                  {"name", text(town, "name")},
                  {"points", pointsOf(town)},
                  {"abs_x", place.x},
                  {"abs_y", place.y},
                  {"island_x", island.column},
                  {"island_y", island.row}}},
                {"island_id", island.id},
                {"sea", island.sea()},
                {"player_rank", 0},
                {"player_points", 0},
                {"ally_points", 0},
                {"reservation", reservationInfo(reservationSeenBy(world, visit.player, id))}};
    if (const Record* owner = world.find("players", whole(town, "player_id"))) addOwner(world, *owner, info);
    // Without the curator the key is missing, which differs from an empty log.
    if (hasAdvisor(world, visit.player, "curator")) info["last_attacks"] = attackLog(world, visit.playerId(), id);
    return info;
}

// Reservations

const Record& reservingAlliance(const Visit& visit) {
    const Record* alliance = allianceOf(visit.world, visit.player);
    if (!alliance) throw Refusal("Only members of an alliance can reserve a city.");
    // A missing "player_id" means the caller; any other player's id is refused, even that of a
    // fellow member.
    if (whole(visit.params, "player_id", visit.playerId()) != visit.playerId())
        throw Refusal("You can reserve a city only for yourself.");
    return *alliance;
}

Record& reservationCalled(const Visit& visit) {
    Record* row = visit.world.find("reservations", whole(visit.params, "reservation_id"));
    // The row must be the one that the caller is shown for this town. A row of a foreign alliance
    // is refused as if it did not exist, and so is a partner's row when the own alliance has one
    // for the same town.
    if (!row || whole(reservationSeenBy(visit.world, visit.player, whole(*row, "town_id")), "id") != whole(*row, "id"))
        throw Refusal("There is no such reservation.");
    return *row;
}

// The town's chunk, as two lists with one number each, because the answers declare them as lists.
Record chunksOfTown(World& world, Id town) {
    const MapPoint place = placeOf(world, townCalled(world, town));
    return {{"chunks_x", json::array{place.chunkX()}}, {"chunks_y", json::array{place.chunkY()}}};
}

// Makes the reservation the caller's. If the caller's alliance has no row, creates one.
json::value reserveForCaller(const Visit& visit, Id town, Record* row) {
    // All the checks come before a row is added or changed, so a refusal leaves the table as it
    // was.
    const Record& alliance = reservingAlliance(visit);
    if (whole(townCalled(visit.world, town), "player_id") == visit.playerId())
        throw Refusal("You cannot reserve your own city.");
    // A row with a holder is refused whoever the holder is: the caller, a fellow member or a
    // partner.
    if (row && whole(*row, "player_id")) throw Refusal("This city is already reserved.");
    // A row without an "alliance_id" counts as the own alliance's and is taken over. A partner's
    // row is left alone and a new one is added: if a partner has the town on its list as row 4,
    // row 4 stays and the caller gets a row of their own.
    if (!row || whole(*row, "alliance_id", whole(alliance, "id")) != whole(alliance, "id"))
        row = &visit.world.add("reservations", {{"town_id", town}});
    (*row)["alliance_id"] = whole(alliance, "id");
    (*row)["player_id"] = visit.playerId();

    Record data = chunksOfTown(visit.world, town);
    data.insert({{"id", whole(*row, "id")},
                 {"town_id", town},
                 {"reservation_player_id", visit.playerId()},
                 {"reservation_player_name", text(visit.player, "name")},
                 {"reservation_player_alliance_id", whole(alliance, "id")},
                 {"reservation_player_alliance_name", text(alliance, "name")}});
    return {{"reservation_data", data}};
}

json::value addTownReservation(const Visit& visit) {
    const Id town = whole(visit.params, "town_id");
    // If the caller is shown no reservation, the lookup finds no row, and reserveForCaller() adds
    // one.
    const Id known = whole(reservationSeenBy(visit.world, visit.player, town), "id");
    return reserveForCaller(visit, town, visit.world.find("reservations", known));
}

json::value assignReservation(const Visit& visit) {
    // The row may be a partner's entry without a holder; reserveForCaller() then creates a new row
    // instead of changing this one.
    Record& row = reservationCalled(visit);
    return reserveForCaller(visit, whole(row, "town_id"), &row);
}

json::value deleteTownReservation(const Visit& visit) {
    const Record& row = reservationCalled(visit);
    // Members of the same alliance see each other's reservations, but only the holder may delete
    // one. An entry without a holder cannot be deleted here either.
    if (whole(row, "player_id") != visit.playerId()) throw Refusal("You can delete only your own reservations.");
    // The chunks are worked out before the row is erased, because the reference to it is no longer
    // valid afterwards.
    const Record chunks = chunksOfTown(visit.world, whole(row, "town_id"));
    visit.world.table("reservations").erase(whole(row, "id"));
    return {{"reservation_data", chunks}};
}

// Which of a player's towns the caller's own alliance has reserved.
json::value reservedTowns(const Visit& visit) {
    json::array towns;
    for (const Id town : visit.world.townsOf(whole(visit.params, "player_id"))) {
        const Record seen = reservationSeenBy(visit.world, visit.player, town);
        // Leaves out towns that are merely on the list, which have the state "added", and those
        // held by partners. As an own row wins over a partner's, a partner's reservation cannot
        // hide one of the own alliance.
        if (text(seen, "state") == "reserved" && text(seen, "type") != "pact") towns.push_back(town);
    }
    return towns;
}

// Shared by adding and assigning, as both answer through reserveForCaller().
constexpr const char* reservedAnswer =
    "reservation_data(id:int, town_id:int, reservation_player_id:int, reservation_player_name:text, "
    "reservation_player_alliance_name:text, reservation_player_alliance_id:int, chunks_x[]:int, chunks_y[]:int)";

const Call<Visit> townInfoCalls[] = {
    {"ApiTownInfo.getInfo",
     "target_id:int",
     "town(id:int, name:text, points:int, abs_x:int, abs_y:int, island_x:int, island_y:int), island_id:int, sea:int, "
     "player?(id:int, name:text), player_rank:int, player_points:int, ally?(id:int, name:text), ally_points:int, "
     "last_attacks?[](id:int, subject:prose, type:text, timestamp:int, fight_result_dot:text, status:text, "
     "report_class:text, public_id:text|null), reservation(state:text=free|added|reserved, type?:text=own|ally|pact, "
     "data?(id:int, player?(id:int, name:text), alliance?(id:int, name:text), alliance_id?:int))",
     townInfo,
     {.version = 3}},
    {"ApiTownReservation.addTownReservation", "town_id:int, player_id:int", reservedAnswer, addTownReservation},
    {"ApiTownReservation.assignPlayerToReservation", "player_id:int, reservation_id:int", reservedAnswer,
     assignReservation},
    {"ApiTownReservation.deleteTownReservation", "reservation_id:int",
     "reservation_data(chunks_x[]:int, chunks_y[]:int)", deleteTownReservation},
    {"ApiTownReservation.getReservedTownIds", "player_id:int", "[]:int", reservedTowns},
};

}  // namespace

// Looks through all reservations for this town. A partner's row is remembered while the search
// goes on, and the first row of the own alliance replaces it and ends the search. With a partner's
// row 3 and an own row 8 the result is 8; with partners' rows only, it is the last one in the
// table.
Record reservationSeenBy(World& world, const Record& player, Id town) {
    const Record* own = allianceOf(world, player);
    Record seen;
    for (const auto& [id, row] : world.table("reservations")) {
        // A player without an alliance sees no reservation, so every row is skipped and the result
        // stays empty.
        if (!own || whole(row, "town_id") != town) continue;
        // A row without an "alliance_id" is read as one of the viewer's own alliance.
        const Id allianceId = whole(row, "alliance_id", whole(*own, "id")), holderId = whole(row, "player_id");
        const bool isPact = allianceId != whole(*own, "id");
        // Rows of alliances that are neither the own one nor a partner are passed over.
        if (isPact && !std::ranges::count(partnersOf(world, whole(*own, "id")), allianceId)) continue;
        const Record *holder = world.find("players", holderId), *alliance = world.find("alliances", allianceId);
        // The type depends on who is looking: the same row is "own" to its holder, "ally" to
        // fellow members and "pact" to partners. The state depends only on whether there is a
        // holder.
        seen = {{"id", id},
                {"state", holderId ? "reserved" : "added"},
                {"type", isPact                            ? "pact"
                         : holderId == whole(player, "id") ? "own"
                                                           : "ally"},
                {"player_id", holderId},
                {"player_name", holder ? text(*holder, "name") : ""},
                {"alliance_id", allianceId},
                {"alliance_name", alliance ? text(*alliance, "name") : ""}};
        if (!isPact) break;
    }
    return seen;
}

extern const Feature townInfoFeature{.calls = townInfoCalls};

}  // namespace korvadia::practice
