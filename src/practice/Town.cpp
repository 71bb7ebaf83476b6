/*
 * Computes what a town has, makes and feeds, and changes its record accordingly. Stock isn't
 * updated by a clock: `countResources` adds the yield since "counted_at" whenever somebody asks,
 * using the present levels and spells for the whole time. So it has to run before anything that
 * alters yield or capacity, and the functions here that pay, receive or lower a building begin
 * with it or call it before the change. The `...Record` functions shape the data for clients, and
 * the `tell...` functions send it to the players concerned.
 */
#include "practice/Town.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "practice/Player.h"
#include "practice/Refusal.h"
#include "practice/Sayings.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/market/Trades.h"
#include "practice/features/war/Conquest.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

// Added once if the town has a "thermal" at all; its level makes no difference.
constexpr double thermalPercent = 10;

// Pairs each resource with the building that yields it. Production, the client's record and the
// stock of a new town all run through this list.
constexpr struct {
    const char* resource;
    const char* building;
} producers[] = {{"wood", "lumber"}, {"stone", "stoner"}, {"iron", "ironer"}};

// A town without a known owner gets an empty record, so callers needn't check for null. It is
// static because a reference to it is returned.
const Record& ownersRecord(World& world, const Record& town) {
    static const Record nobody;
    const Record* const owner = world.find("players", whole(town, "player_id"));
    return owner ? *owner : nobody;
}

// Small islands have no villages. There the artifact "ambrosia" raises the yield of the resource that the island has
// plenty of: wood.
double islandPercent(World& world, const Record& town, std::string_view building) {
    // The result is in percentage points to be added, hence 0 and not 100 where the artifact
    // doesn't apply.
    const bool isSmall = world.sea().island(whole(town, "island_id")).villages == 0;
    return isSmall && building == "lumber" ? artifactPercent(world, whole(town, "player_id"), "ambrosia") : 0;
}

double hourly(World& world, const Record& town, std::string_view building, bool hasMerchant) {
    const double plain = minedAt(world, levelOf(town, building)) * (hasMerchant ? MERCHANTS_YIELD : 1);
    // The percentages are added, not multiplied. A plain yield of 200 with 150 and 10 percent
    // gives 320 an hour. If the town has called its militia, half of that remains, 160, and only
    // then is the fraction cut off.
    const double percent = productionPercent(world, whole(town, "id"), building) + islandPercent(world, town, building);
    const double charmed = plain * percent / 100;
    return std::trunc(world.find("militias", whole(town, "id")) ? charmed / 2 : charmed);
}

// The people whom the buildings feed, and those who work in them.
Population peopleOfBuildings(World& world, const Record& town) {
    // Both bonuses are added before they are applied: a farm that feeds 114 feeds 125 with 10
    // percent more, as the fraction is dropped.
    const double fed = wonderPercent(world, whole(town, "player_id"), "hanging_gardens_of_babylon") +
                       (levelOf(town, "thermal") > 0 ? thermalPercent : 0);
    Population people{int(populationOf(levelOf(town, "farm")) * (1 + fed / 100))};
    for (const BuildingRule& rule : buildingRules()) people.used += rule.population * levelOf(town, rule.id);
    return people;
}

}  // namespace

int levelOf(const Record& town, std::string_view building) {
    // A town without "buildings" has level 0 everywhere, so bare records can be passed in, too.
    const json::value* buildings = town.if_contains("buildings");
    return buildings && buildings->is_object() ? int(whole(buildings->get_object(), building)) : 0;
}

std::int64_t pointsOf(const Record& town) {
    // Written points take precedence over buildings. A settler's town therefore has its points
    // before it has any buildings, and whoever changes its levels must adjust them, as
    // `lowerBuilding` does.
    if (town.contains("points")) return whole(town, "points");
    std::int64_t points = 0;
    for (const BuildingRule& rule : buildingRules()) points += pointsOf(rule, levelOf(town, rule.id));
    return points;
}

void setLevel(Record& town, std::string_view building, int level) { part(town, "buildings")[building] = level; }

Population populationOf(World& world, const Record& town, std::string_view lost) {
    Population people = peopleOfBuildings(world, town);
    // Demolitions are tried out on this copy, one after the other. Two orders for the same
    // building thus take away two different levels, and the town itself stays as it is.
    Record later = town;
    const auto tearDown = [&](std::string_view building) {
        const int free = peopleOfBuildings(world, later).free();
        setLevel(later, building, levelOf(later, building) - 1);
        // Only a loss of free room counts. If a farm's demolition lowers the free room from 100 to
        // 82, `max` falls by 18. Where a demolition would free workers, the difference is negative
        // and nothing is gained before it is done.
        people.max -= std::max(0, free - peopleOfBuildings(world, later).free());
    };
    for (const Record& boost : valuesOf(world, whole(town, "id"), "population_boost"))
        people.max += int(amountIn(boost));
    // Workers of a building under construction are taken from the moment of the order, so that the
    // same people can't be promised twice.
    for (const auto& [id, order] : world.table("building_orders")) {
        if (whole(order, "town_id") != whole(town, "id")) continue;
        if (flag(order, "tear_down"))
            tearDown(text(order, "building_type"));
        else
            people.used += buildingRule(text(order, "building_type"))->population;
    }
    // After the queue, so that `lost` means one level below everything already ordered.
    if (!lost.empty()) tearDown(lost);
    // Counts only the units that are still to be trained.
    for (const auto& [id, order] : world.table("unit_orders"))
        if (whole(order, "town_id") == whole(town, "id"))
            people.used += int(unitRule(text(order, "unit_type"))->population * whole(order, "units_left"));
    people.used += int(peopleOf(troopsOf(world, whole(town, "id"))));
    return people;
}

double minedAt(World& world, int level) {
    return productionOf(level) * world.speed() * number(world.settings(), "yield", 1);
}

std::int64_t storedIn(World& world, const Record& town) { return storedAt(world, town, levelOf(town, "storage")); }

std::int64_t storedAt(World& world, const Record& town, int level) {
    const double more = artifactPercent(world, whole(town, "player_id"), "athenas_cornucopia");
    // With a capacity of 1000, a "room" of 2 and 10 percent more, the result is 2200.
    return std::llround(double(storageOf(level) * whole(world.settings(), "room", 1)) * (1 + more / 100));
}

Record& countResources(World& world, Record& town) {
    // Without "counted_at" the count begins now, and nothing is added. A time in the future counts
    // as no time at all, so stock never shrinks through it.
    const Seconds since = whole(town, "counted_at", world.now());
    const double elapsed = double(std::max<Seconds>(0, world.now() - since));
    const double limit = double(storedIn(world, town));
    town["counted_at"] = world.now();
    Record& resources = part(town, "resources");
    const double withMerchant = servedSince(world, ownersRecord(world, town), "trader", since);
    for (const auto& [resource, building] : producers) {
        // The time is split, as the merchant may have served for only a part of it. With 130 an
        // hour with him and 100 without, two hours of which he served half an hour give 65 + 150 =
        // 215.
        const double made = hourly(world, town, building, true) / 3600 * withMerchant +
                            hourly(world, town, building, false) / 3600 * (elapsed - withMerchant);
        // Fractions are kept, so frequent calls don't lose yield. The limit also cuts down stock
        // that was above it before.
        resources[resource] = std::min(limit, number(resources, resource) + made);
    }
    return resources;
}

void pay(World& world, Record& town, const Cost& cost) {
    Record& resources = countResources(world, town);
    const Record price = asRecord(cost);
    // All resources are checked before the first one is taken. A refusal thus leaves the stock
    // unpaid as a whole, never in part.
    for (const auto& [resource, amount] : price)
        if (number(resources, resource) < number(price, resource)) throw Refusal("Not enough resources.");
    for (const auto& [resource, amount] : price)
        resources[resource] = number(resources, resource) - number(price, resource);
}

void receive(World& world, Record& town, const Cost& cost) {
    Record& resources = countResources(world, town);
    const Record gift = asRecord(cost);
    for (const auto& [resource, amount] : gift)
        resources[resource] = number(resources, resource) + number(gift, resource);
    // The second call cuts off what exceeds the warehouse: 900 and a gift of 300 become 1200 for a
    // moment, and then 1000 if that is the capacity.
    countResources(world, town);
}

bool hasRoom(World& world, Record& town, const Cost& cost) {
    const Record stock = countResources(world, town), more = asRecord(cost);
    // One resource that doesn't fit is enough for a no. Filling the warehouse exactly is allowed.
    return std::ranges::all_of(more, [&](const auto& item) {
        return whole(stock, item.key()) + whole(more, item.key()) <= storedIn(world, town);
    });
}

bool isFull(World& world, Record& town) {
    const Cost stock = costIn(countResources(world, town));
    // The smallest stock decides, so a town with room for just one resource isn't full.
    return std::min({stock.wood, stock.stone, stock.iron}) >= storedIn(world, town);
}

void checkRoom(World& world, Record& town, const Cost& cost) {
    if (!hasRoom(world, town, cost)) throw Refusal("Your warehouse has no room for these goods.");
}

Record townRecord(World& world, Record& town) {
    // Counting comes first, so that the amounts belong to the time sent as
    // "resources_last_update".
    const Record resources = countResources(world, town);
    const Population people = populationOf(world, town);
    const Island& island = world.sea().island(whole(town, "island_id"));
    const MapPoint place = Archipelago::place(island, int(whole(town, "place")));
    const json::value* god = town.if_contains("god");

    Record production;
    for (const auto& [resource, building] : producers)
        production[resource] =
            std::int64_t(hourly(world, town, building, hasAdvisor(world, ownersRecord(world, town), "trader")));
    return {{"id", whole(town, "id")},
            {"name", text(town, "name")},
            {"points", pointsOf(town)},
            {"resources", resources},
            {"population", {{"max", people.max}, {"blocked", people.used}}},
            {"production", production},
            {"conquest", siegeOf(world, whole(town, "id")) != nullptr},
            {"storage", storedIn(world, town)},
            {"island_id", island.id},
            {"island_x", island.column},
            {"island_y", island.row},
            {"sea_id", island.sea()},
            {"resources_contraints", {{"rare", "iron"}, {"plenty", "wood"}}},
            {"abs_x", place.x},
            {"abs_y", place.y},
            {"resources_last_update", world.now()},
            {"god", god ? *god : json::value()},
            {"available_trade_capacity", freeTradeCapacity(world, town)},
            {"max_trade_capacity", tradeCapacityOf(town)}};
}

Record buildingsRecord(const Record& town) {
    Record levels{{"id", whole(town, "id")}};
    // Names every building, those at level 0 as well, so that the client learns of one that is
    // gone.
    for (const BuildingRule& rule : buildingRules()) levels[rule.id] = levelOf(town, rule.id);
    return levels;
}

void tellTown(World& world, Record& town) {
    world.changed(whole(town, "player_id"), "Town", whole(town, "id"), townRecord(world, town));
}

void tellBuildings(World& world, const Record& town) {
    world.forgetRankings();
    world.changed(whole(town, "player_id"), "Buildings", whole(town, "id"), buildingsRecord(town));
}

int lowerBuilding(World& world, Record& town, std::string_view building, int levels) {
    const int before = levelOf(town, building), after = std::max(0, before - levels);
    // Must come before `setLevel`, or the time until now would be counted with the lower yield or
    // the smaller warehouse.
    countResources(world, town);
    setLevel(town, building, after);
    // Only written points need a correction; otherwise `pointsOf` follows the levels by itself. A
    // town keeps at least 1 point.
    if (town.contains("points")) {
        const BuildingRule& rule = *buildingRule(building);
        const int lost = pointsOf(rule, before) - pointsOf(rule, after);
        town["points"] = std::max<std::int64_t>(1, pointsOf(town) - lost);
    }
    tellBuildings(world, town);
    tellTown(world, town);
    return after;
}

Record& garrison(World& world, const Record& town) {
    const Id id = whole(town, "id");
    // The troops at home are the row whose two towns are the same. The militia has such a row,
    // too, and is passed over. If there is none, an empty row is added, so even a mere question
    // can create one.
    for (auto& [key, units] : world.table("units"))
        if (whole(units, "home_town_id") == id && whole(units, "current_town_id") == id && !units.contains("militia"))
            return units;
    return world.add("units", {{"home_town_id", id}, {"current_town_id", id}});
}

Record unitsRecord(World& world, const Record& units) {
    const auto nameOf = [&](const char* key) {
        const Id id = whole(units, key);
        // Units can also be at the place of an island quest, which is in another table. If the id
        // is found nowhere, the name is empty.
        const Record *town = townOrTemple(world, id), *place = town ? town : world.find("island_quests", id);
        return place ? text(*place, "name") : "";
    };
    Record record = units;
    record["home_town_name"] = nameOf("home_town_id");
    record["current_town_name"] = nameOf("current_town_id");
    return record;
}

void tellUnits(World& world, const Record& units) {
    // A set, so that a player who owns both towns is told once.
    std::set<Id> owners;  // the owners of the units' home and of the town where they are
    for (const char* key : {"home_town_id", "current_town_id"})
        if (const Record* town = world.find("towns", whole(units, key))) owners.insert(whole(*town, "player_id"));
    for (const Id owner : owners) world.changed(owner, "Units", whole(units, "id"), unitsRecord(world, units));
}

json::array recordsOf(World& world, std::string_view table, Id player) {
    json::array all;
    for (const auto& [id, record] : world.table(table)) {
        const Record* town = world.find("towns", whole(record, "town_id"));
        if (town && whole(*town, "player_id") == player) all.push_back(record);
    }
    return all;
}

static std::string nameOfNext(World& world, Id player) {
    const std::string usual = speaksGerman(world) ? "Neue Stadt" : "New City";
    const std::vector<Id> towns = world.townsOf(player);
    if (towns.empty()) return usual;
    std::set<std::string> taken;
    for (const Id town : towns) taken.insert(text(world.get("towns", town), "name"));
    // With two towns the search begins at 3. If "New City 3" is taken, perhaps by a renamed town,
    // it goes on to 4.
    std::size_t number = towns.size() + 1;
    while (taken.contains(usual + " " + std::to_string(number))) ++number;
    return usual + " " + std::to_string(number);
}

Record& foundTown(World& world, Id player, Record wishes) {
    static const Record usual{{"main", 1}, {"farm", 1}, {"place", 1}};
    wishes.emplace("name", nameOfNext(world, player));
    // Yield counts from the founding on. It also keeps `furnish` from treating the town as one
    // that still lacks its details.
    wishes["counted_at"] = world.now();
    // Units are set aside here and stationed at the end, because their row needs the id that the
    // town has only after `settle`.
    const Record units = part(wishes, "units");
    wishes.erase("units");

    Record& resources = part(wishes, "resources");
    double most = 0;
    for (const auto& [resource, building] : producers) {
        // `emplace` adds 500 only where the wishes name no amount. The same holds for the name and
        // the levels below: what was wished for stays, even a "storage" too small for the goods.
        resources.emplace(resource, 500);
        most = std::max(most, number(resources, resource));
    }
    int storage = 1;  // the lowest level that has room for the resources
    while (double(storedAt(world, wishes, storage)) < most && storage < buildingRule("storage")->maxLevel) ++storage;
    Record& levels = part(wishes, "buildings");
    for (const auto& [building, level] : usual) levels.emplace(building, level);
    levels.emplace("storage", storage);

    Record& town = world.settle(std::move(wishes), player);
    for (const auto& [unit, count] : units) garrison(world, town)[unit] = count;
    return town;
}

}  // namespace korvadia::practice
