/*
 * Builds and tears down a town's buildings through a queue of orders. Outlook computes what is
 * possible for one building, counting the queued orders as done; buildUp and tearDown check it
 * before they place an order, and tellBuildData sends it to the client for all buildings. An order
 * ends in finishOrder, either when it is due or through buyInstant, and only there does a level
 * change. Since prices, sites and room depend on the queue, each change to it is followed by
 * tellBuildData.
 */
#include <algorithm>
#include <cstdio>
#include <functional>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/events/Events.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {
namespace {

constexpr double cranePercent = 10;
constexpr std::size_t queueLength = 2, queueLengthWithCurator = 7;

Id idIn(const Record& record) { return whole(record, "id"); }

constexpr OrderKind building{"building_orders", "BuildingOrder", nullptr};

// Depends on the advisor at present, so the queue can be longer than its room once a curator has
// run out. A town whose owner isn't found has the short queue.
std::size_t roomIn(World& world, const Record& town) {
    const Record* owner = world.find("players", whole(town, "player_id"));
    return owner && hasAdvisor(world, *owner, "curator") ? queueLengthWithCurator : queueLength;
}

// The client can't draw a town without these buildings.
int lowestLevelOf(const BuildingRule& rule) {
    const std::string_view id = rule.id;
    return id == "main" || id == "farm" || id == "storage" ? 1 : 0;
}

// The world's setting "shortest_order" makes short orders longer, so that players can see them run.
Seconds lastingAtLeast(World& world, Seconds time) {
    // Without the setting an order still lasts at least a second.
    return std::max(time, whole(world.settings(), "shortest_order", 1));
}

// Whether another special building stands on the site of this one, by the levels that `levelOf` gives.
bool isSiteTaken(const BuildingRule& rule, const std::function<int(std::string_view id)>& levelOf) {
    // Buildings on ordinary ground share no site and are never blocked. The rule is told from the
    // others by its address, so it has to be an entry of buildingRules() and not a copy.
    return rule.spot != Spot::Town && std::ranges::any_of(buildingRules(), [&](const BuildingRule& other) {
               return other.spot == rule.spot && &other != &rule && levelOf(other.id) > 0;
           });
}

// What the player can do with one building at present.
struct Outlook {
    // Computes everything at once from the present town and queue. The result is a snapshot: after
    // an order is placed or finished, a new one is needed.
    Outlook(World& world, Record& town, const BuildingRule& rule) {
        const std::vector<Record*> queue = Orders(world, idIn(town), building).inLine();
        const auto level = [&](std::string_view id) { return levelOf(town, id); };
        // The level that a building will have when the queue is done. At level 5 with two upgrades
        // and one demolition queued, it is 5 + 1 + 1 - 1 = 6.
        const auto planned = [&](std::string_view id) {
            int steps = 0;
            for (const Record* order : queue)
                if (text(*order, "building_type") == id) steps += flag(*order, "tear_down") ? -1 : 1;
            return level(id) + steps;
        };
        // One above the planned level, so a second order for the same building aims at the level
        // after the first.
        next = planned(rule.id) + 1;
        isHighest = next > rule.maxLevel;
        // Not ==, as the queue may exceed its room.
        isQueueFull = queue.size() >= roomIn(world, town);
        // Planned levels count, so a building can be ordered behind the one that it needs. A need
        // without a building name is skipped.
        for (const BuildingRule::Need& need : rule.needs)
            if (need.building && planned(need.building) < need.level) missing.push_back(need);
        // With planned levels, too: once the demolition of the old building down to 0 is queued,
        // the new one can be ordered behind it.
        isLocked = isSiteTaken(rule, planned);
        const Record& known = part(town, "researches");
        // There is no rule for a level above the highest, so the cost stays 0 there, and isAllowed
        // keeps it from being used.
        cost = isHighest ? Cost() : costOf(rule, next);
        if (flag(known, "architecture")) cost = withArchitecture(cost);
        const double haste =
            skillIn(world, idIn(town), "odysseus") + (flag(known, "building_crane") ? cranePercent : 0);
        // The senate counts with its present level, as its queued upgrades don't help yet.
        const auto timeOf = [&](int height) {
            return hastened(world.lasting(buildingTime(rule, height, level("main"))), haste);
        };
        time = lastingAtLeast(world, timeOf(next));
        // Tearing down takes half the time of building the level that goes. At level 5 with an
        // empty queue, `next` is 6, so this is half the time of level 5.
        demolitionTime = lastingAtLeast(world, timeOf(next - 1) / 2);
        const int free = populationOf(world, town).free();
        hasPeople = rule.population == 0 || free >= rule.population;
        // Goes by the planned level, so queued demolitions can't take a building below its lowest
        // one. An ordinary building with a single level stays for good. The last condition
        // compares the free population that populationOf gives for this building with min(0,
        // free): with 20 free now it must not fall below 0, while a town already at -5 may stay
        // there but not sink further.
        canTearDown = next - 1 > lowestLevelOf(rule) && !isQueueFull &&
                      (rule.maxLevel > 1 || rule.spot != Spot::Town) &&
                      level("main") >= whole(world.settings(), "senate_for_demolition") &&
                      populationOf(world, town, rule.id).free() >= std::min(0, free);
    }
    // Says nothing about resources: buildUp leaves these to `pay`, and tellBuildData adds its own
    // test, as it has a full and a reduced price to compare.
    bool isAllowed() const { return !isHighest && !isQueueFull && !isLocked && hasPeople && missing.empty(); }

    int next = 1;
    bool isHighest = false, isQueueFull = false, isLocked = false, hasPeople = false, canTearDown = false;
    // Needs that even the queue won't meet, with the level each one asks for.
    std::vector<BuildingRule::Need> missing;
    Cost cost;
    Seconds time = 0, demolitionTime = 0;
};

// Hours aren't limited or padded, so 3725 seconds give "1:02:05" and two days give "48:00:00".
std::string asDuration(Seconds time) {
    char shown[32];
    std::snprintf(shown, sizeof shown, "%ld:%02ld:%02ld", long(time / 3600), long(time / 60 % 60), long(time % 60));
    return shown;
}

// Stocks may have fractions, and they aren't rounded up: 99.5 wood doesn't cover 100.
bool covers(const Record& resources, const Cost& cost) {
    return number(resources, "wood") >= double(cost.wood) && number(resources, "stone") >= double(cost.stone) &&
           number(resources, "iron") >= double(cost.iron);
}

json::value forceUpdate(const Visit& visit) {
    tellBuildData(visit.world, visit.town());
    return nullptr;
}

const BuildingRule& wantedBuilding(const Visit& visit) {
    const BuildingRule* rule = buildingRule(text(visit.params, "building_id"));
    if (!rule) throw Refusal("There is no such building.");
    return *rule;
}

// Stores what was really paid and works out the refund from it, so an order made cheaper with gold
// gives back less. The refund is fixed here, and later changes of the price don't touch it. The
// client is told last, when the queue has the new order.
void place(World& world, Record& town, const BuildingRule& rule, bool isTearDown, const Cost& cost, Seconds time) {
    Orders(world, idIn(town), building)
        .place({{"building_type", rule.id},
                {"tear_down", isTearDown},
                {"wood", cost.wood},
                {"stone", cost.stone},
                {"iron", cost.iron},
                {"building_time", time},
                {"cancel_refund", asRecord(refundedUpgrade(cost))}},
               time);
    tellBuildData(world, town);
}

json::value buildUp(const Visit& visit) {
    const BuildingRule& rule = wantedBuilding(visit);
    const Outlook outlook(visit.world, visit.town(), rule);
    // The special reasons come first, because isAllowed covers them as well and would give just
    // the general answer.
    if (outlook.isQueueFull) throw Refusal("The construction queue is full.");
    if (!outlook.hasPeople) throw Refusal("Not enough farm spaces.");
    if (!outlook.isAllowed()) throw Refusal("This building cannot be built now.");

    const bool isForGold = flag(visit.params, "build_for_gold");
    const int gold = isForGold ? goldFor("build_cost_reduction") : 0;
    // Tested before the resources are paid, as otherwise a lack of gold would show up only after
    // they are gone.
    if (whole(visit.player, "gold") < gold) throw Refusal("You do not have enough gold.");
    const Cost cost = isForGold ? reduced(outlook.cost) : outlook.cost;
    pay(visit.world, visit.town(), cost);
    spendGold(visit.world, visit.player, gold);
    // Cost and time come from the outlook taken before the payment, so this order doesn't count
    // itself.
    place(visit.world, visit.town(), rule, false, cost, outlook.time);
    tellTown(visit.world, visit.town());
    findPieces(visit);
    return nullptr;
}

json::value tearDown(const Visit& visit) {
    const BuildingRule& rule = wantedBuilding(visit);
    const Outlook outlook(visit.world, visit.town(), rule);
    if (!outlook.canTearDown) throw Refusal("This building cannot be torn down now.");
    // An empty cost, as a demolition takes no resources and so has none to refund.
    place(visit.world, visit.town(), rule, true, {}, outlook.demolitionTime);
    tellTown(visit.world, visit.town());
    return nullptr;
}

// The town is named by the client and may differ from the visited one, so its owner is checked
// here.
json::value cancelLast(const Visit& visit) {
    const Id id = whole(visit.params, "target_town_id");
    Record* town = visit.world.find("towns", id);
    if (!town || whole(*town, "player_id") != visit.playerId()) throw Refusal("This is not your city.");
    // Only the last order can go, as earlier ones may be what a later one builds on: without the
    // upgrade to 6, one to 7 would have no base.
    const Record order = Orders(visit.world, id, building).takeLast();
    receive(visit.world, *town, costIn(order.at("cancel_refund").as_object()));
    tellTown(visit.world, *town);
    tellBuildData(visit.world, *town);
    return nullptr;
}

json::value halveTime(const Visit& visit) {
    const Id id = whole(visit.params, "order_id");
    halveForGold(visit.world, visit.player, building, id, goldFor("finish_building_order"));
    // The town is read from the order, which may belong to another town than the visited one.
    const Id town = whole(visit.world.get(building.table, id), "town_id");
    tellBuildData(visit.world, visit.world.get("towns", town));
    return nullptr;
}

void finishOrder(World& world, Id id) {
    // A copy, because the entry is erased at once. This way an order whose town is gone
    // disappears, too.
    const Record order = world.table("building_orders").at(id);
    world.table("building_orders").erase(id);
    Record* town = world.find("towns", whole(order, "town_id"));
    if (!town) return;

    // Hides the OrderKind of the same name, so the table is written out in this method.
    const std::string building = text(order, "building_type");
    const bool isTearDown = flag(order, "tear_down");
    const int level = std::max(0, levelOf(*town, building) + (isTearDown ? -1 : 1));
    const Id owner = whole(*town, "player_id");
    Record* const worshipper = building == "statue" ? world.find("players", owner) : nullptr;
    // Has to precede setLevel, so that the stock up to this moment is counted with the old levels.
    countResources(world, *town);
    if (worshipper) godsRecord(world, *worshipper);  // first, as a statue changes how fast favor grows
    setLevel(*town, building, level);
    // Told after the change, so that the client gets the favor with the new statue.
    if (worshipper) tellGods(world, *worshipper);

    tellBuildData(world, *town);  // first, as a client that gets new levels with old data asks for the new data
    tellBuildings(world, *town);
    tellTown(world, *town);
    world.gone(owner, "BuildingOrder", id);
    // The announcement is the player's choice, while the updates above are sent in any case.
    if (Record* const player = world.find("players", owner); player && wants(*player, "notification_on_build_finished"))
        world.announce(owner, "building_finished", {{"tear_down", isTearDown}, {"new_level", level}});
}

json::value buyInstant(const Visit& visit) {
    const Record& order = Orders::ofPlayer(visit.world, visit.playerId(), building, whole(visit.params, "order_id"));
    Orders orders(visit.world, whole(order, "town_id"), building);
    // A level can't be skipped: with upgrades to 6 and 7 in line, the second can't be bought
    // before the first. Orders for other buildings may be overtaken.
    for (const Record* earlier : orders.inLine()) {
        if (earlier == &order) break;
        if (text(*earlier, "building_type") == text(order, "building_type"))
            throw Refusal("An earlier order of this building comes first.");
    }
    const Record& town = visit.world.get("towns", whole(order, "town_id"));
    // Buying jumps the queue, so what Outlook took as planned has to be real by now. If the farm
    // was ordered first and this building needs it, the farm has to be finished. Demolitions need
    // neither check.
    if (const BuildingRule* rule = buildingRule(text(order, "building_type")); rule && !flag(order, "tear_down")) {
        for (const BuildingRule::Need& need : rule->needs)
            if (need.building && levelOf(town, need.building) < need.level)
                throw Refusal("A building that this one needs is not finished yet.");
        // The same test as in Outlook, but with present levels: a queued demolition doesn't free
        // the site until it is done.
        if (isSiteTaken(*rule, [&](std::string_view id) { return levelOf(town, id); }))
            throw Refusal("The old building on this site still has to be torn down.");
    }
    payInstant(visit.world, visit.player, whole(order, "town_id"), Orders::timeLeft(visit.world, order),
               whole(visit.params, "costs"));
    // Erases the record that `order` refers to, so nothing below may use it. `orders` was made
    // with the town's id and can still be used.
    finishOrder(visit.world, idIn(order));
    orders.closeRanks();
    return nullptr;
}

// What the client needs at login: the fixed facts of each building, then the levels in all of the
// player's towns and their orders. Costs and times aren't among them, as they depend on the town
// and come from tellBuildData.
void constructionData(const Visit& visit, Record& data) {
    Record buildings;
    for (const BuildingRule& rule : buildingRules()) {
        Record needs;
        for (const BuildingRule::Need& need : rule.needs)
            if (need.building) needs[need.building] = need.level;
        buildings[rule.id] = {{"name", rule.name},
                              {"description", rule.description},
                              {"max_level", rule.maxLevel},
                              {"dependencies", needs}};
    }
    json::array levels;
    for (const Id town : visit.world.townsOf(visit.playerId()))
        levels.push_back(buildingsRecord(visit.world.get("towns", town)));
    data["data_buildings"] = buildings;
    data["town_buildings"] = levels;
    data["building_orders"] = recordsOf(visit.world, "building_orders", visit.playerId());
}

const Call<Visit> constructionCalls[] = {
    {"ApiBuildingOrder.buildUp", "building_id:text, build_for_gold:bool", "", buildUp},
    {"ApiBuildingOrder.tearDown", "building_id:text", "", tearDown},
    {"ApiBuildingOrder.cancel", "target_town_id:int", "", cancelLast},
    {"ApiBuildingOrder.buyInstant", "order_id:int, costs:int", "", buyInstant},
    {"ApiBuildingMain.finishForGold", "order_id:int", "", halveTime},
    {"ApiBuildingBuildData.forceUpdate", "", "", forceUpdate},
};
constexpr Due constructionDues[] = {{"building_orders", completion, finishOrder}};

}  // namespace

// Works out the outlook of each building anew, because one order can change the others: it fills
// the queue, meets needs and takes sites.
void tellBuildData(World& world, Record& town) {
    const Id owner = whole(town, "player_id");
    // Counted first, so that the answers about resources fit this moment.
    const Record resources = countResources(world, town);
    const std::int64_t storage = storedIn(world, town);
    Record buildings;
    bool isQueueFull = false;
    for (const BuildingRule& rule : buildingRules()) {
        const Outlook outlook(world, town, rule);
        // Depends on the town alone, so each building gives the same value and the last one can
        // stand for all.
        isQueueFull = outlook.isQueueFull;
        const Cost& cost = outlook.cost;
        const int level = levelOf(town, rule.id);
        json::array missing;
        for (const BuildingRule::Need& need : outlook.missing)
            missing.push_back({{"name", need.building}, {"needed_level", need.level}});
        // At level 5 with an empty queue, `next` is 6: "next_level" is 6 and "tear_down_level" is
        // 4. At the highest level, "next_level" stays there instead of going one above. "level" is
        // the present one, without the queue.
        buildings[rule.id] = {{"can_upgrade", outlook.isAllowed() && covers(resources, cost)},
                              {"can_upgrade_reduced", outlook.isAllowed() && covers(resources, reduced(cost))},
                              {"can_tear_down", outlook.canTearDown},
                              {"has_max_level", outlook.isHighest},
                              {"level", level},
                              {"next_level", std::min(outlook.next, rule.maxLevel)},
                              {"tear_down_level", std::max(0, outlook.next - 2)},
                              {"special", rule.spot != Spot::Town},
                              {"group_locked", outlook.isLocked},
                              {"missing_dependencies", missing},
                              {"resources_for", asRecord(cost)},
                              {"resources_for_reduced", asRecord(reduced(cost))},
                              {"enough_storage", std::max({cost.wood, cost.stone, cost.iron}) <= storage},
                              {"enough_resources", covers(resources, cost)},
                              {"population_for", rule.population},
                              {"population_free", level > 0 ? rule.population : 0},
                              {"building_time", asDuration(outlook.time)}};
    }
    // Goes to the town's owner, who needn't be the one visiting, and uses the town's id as the
    // record's own, as there is one such record for each town.
    world.changed(owner, "BuildingBuildData", idIn(town),
                  {{"id", idIn(town)},
                   {"town_id", idIn(town)},
                   {"player_id", owner},
                   {"is_building_order_queue_full", isQueueFull},
                   {"building_data", std::move(buildings)}});
}

extern const Feature constructionFeature{
    .calls = constructionCalls, .dues = constructionDues, .initialData = constructionData};

}  // namespace korvadia::practice
