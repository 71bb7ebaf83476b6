/*
 * Lets a town change its god and describes gods and powers in the initial data. changeGod() makes
 * its checks before it touches anything, so a refused call leaves town and favor as they were;
 * after a change it tells the player about both the town and his gods.
 */
#include "practice/rules/Gods.h"

#include <algorithm>

#include "practice/Favor.h"
#include "practice/Feature.h"
#include "practice/Town.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

json::value changeGod(const Visit& visit) {
    const std::string god = text(visit.params, "god_id");
    if (levelOf(visit.town(), "temple") < 1) throw Refusal("There is no temple to worship in.");
    if (!isOffered(visit.world, god)) throw Refusal("Nobody knows this god.");
    godsRecord(visit.world, visit.player);  // the favor so far belongs to the old god
    visit.town()["god"] = god;
    tellTown(visit.world, visit.town());
    tellGods(visit.world, visit.player);
    return nullptr;
}

void godsData(const Visit& visit, Record& data) {
    Record gods, powers;
    json::array available, order;
    for (const GodRule& god : godRules()) {
        json::array own, units;
        // A power or unit may have no god. The pointer must be tested before it becomes a
        // string_view, which can't be made from null. Such a power is in no god's list but still
        // gets its entry in "data_powers".
        for (const PowerRule& power : powerRules())
            if (power.god && std::string_view(power.god) == god.id) own.emplace_back(power.id);
        for (const UnitRule& unit : unitRules())
            if (unit.god && std::string_view(unit.god) == god.id) units.push_back(Record{{"id", unit.id}});
        gods[god.id] = {
            {"id", god.id}, {"name", god.name}, {"description", god.description}, {"powers", own}, {"units", units}};
        // Every god is described, but only those offered in this world can be chosen, by the same
        // test as in changeGod().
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
    data["casted_powers"] = recordsOf(visit.world, "casted_powers", visit.playerId());
}

const Call<Visit> godCalls[] = {
    {"ApiBuildingTemple.changeGod", "god_id:text", "", changeGod},
};

}  // namespace

extern const Feature godFeature{.calls = godCalls, .initialData = godsData};

}  // namespace korvadia::practice
