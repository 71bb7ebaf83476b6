/*
 * Describes the unit types and the troops a player has a stake in, for the data he starts with.
 * unitsData turns each rule into a record through unitData and sorts its id by kind, then divides
 * the stored groups into the player's own and those that support him.
 */
#include "practice/rules/Units.h"

#include "practice/Town.h"
#include "practice/features/Features.h"

namespace korvadia::practice {
namespace {

// Classes a unit by whether attack or defence is more than twice the other. With attack 5 and
// defences of 14, 8 and 30, the mean is 52 / 3 = 17, which exceeds 10, so it is "function_def".
// Exactly twice still counts as both. Ships are judged by blunt alone.
const char* usedFor(const UnitRule& unit) {
    if (unit.attack == 0) return "function_none";
    const int defence = unit.kind == UnitKind::Naval ? unit.blunt : (unit.blunt + unit.sharp + unit.distance) / 3;
    if (unit.attack > 2 * defence) return "function_off";
    return defence > 2 * unit.attack ? "function_def" : "function_both";
}

Record unitData(const UnitRule& unit) {
    Record buildings;
    // A god's units need the temple, whatever their kind. At level 0 this adds no building.
    if (unit.level > 0)
        buildings[unit.god ? "temple" : unit.kind == UnitKind::Naval ? "docks" : "barracks"] = unit.level;
    // A god's ship needs the docks besides the temple, at level 1.
    if (unit.god && unit.kind == UnitKind::Naval) buildings["docks"] = 1;
    json::array abilities, researches;
    if (unit.ability) abilities.emplace_back(unit.ability);
    if (unit.research) researches.emplace_back(unit.research);

    // A unit that takes no population still gives 1 kill point. Units without a god have null as
    // god_id.
    Record data{{"name_plural", unit.name},
                {"description", std::string(unit.name) + " in your service."},
                {"passive", ""},
                {"god_id", unit.god ? json::value(unit.god) : json::value()},
                {"unit_function", usedFor(unit)},
                {"special_abilities", abilities},
                {"resources", asRecord(unit.cost)},
                {"favor", unit.favor},
                {"population", unit.population},
                {"speed", unit.speed},
                {"attack", unit.attack},
                {"kill_points", std::max(1, unit.population)},
                {"research_dependencies", researches},
                {"building_dependencies", buildings}};
    // Militia gets neither block, just the common fields above.
    if (unit.kind == UnitKind::Ground) {
        // The ability may be null, so that is tested first. The string_view makes this a
        // comparison of text and not of pointers.
        const bool isFlying = unit.ability && std::string_view(unit.ability) == "flying";
        data["attack_type"] = unit.attackType;
        data["booty"] = unit.carries;
        data["def_hack"] = unit.blunt;
        data["def_pierce"] = unit.sharp;
        data["def_distance"] = unit.distance;
        data["flying"] = isFlying;
        data["infantry"] = !unit.god && unit.population == 1;
    } else if (unit.kind == UnitKind::Naval) {
        // The same carries is booty for land units and room for passengers on ships; a ship with
        // none is no transport.
        data["capacity"] = unit.carries;
        data["defense"] = unit.blunt;
        data["transport"] = unit.carries > 0;
    }
    return data;
}

void unitsData(const Visit& visit, Record& data) {
    Record rules;
    // Indexed by the number of the UnitKind, so its values have to stay within 0 to 2.
    json::array maps[3];
    for (const UnitRule& unit : unitRules()) {
        rules[unit.id] = unitData(unit);
        maps[int(unit.kind)].emplace_back(unit.id);
    }
    // The key says which end of a group to look at, its home or where it stands. A missing town is
    // nobody's.
    const auto isOwn = [&](const Record& units, const char* key) {
        const Record* town = visit.world.find("towns", whole(units, key));
        return town && whole(*town, "player_id") == visit.playerId();
    };
    json::array own, supporting;
    for (const auto& [id, units] : visit.world.table("units")) {
        // Home is tested first, so a group moved between two of the player's towns is listed once,
        // as his own. Troops on their way home are also found here.
        if (isOwn(units, "home_town_id"))
            own.push_back(unitsRecord(visit.world, units));
        else if (isOwn(units, "current_town_id"))
            supporting.push_back(unitsRecord(visit.world, units));
    }
    data["data_units"] = rules;
    data["militia_units_map"] = maps[int(UnitKind::Militia)];
    data["ground_units_map"] = maps[int(UnitKind::Ground)];
    data["naval_units_map"] = maps[int(UnitKind::Naval)];
    data["town_units"] = own;
    data["supporting_units"] = supporting;
    data["unit_orders"] = recordsOf(visit.world, "unit_orders", visit.playerId());
}

}  // namespace

const Feature unitFeature{.initialData = unitsData};

}  // namespace korvadia::practice
