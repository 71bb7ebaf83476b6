/*
 * Keeps the troops that stand somewhere as rows of the table "units", each with a home and a
 * current town. The searches go through the whole table, and sums are made anew each time. station
 * and withdraw change the rows and tell the players; withdraw hands a group of guests to dissolve
 * when its last unit leaves.
 */
#include "practice/features/war/Troops.h"

#include <algorithm>

#include "practice/Kind.h"
#include "practice/Town.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/olympus/Olympus.h"

namespace korvadia::practice {

Record* townOrTemple(World& world, Id id) {
    if (Record* town = world.find("towns", id)) return town;
    Record* temple = world.find("temples", id);
    return temple ? &furnishTemple(world, *temple) : nullptr;
}

Id allianceFrom(World& world, Id town) {
    const Record* owner = world.find("players", ownerOf(world, town));
    return owner ? whole(*owner, "alliance_id") : 0;
}

// Looks only among towns, so a temple has no owner here, and allianceFrom finds no alliance for
// it.
Id ownerOf(World& world, Id id) {
    const Record* town = world.find("towns", id);
    return town ? whole(*town, "player_id") : 0;
}

// The pointers lead to the rows themselves, so they must not be used after their group is
// dissolved.
std::vector<Record*> groupsIn(World& world, Id town) {
    std::vector<Record*> groups;
    for (auto& [id, group] : world.table("units"))
        if (whole(group, "current_town_id") == town) groups.push_back(&group);
    return groups;
}

Troops troopsInTown(World& world, Id town) {
    Troops troops;
    for (const Record* group : groupsIn(world, town)) troops = troops + troopsAmong(*group);
    return troops;
}

Troops troopsOf(World& world, Id home) {
    Troops troops;
    for (const auto& [id, group] : world.table("units"))
        if (whole(group, "home_town_id") == home) troops = troops + troopsAmong(group);
    // Movements on their way home count too, as their origin stays the home. With 10 swords at
    // home, 5 in another town and 20 in an attack, the sum is 35.
    for (const char* table : {"movements", "takeovers", "spawn_runs"})
        for (const auto& [id, away] : world.table(table))
            if (whole(away, "origin_town_id") == home) troops = troops + troopsIn(away, "units");
    return troops;
}

void station(World& world, Id home, Id town, const Troops& troops) {
    if (troops.empty()) return;
    const std::vector<Record*> groups = groupsIn(world, town);
    // A group with militia is passed over, so that returning troops never mix with it; they get a
    // row of their own.
    const auto theirs = std::ranges::find_if(groups, [&](const Record* group) {
        return whole(*group, "home_town_id") == home && !group->contains("militia");
    });
    Record& group =
        theirs != groups.end() ? **theirs : world.add("units", {{"home_town_id", home}, {"current_town_id", town}});
    group = group + troops;
    tellUnits(world, group);
}

void withdraw(World& world, Record& group, const Troops& troops) {
    if (troops.empty()) return;
    // The caller has to make sure that the group has this many, as dismiss does; the subtraction
    // doesn't check it.
    for (const auto& [unit, count] : troops) group[unit] = whole(group, unit) - whole(troops, unit);
    // The row of a town's own units stays even when it is empty.
    if (troopsAmong(group).empty() && whole(group, "home_town_id") != whole(group, "current_town_id"))
        dissolve(world, whole(group, "id"));
    else
        tellUnits(world, group);
}

// The id must belong to an existing row. The row is taken out but kept in hand, as it still tells
// whom to inform; a player who is both owner and host is told once.
void dissolve(World& world, Id id) {
    const Record group = std::move(world.table("units").extract(id).mapped());
    const Id owner = ownerOf(world, whole(group, "home_town_id"));
    const Id host = ownerOf(world, whole(group, "current_town_id"));
    if (owner) world.gone(owner, "Units", id);
    if (host && host != owner) world.gone(host, "Units", id);
}

Record* heroOf(World& world, Id home, const Troops& troops) {
    const std::string type = heroAmong(troops);
    for (auto& [id, hero] : world.table("heroes"))
        if (text(hero, "type") == type && whole(hero, "player_id") == ownerOf(world, home)) return &hero;
    return nullptr;
}

// A hero who is with an army, is still being cured or is on the way to the town doesn't count.
Record* heroAtHome(World& world, Id town) {
    for (auto& [id, hero] : world.table("heroes"))
        if (whole(hero, "home_town_id") == town && !isWithArmy(hero) && !whole(hero, "cured_at") &&
            !whole(hero, "town_arrival_at"))
            return has(world, "heroes_enabled") ? &hero : nullptr;
    return nullptr;
}

Record levelsOf(const Record* hero) {
    return hero ? Record{{text(*hero, "type"), whole(*hero, "level", 1)}} : Record();
}

}  // namespace korvadia::practice
