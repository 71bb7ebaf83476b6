/*
 * Answers calls for a player's profile and saves the profile text. profileOf looks up a player by
 * id and adds the towns with their points, while ownProfile describes the visitor and needs no
 * lookup. Both begin with the record from allianceIn and insert the rest, asking for rank and
 * points on each call. editProfile writes the text that both later read.
 */
#include "core/Text.h"
#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"

namespace korvadia::practice {

namespace {

// The prefix lets both profiles share this: "player_alliance_" gives player_alliance_id and
// player_alliance_name. Without an alliance the id is 0 and the name null, as the answers declare.
Record allianceIn(World& world, const Record& player, const std::string& prefix) {
    const Record* alliance = allianceOf(world, player);
    return {{prefix + "id", alliance ? whole(*alliance, "id") : 0},
            {prefix + "name", alliance ? json::value(text(*alliance, "name")) : json::value()}};
}

json::value profileOf(const Visit& visit) {
    World& world = visit.world;
    const Id id = whole(visit.params, "player_id");
    const Record* player = world.find("players", id);
    // The id comes from the caller, so it may belong to nobody.
    if (!player) throw Refusal("This player has left the world.");
    json::array towns;
    for (const Id town : world.townsOf(id)) {
        const Record& record = world.get("towns", town);
        towns.push_back(Record{{"id", town}, {"name", text(record, "name")}, {"points", pointsOf(record)}});
    }
    Record profile = allianceIn(world, *player, "player_alliance_");
    // The image is true or null, whereas has_emblem gives the same flag as true or false.
    profile.insert({{"player_id", id},
                    {"player_name", text(*player, "name")},
                    {"player_image", flag(*player, "image") ? json::value(true) : json::value()},
                    {"player_rank", {{"rank", rankOf(world, id)}, {"points", pointsOfPlayer(world, id)}}},
                    {"player_towns", towns},
                    {"has_emblem", flag(*player, "image")},
                    {"profile_text", text(*player, "profile")}});
    return profile;
}

json::value ownProfile(const Visit& visit) {
    Record profile = allianceIn(visit.world, visit.player, "alliance_");
    profile.insert({{"has_emblem", flag(visit.player, "image")},
                    {"count_cities", visit.world.townsOf(visit.playerId()).size()},
                    {"player_rank", rankOf(visit.world, visit.playerId())},
                    {"player_points", pointsOfPlayer(visit.world, visit.playerId())},
                    {"profile_text", text(visit.player, "profile")}});
    return profile;
}

json::value editProfile(const Visit& visit) {
    // The limit also stands in the refusal and in that sentence's German pair, so they change
    // together.
    constexpr std::size_t longest = 1000;
    const std::string written = text(visit.params, "profile_text");
    if (textLength(written) > longest) throw Refusal("Your text is too long. It may have 1000 characters.");
    // Reached only within the limit, so a refused text leaves the old one in place.
    visit.player["profile"] = written;
    return nullptr;
}

const Call<Visit> profileCalls[] = {
    {"ApiPlayer.getPlayerProfile",
     "player_id:int",
     "player_name:text, player_id:int, player_image:any, player_rank(rank:int, points:int), player_alliance_id:int, "
     "player_alliance_name:text|null, player_towns[](id:int, name:text, points:int), has_emblem:bool, "
     "profile_text:text",
     profileOf,
     {.version = 3}},
    {"ApiPlayerProfile.getExtendedData", "",
     "has_emblem:bool, alliance_id:int, alliance_name:text|null, count_cities:int, player_rank:int, player_points:int, "
     "profile_text:text",
     ownProfile},
    {"ApiPlayerProfile.edit", "profile_text:text", "", editProfile},
};

}  // namespace

extern const Feature profilesFeature{.calls = profileCalls};

}  // namespace korvadia::practice
