/*
 * Turns the unit rules into data for the client and runs recruitment from order to finished unit.
 * Recruit works out price, time and highest amount for one unit in one town; recruitList shows
 * these numbers, and recruit enforces them before it takes payment and places an order. Placed
 * orders stay in the recruiting table, where nextUnit says when the next unit is due and
 * finishUnit moves one unit from the order to the garrison. Cancelling pays the stored refund for
 * units not yet delivered, and buying delivers the rest at once. These steps share units_left,
 * which counts down as units arrive.
 */
#include "practice/rules/Units.h"

#include <algorithm>
#include <cmath>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/events/Events.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {
namespace {

// The limit applies to orders already waiting: recruit accepts a seventh order and refuses the
// eighth.
constexpr std::size_t longestLine = 7;

// Compares attack with one defence value: blunt for ships, otherwise the rounded-down average of
// the three kinds. One side must be more than double the other to count as specialised. With blunt
// 6, sharp 5 and distance 4 the defence is 5, so attack 10 still gives function_both and attack 11
// gives function_off. The test for attack 0 comes first, as such a unit would otherwise pass for a
// defender.
const char* usedFor(const UnitRule& unit) {
    if (unit.attack == 0) return "function_none";
    const int defence = unit.kind == UnitKind::Naval ? unit.blunt : (unit.blunt + unit.sharp + unit.distance) / 3;
    if (unit.attack > 2 * defence) return "function_off";
    return defence > 2 * unit.attack ? "function_def" : "function_both";
}

const char* schoolOf(const UnitRule& unit) { return unit.kind == UnitKind::Naval ? "docks" : "barracks"; }

// A unit with a god takes its level from the temple instead of the barracks or docks. A god's ship
// needs docks of level 1 besides, because its level says nothing about them. Level 0 adds no entry
// for the school or temple.
Record neededBuildings(const UnitRule& unit) {
    Record needed;
    if (unit.level > 0) needed[unit.god ? "temple" : schoolOf(unit)] = unit.level;
    if (unit.god && unit.kind == UnitKind::Naval) needed["docks"] = 1;
    return needed;
}

// Fields up to building_dependencies are common to the three kinds. Militia gets no more than
// those, while ground units and ships get different names for their defence and for what they
// carry.
Record unitData(const UnitRule& unit) {
    json::array abilities, researches;
    if (unit.ability) abilities.emplace_back(unit.ability);
    if (unit.research) researches.emplace_back(unit.research);

    // A missing god becomes a JSON null, and a unit without population still counts for one kill
    // point.
    Record data{{"name_plural", unit.name},
                {"description", descriptionOf(unit)},
                {"passive", unit.passive},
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
                {"building_dependencies", neededBuildings(unit)}};
    if (unit.kind == UnitKind::Ground) {
        const bool isFlying = unit.ability && std::string_view(unit.ability) == "flying";
        data["attack_type"] = unit.attackType;
        data["booty"] = unit.carries;
        data["def_hack"] = unit.blunt;
        data["def_pierce"] = unit.sharp;
        data["def_distance"] = unit.distance;
        data["flying"] = isFlying;
        data["infantry"] = !unit.god && unit.population == 1;
    } else if (unit.kind == UnitKind::Naval) {
        data["capacity"] = unit.carries;
        data["defense"] = unit.blunt;
        data["transport"] = unit.carries > 0;
    }
    return data;
}

// A world's file writes these as "feature_blocks": [{"town": 0, "feature_type": "instant_buy", "ends_in": 600}].
json::array featureBlocks(const Visit& visit) {
    // The stored starts_at and ends_at go out as blocked_from and blocked_until, so a change on
    // either side has to keep this mapping.
    json::array blocks;
    for (const auto& [id, block] : visit.world.table("feature_blocks"))
        if (whole(block, "player_id") == visit.playerId())
            blocks.push_back({{"id", id},
                              {"feature_type", text(block, "feature_type")},
                              {"town_id", whole(block, "town_id")},
                              {"blocked_from", whole(block, "starts_at")},
                              {"blocked_until", whole(block, "ends_at")}});
    return blocks;
}

void unitsData(const Visit& visit, Record& data) {
    Record rules;
    // The kind's number is the index here, so the enum values must stay within 0 to 2.
    json::array maps[3];
    for (const UnitRule& unit : unitRules()) {
        rules[unit.id] = unitData(unit);
        maps[int(unit.kind)].emplace_back(unit.id);
    }
    // A record whose town no longer exists counts as not owned, which keeps such leftovers out of
    // both lists.
    const auto isOwn = [&](const Record& units, const char* key) {
        const Record* town = visit.world.find("towns", whole(units, key));
        return town && whole(*town, "player_id") == visit.playerId();
    };
    json::array own, supporting;
    for (const auto& [id, units] : visit.world.table("units")) {
        // The home town decides first: a player's own group is listed under town_units even while
        // it stands in another of the player's towns. What remains in the player's towns comes
        // from others and is support. Without the else, a group at home would be in both lists.
        if (isOwn(units, "home_town_id"))
            own.push_back(unitsRecord(visit.world, units));
        else if (isOwn(units, "current_town_id"))
            supporting.push_back(unitsRecord(visit.world, units));
    }
    // Travelling troops are added to the same list as standing ones, so units on the road don't
    // vanish from the client's data. Movements without units are passed over.
    for (const auto& [id, movement] : visit.world.table("movements"))
        if (movement.contains("units") && isOwn(movement, "origin_town_id"))
            own.push_back(travellersRecord(visit.world, movement));
    data["data_units"] = rules;
    data["militia_units_map"] = maps[int(UnitKind::Militia)];
    data["ground_units_map"] = maps[int(UnitKind::Ground)];
    data["naval_units_map"] = maps[int(UnitKind::Naval)];
    data["feature_blocks"] = featureBlocks(visit);
    data["town_units"] = own;
    data["supporting_units"] = supporting;
    data["unit_orders"] = recordsOf(visit.world, recruiting.table, visit.playerId());
}

// Whatever is not "naval" counts as ground, so militia can't be asked for here.
UnitKind wantedKind(const Visit& visit) {
    return text(visit.params, "unit_type") == "naval" ? UnitKind::Naval : UnitKind::Ground;
}

// The line is chosen by town and unit_type together. The same word is stored as the order's kind,
// from which buyUnits finds the line again.
Orders ordersOf(const Visit& visit) {
    return Orders(visit.world, whole(visit.town(), "id"), recruiting, text(visit.params, "unit_type"));
}

// The conditions and the price for a unit in this town.
struct Recruit {
    // Price and time are worked out even if buildings or researches are missing, so that the
    // client can show them. The highest amount is worked out last and stays 0 when a condition
    // fails.
    Recruit(const Visit& visit, const UnitRule& unit) {
        Record& town = visit.town();
        const Record needed = neededBuildings(unit);
        for (const auto& [building, level] : needed)
            if (levelOf(town, building) < whole(needed, building)) missingBuildings[building] = level;
        if (unit.research && !flag(part(town, "researches"), unit.research))
            missingResearches.emplace_back(unit.research);
        const Id id = whole(town, "id");
        // The three bonuses are added up before they divide the time. They don't multiply each
        // other.
        const double haste =
            percentOf(visit.world, id, unit.kind == UnitKind::Naval ? "call_of_the_ocean" : "fertility_improvement") +
            templePercent(visit.world, visit.playerId(), "unit_order_boost_alliance") +
            wonderPercent(visit.world, visit.playerId(), "temple_of_artemis_at_ephesus");
        const double delay = percentOf(visit.world, id, "longterm_unit_order_penalty");
        // A school at level 20 doubles the pace, a haste of 100 doubles it again, and a delay of
        // 50 makes the result half as long again: 1200 seconds become 1200 / 2 / 2 * 1.5 = 450
        // before the world's own adjustment.
        time = visit.world.lasting(
            Seconds(unit.seconds / (1 + 0.05 * levelOf(town, schoolOf(unit))) / (1 + haste / 100) * (1 + delay / 100)));
        cost = cheapened(visit.world, id, "spartan_training", unit.cost);
        // The favor is kept for a hundred units so that a discount doesn't lose its fraction. A
        // unit of 25 favor with a skill of 10 gives 2250, which is 22.5 for one.
        favorOfHundred = unit.favor * (100 - skillIn(visit.world, id, "anysia"));
        // Leaving here keeps most at 0, and recruit then refuses every amount.
        if (!missingBuildings.empty() || !missingResearches.empty()) return;

        const Record resources = countResources(visit.world, town), price = asRecord(cost);
        // The starting value is a ceiling for units that no resource, population or favor limits.
        // It also keeps the number within the range of an int. Each limit below can then only
        // lower it.
        double amount = 1e6;
        for (const auto& [resource, each] : price)
            if (number(price, resource) > 0)
                amount = std::min(amount, number(resources, resource) / number(price, resource));
        if (unit.population > 0)
            amount = std::min(amount, double(populationOf(visit.world, town).free()) / unit.population);
        // The favor is cut to whole points first because recruit rounds its charge up to whole
        // points. With 60.7 favor and 2250 for a hundred, 6000 / 2250 allows 2 units, for which
        // recruit takes 45.
        if (unit.favor > 0)
            amount = std::min(amount,
                              100 * std::floor(favorOf(visit.world, visit.player, text(town, "god"))) / favorOfHundred);
        // The cut drops a part of a unit, and a town with more people than room gives 0 instead of
        // a negative number.
        most = std::max(0, int(amount));
    }

    Record missingBuildings;
    json::array missingResearches;
    Seconds time = 0;  // for one unit
    Cost cost;
    double favorOfHundred = 0;
    int most = 0;
};

// A god's creatures are only on offer where that god is worshipped.
bool isOffered(const UnitRule& unit, const Visit& visit) {
    return unit.kind == wantedKind(visit) && (!unit.god || text(visit.town(), "god") == unit.god);
}

// The count covers the garrison of this town, while total comes from troopsOf. Offered units that
// can't be recruited yet stay in the list with max_build 0 and the reasons why.
json::value recruitList(const Visit& visit) {
    json::array list;
    const Record here = garrison(visit.world, visit.town());
    const Troops all = troopsOf(visit.world, whole(visit.town(), "id"));
    for (const UnitRule& unit : unitRules()) {
        if (!isOffered(unit, visit)) continue;
        const Recruit recruit(visit, unit);
        list.push_back({{"id", unit.id},
                        {"count", whole(here, unit.id)},
                        {"build_time", recruit.time},
                        {"limitter", nullptr},
                        {"max_build", recruit.most},
                        {"total", whole(all, unit.id)},
                        {"resources", asRecord(recruit.cost)},
                        {"missing_building_dependencies", recruit.missingBuildings},
                        {"missing_research_dependencies", recruit.missingResearches}});
    }
    return {{"units", list}};
}

// The checks come before the first payment, so a refusal costs the player nothing. The amount is
// measured against the same Recruit that sets the price, which keeps the two in step.
json::value recruit(const Visit& visit) {
    const UnitRule* unit = unitRule(text(visit.params, "unit_id"));
    const std::int64_t amount = whole(visit.params, "amount");
    if (!unit || !isOffered(*unit, visit)) throw Refusal("There are no such units here.");
    Orders orders = ordersOf(visit);
    const Recruit recruit(visit, *unit);
    if (orders.inLine().size() >= longestLine) throw Refusal("The recruitment queue is full.");
    if (amount < 1 || amount > recruit.most) throw Refusal("You cannot recruit that many.");

    const Cost& cost = recruit.cost;
    // Resources are multiplied unit by unit, but favor is rounded up once for the whole order: 3
    // units at 22.5 take 68, not 69.
    pay(visit.world, visit.town(), {cost.wood * amount, cost.stone * amount, cost.iron * amount});
    spendFavor(visit.world, visit.player, text(visit.town(), "god"),
               int(std::ceil(double(amount) * recruit.favorOfHundred / 100)));
    // The refund for one unit is stored with the order, so that later changes of discounts don't
    // alter it. Its favor is half of the price, rounded down: 2250 / 200 gives 11.
    Record refund = asRecord(refunded(cost));
    refund["favor"] = int(recruit.favorOfHundred / 200);
    refund["pop"] = unit->population;
    orders.place({{"unit_type", unit->id},
                  {"kind", text(visit.params, "unit_type")},
                  {"count", amount},
                  {"units_left", amount},
                  {"refund_for_single_unit", refund}},
                 recruit.time * amount);
    tellTown(visit.world, visit.town());
    findPieces(visit);
    return Record();
}

// Takes the last order of the line and pays back for units_left, so units already delivered are
// kept and not refunded. With 5 units left at 11 favor each, 55 favor returns.
json::value cancelRecruiting(const Visit& visit) {
    const Record order = ordersOf(visit).takeLast();
    const Cost single = costIn(order.at("refund_for_single_unit").as_object());
    const std::int64_t left = whole(order, "units_left");
    receive(visit.world, visit.town(), {single.wood * left, single.stone * left, single.iron * left});
    const std::int64_t favor = whole(order.at("refund_for_single_unit").as_object(), "favor") * left;
    const char* const own = unitRule(text(order, "unit_type"))->god;  // the town may have changed its god
    // A creature's favor returns to its own god and other favor to the town's present god. If
    // there is neither, no favor is booked. The negative amount makes spending a gain.
    if (const std::string god = own ? own : text(visit.town(), "god"); !god.empty())
        spendFavor(visit.world, visit.player, god, -int(favor));
    tellTown(visit.world, visit.town());
    return Record();
}

json::value halveRecruiting(const Visit& visit) {
    halveForGold(visit.world, visit.player, recruiting, whole(visit.params, "order_id"),
                 goldFor("unit_order_build_time_reduction"));
    return nullptr;
}

// When the next unit of the order is finished. They come one by one, evenly over the order's time.
Seconds nextUnit(const Record& order) {
    const std::int64_t count = std::max<std::int64_t>(1, whole(order, "count")),
                       done = count - whole(order, "units_left");
    const Seconds start = whole(order, "created_at"), duration = completion(order) - start;
    return start + (duration * (done + 1) + count - 1) / count;
}

// Moves units from the order to the garrison. An unfinished order is told to the client again and
// stays; a finished one is reported as gone and erased. If the town no longer exists, the order is
// erased with whatever was left in it. The caller must not pass more than units_left.
void finishUnits(World& world, Id id, std::int64_t amount) {
    Record& order = world.table(recruiting.table).at(id);
    const Record* town = world.find("towns", whole(order, "town_id"));
    const std::int64_t left = whole(order, "units_left") - amount;
    order["units_left"] = left;
    if (town) {
        Record& units = garrison(world, *town);
        const std::string unit = text(order, "unit_type");
        units[unit] = whole(units, unit) + amount;
        tellUnits(world, units);
        if (left > 0) return Orders(world, whole(*town, "id"), recruiting).tell(order);
        world.gone(whole(*town, "player_id"), recruiting.subject, id);
    }
    world.table(recruiting.table).erase(id);
}

// Delivers one unit; nextUnit then finds the next time from the lowered units_left.
void finishUnit(World& world, Id id) { finishUnits(world, id, 1); }

json::value buyUnits(const Visit& visit) {
    const Record& order = Orders::ofPlayer(visit.world, visit.playerId(), recruiting, whole(visit.params, "order_id"));
    // The line is built before the units are finished, because finishUnits erases the order and
    // the reference to it is dead afterwards. Closing the ranks has to wait until the order has
    // left the table.
    Orders orders(visit.world, whole(order, "town_id"), recruiting, text(order, "kind"));
    payInstant(visit.world, visit.player, whole(order, "town_id"), Orders::timeLeft(visit.world, order),
               whole(visit.params, "costs"));
    finishUnits(visit.world, whole(order, "id"), whole(order, "units_left"));
    orders.closeRanks();
    return nullptr;
}

// The allowed words for unit_type matter to the handlers, since wantedKind treats any other word
// as ground. Calls with an empty answer description return null.
const Call<Visit> unitCalls[] = {
    {"ApiUnitOrders.getData", "unit_type:text=ground|naval, building_docks?:bool=true",
     "units[](id:text, count:int, build_time:int, limitter:any, max_build:int, total:int, resources(wood:int, "
     "stone:int, "
     "iron:int), missing_building_dependencies?{}:int, missing_research_dependencies?[]:text)",
     recruitList},
    {"ApiUnitOrders.build", "unit_type:text=ground|naval, unit_id:text, amount:int", "{}:any", recruit},
    {"ApiUnitOrders.finishForGoldAndReturnOrders", "unit_type:text=ground|naval, order_id:int", "", halveRecruiting},
    {"ApiUnitOrders.cancelAndReturnOrders", "unit_type:text=ground|naval", "{}:any", cancelRecruiting},
    {"ApiUnitOrder.buyInstant", "order_id:int, costs:int", "", buyUnits},
};
// nextUnit and finishUnit belong together: one reads units_left to find the time, and the other
// must lower it, or the same unit would stay due.
constexpr Due unitDues[] = {{recruiting.table, nextUnit, finishUnit}};

}  // namespace

// A const object is private to its source unit by default in C++, so extern is needed for other
// code to link to it.
extern const Feature unitFeature{.calls = unitCalls, .dues = unitDues, .initialData = unitsData};

}  // namespace korvadia::practice
