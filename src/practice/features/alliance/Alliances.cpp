#include "practice/Alliances.h"

#include "practice/Feature.h"
#include "practice/Player.h"

namespace korvadia::practice {

namespace {

void alliancesData(const Visit& visit, Record& data) {
    Record* alliance = allianceOf(visit.world, visit.player);
    for (const char* relation : {"partners", "enemies"})
        data[relation] = alliance ? list(*alliance, relation) : json::array();
}

}  // namespace

void foundUsualAlliances(World& world) {
    constexpr struct {
        const char* name;
        Id partner, enemy;
    } usual[usualAlliances] = {
        {"League of Delos", 2, 3}, {"Sons of Herakles", 1, 4}, {"Bronze Shields", 4, 1}, {"Wine-Dark Sails", 3, 2}};
    for (Id id = 1; const auto& [name, partner, enemy] : usual) {
        world.table("alliances")
            .try_emplace(
                id,
                Record{
                    {"id", id}, {"name", name}, {"partners", json::array{partner}}, {"enemies", json::array{enemy}}});
        ++id;
    }
}

Record* allianceOf(World& world, const Record& player) { return world.find("alliances", whole(player, "alliance_id")); }

std::vector<Id> membersOf(World& world, Id alliance) {
    std::vector<Id> members;
    for (const auto& [id, player] : world.table("players"))
        if (whole(player, "alliance_id") == alliance) members.push_back(id);
    return members;
}

std::int64_t pointsOfAlliance(World& world, Id alliance) {
    std::int64_t points = 0;
    for (const Id member : membersOf(world, alliance)) points += pointsOfPlayer(world, member);
    return points;
}

bool areAllied(World& world, const Record& player, Id other) {
    const Record* them = world.find("players", other);
    return them && them != &player && whole(player, "alliance_id") &&
           whole(*them, "alliance_id") == whole(player, "alliance_id");
}

void changeAlliance(World& world, Record& player, Id alliance) {
    player["alliance_id"] = alliance;
    player.erase("alliance_rights");
    tellPlayer(world, player);
}

extern const Feature allianceFeature{.initialData = alliancesData};

}  // namespace korvadia::practice
