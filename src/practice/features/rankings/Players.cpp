/*
 * Describes a player to the client: alliance and rights, points, rank and awards. playersData
 * fills the initial data and stores the rank it sent in the player's record. watchRank, the
 * feature's keepUp, compares that stored rank with the present one and sends a message when they
 * differ, so it depends on the initial data having been given. tellPlayer and grantAward send
 * changes when other code calls them.
 */
#include <algorithm>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Rankings.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"

namespace korvadia::practice {

namespace {

constexpr const char* clientsRights[] = {"founder", "leader",    "diplomacy",      "forum_mod",
                                         "invite",  "mass_mail", "internal_forum", "reservationtool_admin"};

// Without an alliance the id stays null, and neither name nor rights are in the record.
Record playerRecord(World& world, Record& player) {
    Record record{{"alliance_id", nullptr}};
    for (const char* artifact : {"domination_artifact_unlocked", "olympus_artifact_unlocked"})
        record[artifact] = flag(player, artifact);
    if (const Record* alliance = allianceOf(world, player)) {
        record["alliance_id"] = whole(*alliance, "id");
        record["alliance_name"] = text(*alliance, "name");
        Record& rights = part(record, "alliance_rights");
        for (const char* right : clientsRights) rights[right] = hasRight(player, right);
        // Must follow the loop, which has set both keys to the plain right already.
        rights["invite"] = mayRecruit(player);
        rights["diplomacy"] = mayNegotiate(player);
    }
    return record;
}

// Tells the player a new rank. The record keeps the rank that was told last.
void watchRank(const Visit& visit) {
    const Id id = visit.playerId();
    // A stored rank of 0 means that none was sent yet, so the ranking isn't computed; 12 stored
    // and 11 now sends 11.
    const std::int64_t known = whole(visit.player, "rank"), rank = known ? rankOf(visit.world, id) : known;
    if (rank == known) return;
    visit.player["rank"] = rank;
    visit.world.changed(id, "PlayerRanking", id, {{"player_id", id}, {"rank", rank}});
}

void playersData(const Visit& visit, Record& data) {
    Record player = playerRecord(visit.world, visit.player);
    player["id"] = visit.playerId();
    player["player_game_phase"] = 1;
    data["player"] = std::move(player);

    // Storing the rank here starts the watch in watchRank.
    data["rank"] = visit.player["rank"] = rankOf(visit.world, visit.playerId());

    json::array awards;
    for (const json::value& award : list(visit.player, "awards")) awards.push_back(Record{{"award_id", award}});
    data["player_awards"] = std::move(awards);
}

}  // namespace

void tellPlayer(World& world, Record& player) {
    world.changed(whole(player, "id"), "Player", whole(player, "id"), playerRecord(world, player));
}

std::int64_t pointsOfPlayer(World& world, Id player) {
    std::int64_t points = 0;
    for (const Id town : world.townsOf(player)) points += pointsOf(world.get("towns", town));
    return points;
}

std::int64_t rankOf(World& world, Id player) { return rankIn(playersByMerit(world), player); }

void grantAward(World& world, Record& player, std::string_view award) {
    json::array& awards = list(player, "awards");
    // An award the player has already is neither stored nor told twice.
    if (std::ranges::count(awards, json::value(award))) return;
    awards.emplace_back(award);
    // The new id serves the message; the player's record keeps the bare award.
    const Id id = world.newId();
    world.changed(whole(player, "id"), "PlayerAward", id, {{"id", id}, {"award_id", award}});
}

extern const Feature playerFeature{.initialData = playersData, .keepUp = watchRank};

}  // namespace korvadia::practice
