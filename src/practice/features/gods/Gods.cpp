/*
 * Changes the god of a town and gives the client its first data on gods and powers. A change runs
 * in a fixed order: checks, favor brought up to date under the old god, loss of that god's favor
 * and creatures, the new name in the town's record, and last the news to the client. The initial
 * data is built afresh from the rule tables, with the world's settings deciding which gods are
 * available.
 */
#include "practice/rules/Gods.h"

#include "practice/Feature.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Troops.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

// Works by elimination on its own copy: whatever has no god, or another one, is erased, and then
// the hero. Of 10 ordinary units, 5 creatures of the god and a hero, the 5 creatures are left.
Troops creaturesAmong(Troops troops, std::string_view god) {
    for (const UnitRule& unit : unitRules())
        if (!unit.god || unit.god != god) troops.erase(unit.id);
    troops.erase(heroAmong(troops));
    return troops;
}

// The god's creatures leave the town, and all places where it has stationed them. Those on their way stay.
void dismissCreatures(World& world, Id home, std::string_view god) {
    // The groups are gathered before the first one is withdrawn, so that a change withdraw makes
    // to the table cannot disturb the walk over it.
    std::vector<Record*> groups;
    for (auto& [id, group] : world.table("units"))
        if (whole(group, "home_town_id") == home) groups.push_back(&group);
    for (Record* group : groups) withdraw(world, *group, creaturesAmong(troopsAmong(*group), god));
}

// The checks of this function stand before its first change, so a refusal by one of them leaves
// town and favor as they were.
json::value changeGod(const Visit& visit) {
    Record& town = visit.town();
    const std::string god = text(visit.params, "god_id"), old = text(town, "god");
    if (levelOf(town, "temple") < 1) throw Refusal("There is no temple to worship in.");
    if (!isOffered(visit.world, god)) throw Refusal("Nobody knows this god.");
    if (god == old) throw Refusal("This city worships this god already.");
    if (siegeOf(visit.world, whole(town, "id"))) throw Refusal("A city that is being conquered cannot change its god.");

    godsRecord(visit.world, visit.player);  // first, as the favor until now comes from the old god
    // A town that chooses its first god has no favor to lose and no creatures to send away.
    if (!old.empty()) {
        part(visit.player, "favor")[old] = 0;
        dismissCreatures(visit.world, whole(town, "id"), old);
    }
    town["god"] = god;
    tellTown(visit.world, town);
    tellGods(visit.world, visit.player);
    return nullptr;
}

void godsData(const Visit& visit, Record& data) {
    Record gods, powers;
    json::array available, order;
    for (const GodRule& god : godRules()) {
        // Rules without a god have a null pointer there, which must be tested before a string_view
        // is made of it.
        json::array own, units;
        for (const PowerRule& power : powerRules())
            if (power.god && std::string_view(power.god) == god.id) own.emplace_back(power.id);
        for (const UnitRule& unit : unitRules())
            if (unit.god && std::string_view(unit.god) == god.id) units.push_back(Record{{"id", unit.id}});
        gods[god.id] = {
            {"id", god.id}, {"name", god.name}, {"description", god.description}, {"powers", own}, {"units", units}};
        // A god that this world doesn't offer is still described in data_gods, but is left out of
        // available_gods.
        if (isOffered(visit.world, god.id)) available.emplace_back(god.id);
    }
    for (const PowerRule& power : powerRules()) {
        order.emplace_back(power.id);
        powers[power.id] = powerRecord(power);
    }
    data["data_powers"] = powers;
    data["powers_map"] = order;
    data["data_gods"] = gods;
    data["available_gods"] = available;
    data["player_gods"] = godsRecord(visit.world, visit.player);
}

const Call<Visit> godCalls[] = {
    {"ApiBuildingTemple.changeGod", "god_id:text", "", changeGod},
};

}  // namespace

extern const Feature godFeature{.calls = godCalls, .initialData = godsData};

}  // namespace korvadia::practice
