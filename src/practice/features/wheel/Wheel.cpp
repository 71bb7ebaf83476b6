// The wheel runs while the table "benefits" has a row with {"params": {"type": "advent"}} or "nwot". The row itself may
// also name the final reward, as "hero": "atalanta", and a "refill_modifier". A player's "wheel" is {"shards": 4,
// "free_refill": true, "doors": {"3": {"spun": true, "collected": [0, 1], "refills": 1}}}. With five shards, it
// also has the "final_hero". Prizes that the player hasn't taken yet are in the table "rewards", and go into the
// inventory at the moment "stored_at".

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Powers.h"
#include "practice/features/events/Events.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/heroes/Heroes.h"

namespace korvadia::practice {
namespace {

constexpr const char* giverName = "wheel";
constexpr std::int64_t doors = 24, mostShards = 5;
constexpr int spinCosts = 50, refillCosts = 50;
constexpr Seconds storedAfterEvent = 3600;
// The client gets the same positions through the feature's fixedData, so both have to change
// together.
constexpr std::int64_t shardPositions[] = {1, 4};
constexpr const char* allAdvisors[] = {"curator", "trader", "priest", "commander", "captain"};

// The slots in their order on the wheel, the most likely first. On odd and even days the powers differ.
constexpr struct Slot {
    // The six chances add up to 100, so on a full wheel they are percentages.
    std::int64_t chance;
    // The door's number modulo 2 is the index: even days take the first power, odd days the
    // second.
    const char* powers[2];
} slots[] = {{29, {"instant_favor", "instant_resources"}},
             {25, {"natures_gift", "unit_training_boost"}},
             {20, {"happiness", "instant_currency"}},
             {14, {"resource_boost", "favor_boost"}},
             {7, {"instant_resources_rare", "population_boost"}},
             {5, {"instant_resources_epic", "instant_gold"}}};

// The wheel's event, which is running or will run; null: none.
const Record* eventOf(World& world) {
    // Only the end is compared, so an event that has yet to start is found as well. Whoever needs
    // a running one also has to ask today().
    for (const auto& [id, benefit] : world.table("benefits"))
        if (const std::string type = typeOf(benefit);
            (type == "advent" || type == "nwot") && world.now() < whole(benefit, "ends_at"))
            return &benefit;
    return nullptr;
}

// Door 1 ends at the first midnight after the start. If the event starts on the 1st at 10:00, door
// 3 ends at the midnight after the 3rd.
Seconds endOfDay(const Record& event, std::int64_t number) {
    return nextMidnight(whole(event, "starts_at")) + (number - 1) * day;
}

// The number of the current day, or 0 before the start. In the example above, noon of the 3rd lies
// two days after day 1, which gives 3. The number goes on beyond 24, so callers limit it to the
// doors.
std::int64_t today(const World& world, const Record& event) {
    if (world.now() < whole(event, "starts_at")) return 0;
    return (nextMidnight(world.now()) - endOfDay(event, 1)) / day + 1;
}

Record& savedDoor(Record& player, std::int64_t number) {
    return part(part(part(player, "wheel"), "doors"), std::to_string(number));
}

// The id of a slot's reward is the same after each refill.
constexpr Id firstReward = 1000, idsOfDoor = 10;

// An open door of the calendar.
struct Door {
    // A door holds only references and its number. Its state is in the player's record, so a
    // change through saved() shows at once in all the methods below.
    World& world;
    Record& player;
    const Record& event;
    std::int64_t number;

    Record& saved() const { return savedDoor(player, number); }
    // Slot 4 of door 3 has the id 1034. collect calculates backwards from it, which works only
    // while positions stay below 10.
    Id rewardId(std::int64_t position) const { return firstReward + idsOfDoor * number + position; }
    const char* power(std::int64_t position) const { return slots[position].powers[number % 2]; }
    bool isCollected(std::int64_t position) const { return std::ranges::count(list(saved(), "collected"), position); }
    // A slot is won while its prize waits in "rewards", and collected once the prize is taken.
    bool isWon(std::int64_t position) const {
        return std::ranges::any_of(world.table("rewards"), [&](const auto& row) {
            return text(row.second, "giver") == giverName && whole(row.second, "player_id") == whole(player, "id") &&
                   whole(row.second, "reward_id") == rewardId(position);
        });
    }
    // Gives the first position where the answer is as wanted, or the number of slots if there is
    // none. So a wheel is empty if no slot is found that isn't collected.
    std::int64_t firstWhere(bool (Door::*is)(std::int64_t) const, bool wanted) const {
        std::int64_t position = 0;
        while (position < std::ssize(slots) && (this->*is)(position) != wanted) ++position;
        return position;
    }
    bool hasWon() const { return firstWhere(&Door::isWon, true) < std::ssize(slots); }
    bool isEmpty() const { return firstWhere(&Door::isCollected, false) == std::ssize(slots); }
    std::int64_t chanceOf(std::int64_t position) const { return isCollected(position) ? 0 : slots[position].chance; }
    // The slot at which the wheel stops. Each is as frequent as its chance among those that are left.
    std::int64_t turn() const {
        // At least one slot must be left. On an empty wheel the sum is 0, and the loop would run
        // past the last slot; spin refuses before that.
        std::int64_t sum = 0, position = 0;
        for (std::int64_t each = 0; each < std::ssize(slots); ++each) sum += chanceOf(each);
        // If slots 0 and 1 are collected, the sum is 46, and a lot of 500 makes the way 23. Both
        // collected slots take nothing from it, slot 2 takes 20, and slot 3 brings the remaining 3
        // below zero: the wheel stops there.
        for (std::int64_t way = drawLot(part(player, "wheel")) * sum / 1000; (way -= chanceOf(position)) >= 0;)
            ++position;
        return position;
    }

    // Only today's door has a free spin; one missed yesterday now costs gold. A refill keeps
    // "spun", so it brings no second free spin.
    bool hasFreeSpin() const { return number == today(world, event) && !flag(saved(), "spun"); }
    int spinPrice() const { return hasFreeSpin() ? 0 : spinCosts; }
    // The player's free refill works once for each door.
    bool hasFreeRefill() const {
        return flag(part(player, "wheel"), "free_refill") && !flag(saved(), "free_refill_used");
    }
    std::int64_t refillPrice() const { return hasFreeRefill() ? 0 : refillCosts * whole(event, "refill_modifier", 1); }

    // A waiting prize goes before all else, as openDoor refuses any order until it is taken.
    const char* state() const {
        if (hasWon()) return "collect_reward";
        if (isEmpty()) return "no_more_spins";
        return hasFreeSpin() ? "current_day" : "buy_spin";
    }

    // The chance is that of a full wheel, also for slots that are already collected; only turn()
    // leaves those out.
    Record record() const {
        json::array wheel;
        for (std::int64_t position = 0; position < std::ssize(slots); ++position)
            wheel.push_back({{"position", position},
                             {"reward_id", rewardId(position)},
                             {"reward_chance", slots[position].chance},
                             {"refill_count", whole(saved(), "refills")},
                             {"collected", isCollected(position)},
                             {"collectable", isWon(position)},
                             {"power_id", power(position)},
                             {"configuration", configurationOf(power(position), {})}});
        return {{"id", number},
                {"number", number},
                {"state", state()},
                {"price_for_spin", spinPrice()},
                {"free_refill_already_used", flag(saved(), "free_refill_used")},
                {"end", endOfDay(event, number)},
                {"spot_rewards", std::move(wheel)}};
    }
    void tell() const { world.changed(whole(player, "id"), "AdventSpot", number, record()); }
};

// Shards

Record treeRecord(Record& player) {
    return {{"id", whole(player, "id")},
            {"shards_collected", whole(part(player, "wheel"), "shards")},
            {"refill_base_costs", refillCosts}};
}

// The hero whom five shards bring, or have brought; empty: the advisors, as there is no hero whom the player lacks.
std::string finalHero(World& world, Record& player, const Record& event) {
    const std::string hero = text(event, "hero");
    const Record& wheel = part(player, "wheel");
    // After the fifth shard the saved answer counts. By then the player has the hero, so the
    // search below would wrongly turn the reward into advisors.
    if (whole(wheel, "shards") >= mostShards) return text(wheel, "final_hero", hero);
    const std::vector<Record*> known = heroesOf(world, whole(player, "id"));
    return std::ranges::count(known, hero, [](const Record* one) { return text(*one, "type"); }) ? "" : hero;
}

void giveFinalReward(const Door& door, const std::string& hero) {
    // An empty name is saved too. Without it, finalHero would fall back to the event's hero.
    part(door.player, "wheel")["final_hero"] = hero;
    if (hero.empty()) {
        for (const char* advisor : allAdvisors) hireAdvisor(door.world, door.player, advisor, 7 * day);
    } else {
        // The hero brings a slot along, and so takes none of those that the player already has.
        door.player["extra_hero_slots"] = whole(door.player, "extra_hero_slots") + 1;
        tellHero(door.world, door.world.add("heroes", {{"player_id", whole(door.player, "id")}, {"type", hero}}));
    }
}

// A door gives at most two shards, one for each of the two positions, and none after its first
// refill.
void findShard(const Door& door, std::int64_t position) {
    Record& wheel = part(door.player, "wheel");
    const std::int64_t shards = whole(wheel, "shards");
    if (!std::ranges::count(shardPositions, position) || whole(door.saved(), "refills") || shards >= mostShards) return;
    // Has to be asked before the count rises. With five shards finalHero reads "final_hero", which
    // isn't saved yet, and would name the event's hero even to a player who has that hero.
    const std::string hero = finalHero(door.world, door.player, door.event);
    wheel["shards"] = shards + 1;
    door.world.changed(whole(door.player, "id"), "AdventTree", whole(door.player, "id"), treeRecord(door.player));
    if (shards + 1 == mostShards) giveFinalReward(door, hero);
}

// The client's records

void addWheel(const Visit& visit, const Record& event, Record& data) {
    json::array open;
    // Before the start today() is 0, so the list stays empty. Doors of past days stay in it.
    for (std::int64_t number = 1; number <= std::min(doors, today(visit.world, event)); ++number)
        open.push_back(Door{visit.world, visit.player, event, number}.record());
    data["advent_spots"] = std::move(open);
    data["advent_tree"] = treeRecord(visit.player);
    data["advent_cost_modifiers"] =
        json::array{Record{{"id", 1}, {"subtype", "refill"}, {"modifier", whole(event, "refill_modifier", 1)}}};
    data["advent"] = {{"free_refill_power_active", flag(part(visit.player, "wheel"), "free_refill")}};
}

// Before the event starts, the player already sees the final reward, but no doors.
void wheelData(const Visit& visit, Record& data) {
    const Record* const event = eventOf(visit.world);
    if (!event) return;
    const std::string hero = finalHero(visit.world, visit.player, *event);
    Record reward{{"shard_reward_type", hero.empty() ? "advisors" : "hero"}};
    if (!hero.empty()) reward["shard_reward_hero_type"] = hero;
    part(data, "event_data")["wheel_event"] = {{"wheel_shard_reward", std::move(reward)},
                                               {"wheel_event_skin", text(event->at("params").get_object(), "skin")}};
    addWheel(visit, *event, data);
}

const Record& runningEvent(const Visit& visit) {
    const Record* const event = eventOf(visit.world);
    if (!event || !today(visit.world, *event)) throw Refusal("The wheel of fortune is not here at the moment.");
    return *event;
}

json::value readWheel(const Visit& visit) {
    Record data;
    addWheel(visit, runningEvent(visit), data);
    return data;
}

// The player's orders

Door openDoor(const Visit& visit) {
    const Record& event = runningEvent(visit);
    const std::int64_t number = whole(visit.params, "spot_number");
    // Doors of earlier days stay open until the event ends; only those of coming days are closed.
    if (number < 1 || number > std::min(doors, today(visit.world, event))) throw Refusal("This door is closed.");
    const Door door{visit.world, visit.player, event, number};
    if (door.hasWon()) throw Refusal("Take what you have won first.");
    return door;
}

// The client sends the price that it has shown. If midnight has passed since then, a spin that was
// free costs 50, and the order is refused instead of charged.
void payFor(const Visit& visit, std::int64_t price) {
    if (whole(visit.params, "estimated_costs") != price) throw Refusal("The price has changed.");
    spendGold(visit.world, visit.player, int(price));
}

json::value spin(const Visit& visit) {
    const Door door = openDoor(visit);
    if (door.isEmpty()) throw Refusal("This wheel is empty.");
    // The price has to be settled before "spun" is set, as that ends the free spin. A refusal here
    // leaves the door as it was.
    payFor(visit, door.spinPrice());
    const std::int64_t position = door.turn();
    // A paid spin leaves the mark alone.
    if (door.hasFreeSpin()) door.saved()["spun"] = true;
    offerPower(visit.world, visit.playerId(),
               {{"power_id", door.power(position)},
                {"reward_id", door.rewardId(position)},
                {"giver", giverName},
                {"stored_at", whole(door.event, "ends_at") + storedAfterEvent}});
    findShard(door, position);
    door.tell();
    return nullptr;
}

json::value refill(const Visit& visit) {
    const Door door = openDoor(visit);
    // One collected slot is enough for a refill; the wheel needn't be empty.
    if (list(door.saved(), "collected").empty()) throw Refusal("This wheel is full.");
    payFor(visit, door.refillPrice());
    // Only after payment, because this mark turns the price from 0 into the full one.
    if (door.hasFreeRefill()) door.saved()["free_refill_used"] = true;
    door.saved()["refills"] = whole(door.saved(), "refills") + 1;
    // All six slots can be won again. The raised "refills" stays, and with it the end of shards
    // behind this door.
    door.saved().erase("collected");
    door.tell();
    return nullptr;
}

// Marks a slot as collected, also after the event's end.
void collect(const Visit& visit, const Record& reward) {
    // The id 1034 gives 34, which is door 3 and slot 4. The saved door is used directly because a
    // Door needs an event, which may be over.
    const Id slot = whole(reward, "reward_id") - firstReward;
    list(savedDoor(visit.player, slot / idsOfDoor), "collected").push_back(slot % idsOfDoor);
    if (const Record* event = eventOf(visit.world)) Door{visit.world, visit.player, *event, slot / idsOfDoor}.tell();
}

void storePrize(World& world, Id id) {
    // The row leaves the table before the prize is stored, so the same prize can't fall due again.
    const Record prize = std::move(world.table("rewards").extract(id).mapped());
    storePower(world, whole(prize, "player_id"), prize, Inventory::Extended);
}

// Earlier versions saved prizes without a moment; these are stored at once.
Seconds storingOf(const Record& reward) {
    // A prize of another giver without "stored_at" is never stored by itself.
    return whole(reward, "stored_at", text(reward, "giver") == giverName ? 0 : Due::never);
}

const Due wheelDues[] = {{"rewards", storingOf, storePrize}};

const Call<Visit> wheelCalls[] = {
    {"ApiMobileAdvent.read",
     "",
     "advent_spots[](id:int, number:int, state:text, price_for_spin:int, free_refill_already_used:bool, end:int, "
     "spot_rewards[](position:int, reward_id:int, reward_chance:int, refill_count:int, collected:bool, "
     "collectable:bool, power_id:text, configuration:object)), "
     "advent_tree(id:int, shards_collected:int, refill_base_costs:int), "
     "advent_cost_modifiers[](id:int, subtype:text, modifier:int), advent.free_refill_power_active:bool",
     readWheel,
     {.version = 2}},
    {"ApiAdventSpot.spin", "spot_number:int, estimated_costs:int", "", spin},
    {"ApiAdventSpot.refill", "spot_number:int, estimated_costs:int", "", refill},
};

}  // namespace

extern const Feature wheelFeature{.calls = wheelCalls,
                                  .dues = wheelDues,
                                  .initialData = wheelData,
                                  .giver = {giverName, collect},
                                  .fixedData = R"({"constants": {"advent": {"shard_position": [1, 4]}}})"};

}  // namespace korvadia::practice
