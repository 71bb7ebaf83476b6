/*
 * Works out how long troops travel, decides whether they may leave, and keeps the table
 * "movements". sendTroops checks a wish, takes the units from the garrison and hands the record to
 * startMovement, which stamps its times, adds the row and tells the sender's client. A row leaves
 * through endMovement. Turning round is both at once: the old row ends and a new one with
 * "returning" starts, so ids and references to the old row are void afterwards. Origin and target
 * keep their places on the way home; only the flag tells the direction.
 */
#include "practice/features/war/Movements.h"

#include <algorithm>
#include <cmath>

#include "practice/Kind.h"
#include "practice/Refusal.h"
#include "practice/Settlers.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/quests/IslandQuests.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/war/Conquest.h"

namespace korvadia::practice {
namespace {

// In seconds, before the world's speed counts. wayTime adds it to each way, so even a distance of
// 0 takes time.
constexpr Seconds shortestWay = 900;
constexpr double lighthousePercent = 15;

// Where the way leads: to the portal or the target. A colony ship's record itself names the free place.
const Record& goalOf(World& world, const Record& movement) {
    // A portal goes before the target behind it. The result may be the movement itself, so it must
    // not outlive that record.
    const Record* place = townOrTemple(world, whole(movement, "portal_id", whole(movement, "target_town_id")));
    return place ? *place : movement;
}

Seconds wholeWay(World& world, const Record& movement) {
    const Record *home = world.find("towns", whole(movement, "origin_town_id")), &goal = goalOf(world, movement);
    // Without a home town or a goal on an island there is no distance, and only the shortest way
    // remains.
    const double tiles = home && goal.contains("island_id") ? tilesBetween(world, *home, goal) : 0;
    if (text(movement, "type") == "spy") return wayTime(world, tiles, spiesSpeed);
    const Troops troops = troopsIn(movement, "units");
    const Id origin = whole(movement, "origin_town_id");
    // If the movement has a target_kind, the hero's skill doesn't shorten the way.
    const Record* hero = movement.contains("target_kind") ? nullptr : heroOf(world, origin, troops);
    const Seconds time = travelTime(world, origin, tiles, troops, hero);
    // Added last, so neither a hero nor sirens shorten the time in the portal.
    return movement.contains("portal_id") ? time + portalTime() : time;
}

// Each siren gives 2 percent, up to 100 at 50 sirens, and only on what exceeds the least time. At
// speed 1, 3900 seconds with 10 sirens become 3000 / 1.2 + 900 = 3400; with 50 or more, 2400.
Seconds withSirens(const World& world, Seconds time, std::int64_t sirens) {
    const double least = std::max(60.0, double(shortestWay) / world.speed());
    const double bonus = std::min(1.0, 0.02 * double(sirens));
    return Seconds(std::max(least, (double(time) - least) / (1 + bonus) + least));
}

void checkTroops(World& world, Record& town, const Record& wanted) {
    Troops there = troopsAmong(garrison(world, town));
    // The hero isn't part of the garrison, so he is added to this copy as one unit.
    if (const Record* hero = heroAtHome(world, whole(town, "id"))) there[text(*hero, "type")] = 1;
    // Goes through all names in the wish: an unknown unit counts as 0 at home and is refused. A
    // negative count would add to the garrison when it is withdrawn.
    for (const auto& [unit, count] : wanted)
        if (whole(wanted, unit) < 0 || whole(wanted, unit) > whole(there, unit))
            throw Refusal("There are not that many units.");
    if (troopsAmong(wanted).empty()) throw Refusal("You have not chosen any units.");
}

void checkWay(World& world, Record& town, const Record& movement) {
    if (isAttack(movement) && isAtPeace(world)) throw Refusal("The world is at peace.");
    const Record& goal = goalOf(world, movement);
    const Troops troops = troopsIn(movement, "units");
    // A hero needs a ship to reach another island, even if he goes alone.
    const bool hasHero = !heroAmong(troops).empty(), isStranded = hasHero && !hasShips(troops);
    if (hasHero && !isAttack(movement)) throw Refusal("A hero stays in no other city.");
    if (whole(goal, "island_id") != whole(town, "island_id") &&
        (isStranded || !fitOnTheirShips(troops, flag(part(town, "researches"), "berth"))))
        throw Refusal("There is not enough room on your transport ships.");
    if (const char* obstacle = obstacleFor(world, movement)) throw Refusal(obstacle);
    if (isAttack(movement) && isHeldBySender(world, movement)) throw Refusal("Your own troops hold this city.");
    // Protection stops attacks only; support may still come. Temples have none.
    if (!isTemple(goal) && isAttack(movement) && whole(goal, "protection_ends_at") > world.now())
        throw Refusal("This city is under protection.");
    // An owner who isn't in the table of players has no culture level, so the limit doesn't apply.
    const Record* player = world.find("players", whole(town, "player_id"));
    if (player && seeksTown(world, movement) && freeCitySlots(world, *player) < 1)
        throw Refusal("Your culture level is too low for another city.");
}

// `end` is the name of the member to compare, so one function counts both directions.
std::int64_t attacksWith(World& world, std::string_view end, Id town) {
    return std::ranges::count_if(world.table("movements"), [&](const auto& row) {
        return whole(row.second, end) == town && isAttack(row.second);
    });
}

}  // namespace

MapPoint placeOf(World& world, const Record& town) {
    return Archipelago::place(world.sea().island(whole(town, "island_id")), int(whole(town, "place")));
}

double tilesBetween(World& world, const Record& town, const Record& other) {
    const MapPoint from = placeOf(world, town), to = placeOf(world, other);
    return std::hypot(from.x - to.x, from.y - to.y) / MapPoint::tile;
}

Seconds wayTime(const World& world, double tiles, double speed) {
    // 20 tiles at speed 10 take 3000 * 20 / 10 + 900 = 6900 seconds before the world's speed
    // counts.
    return world.lasting(shortestWay + std::llround(3000 * tiles / speed));
}

double speedOf(World& world, Id home, const UnitRule& unit) {
    const Record* const town = world.find("towns", home);
    // The percentages are added up, not multiplied: 10 from temples and 15 from the lighthouse
    // make a ship 1.25 times as fast. The lighthouse and the wonder help ships only.
    double haste = templePercent(world, ownerOf(world, home), "unit_movement_boost_alliance");
    if (unit.kind == UnitKind::Naval)
        haste += wonderPercent(world, ownerOf(world, home), "lighthouse_of_alexandria") +
                 (town && levelOf(*town, "lighthouse") > 0 ? lighthousePercent : 0);
    return unit.speed * (1 + haste / 100);
}

Seconds travelTime(World& world, Id home, double tiles, const Troops& troops, const Record* hero) {
    const bool isNaval = hasShips(troops);
    Seconds time = world.lasting(shortestWay);
    // The slowest unit sets the time. As soon as ships are along, land units ride on them and
    // their own speed doesn't count.
    for (const auto& [id, count] : troopsAmong(troops))
        if (const UnitRule& unit = *fighterRule(id); !isNaval || unit.kind == UnitKind::Naval)
            time = std::max(time, wayTime(world, tiles, speedOf(world, home, unit)));
    // The hero's skill and the sirens don't add up: with the skill, sirens are ignored.
    if (const double haste = skillOf(hero, "atalanta")) return hastened(time, haste);
    return whole(troops, "siren") > 0 ? withSirens(world, time, whole(troops, "siren")) : time;
}

Record landTimes(World& world, const Record& town, const Record& goal) {
    const double tiles = tilesBetween(world, town, goal);
    Record times;
    const auto add = [&](const std::string& unit) {
        // Each unit is timed as if it went alone, so a mixed troop takes the largest of its times.
        times[unit] = travelTime(world, whole(town, "id"), tiles, {{unit, 1}});
    };
    for (const UnitRule& unit : unitRules())
        if (unit.kind == UnitKind::Ground) add(unit.id);
    if (const Record* hero = heroAtHome(world, whole(town, "id"))) add(text(*hero, "type"));
    return times;
}

Seconds foundingTime(World& world, Id player) {
    const double saved = artifactPercent(world, player, "palladion");
    // Two hours at speed 1. An artifact that saves 10 percent leaves 6480 of the 7200 seconds.
    return world.lasting(std::llround(2 * 3600 * (1 - saved / 100)));
}

Record& targetTown(World& world, Id id) {
    Record* town = world.find("towns", id);
    if (!town) throw Refusal("There is no such city.");
    return furnish(world, *town);
}

Record& battlefield(World& world, Id id) {
    return world.find("temples", id) ? targetTemple(world, id) : targetTown(world, id);
}

void checkSending(World& world, const Record& town, Id target) {
    if (siegeOf(world, whole(town, "id"))) throw Refusal("Nothing leaves a besieged city.");
    // A voyage to a free place has no target town and passes here as 0.
    if (target == whole(town, "id")) throw Refusal("A city cannot be its own target.");
}

// Gives the reason as text, or null if the way is free, so the caller decides what to do with it;
// checkWay refuses.
const char* obstacleFor(World& world, const Record& movement) {
    const Id goal = whole(movement, "target_town_id");
    if (const Record* temple = world.find("temples", goal)) return obstacleTo(world, *temple, movement);
    const Record* siege = siegeOf(world, goal);
    // Only support is shut out by a siege. Attacks pass, since they may free the town.
    const bool isShutOut =
        siege && text(movement, "type") == "support" && !joins(world, movement, whole(*siege, "origin_town_id"));
    return isShutOut ? inEnemyHands : nullptr;
}

void checkGift(World& world, const Record& town) {
    if (siegeOf(world, whole(town, "id"))) throw Refusal(inEnemyHands);
}

Record& startMovement(World& world, Record movement) {
    movement["started_at"] = world.now();
    // An arrival that the caller has set is kept, as with turnRound, whose way back isn't the
    // whole way.
    if (!movement.contains("arrival_at")) movement["arrival_at"] = world.now() + wholeWay(world, movement);
    Record& started = world.add("movements", std::move(movement));
    // Spies have no units, so there is no group to tell the client of.
    if (started.contains("units"))
        world.changed(senderOf(world, started), "Units", whole(started, "id"), travellersRecord(world, started));
    return started;
}

Record& sendTroops(World& world, Record& town, Record movement) {
    const Id home = whole(town, "id");
    movement["origin_town_id"] = home;
    // All checks come before the first change, so a refusal leaves garrison and hero as they were.
    checkSending(world, town, whole(movement, "target_town_id"));
    checkTroops(world, town, part(movement, "units"));
    // Set before checkWay, so that obstacleFor sees the arrival, and startMovement doesn't reckon
    // it again.
    movement["arrival_at"] = world.now() + wholeWay(world, movement);
    checkWay(world, town, movement);

    Troops troops = troopsIn(movement, "units");
    movement["units"] = troops;
    if (Record* hero = heroOf(world, home, troops)) {
        // The hero keeps his own note of where he goes, under whichever of the two names the
        // movement has.
        for (const char* goal : {"target_town_id", "target_name"})
            if (movement.contains(goal)) (*hero)[goal] = movement[goal];
        tellHero(world, *hero);
    }
    // The hero was never in the garrison, so he must not be withdrawn from it.
    withdraw(world, garrison(world, town), withoutHero(troops));
    return startMovement(world, std::move(movement));
}

void sendHome(World& world, Record& guests, const Troops& leaving) {
    const Id place = whole(guests, "current_town_id");
    Record* const quest = world.find("island_quests", place);
    // The guests' home is the origin and their present place the target, as if they had once set
    // out from home. insert leaves alone what goalAt has already set.
    Record movement = quest ? goalAt(world, *quest) : Record{{"target_town_id", place}};
    movement.insert({{"type", "support"},
                     {"returning", true},
                     {"origin_town_id", whole(guests, "home_town_id")},
                     {"units", leaving}});
    startMovement(world, std::move(movement));
    withdraw(world, guests, leaving);
}

Record endMovement(World& world, Id id) {
    // The row must exist, as an empty node has no value. The record is moved out and belongs to
    // the caller.
    Record movement = std::move(world.table("movements").extract(id).mapped());
    if (movement.contains("units")) world.gone(senderOf(world, movement), "Units", id);
    return movement;
}

Record& turnRound(World& world, Id id) {
    Record movement = endMovement(world, id);
    const Seconds arrival = whole(movement, "arrival_at");
    // A row without a start gets one from its arrival. This needs portal_id, so it must come
    // before the erasing.
    const Seconds start = whole(movement, "started_at", arrival - wholeWay(world, movement));
    for (const char* key : {"id", "power_id", "portal_id", "strategies", "founded_at"}) movement.erase(key);
    movement["returning"] = true;
    // The way back takes as long as the troops have been under way. Started at 1000 and due at
    // 1600, they need 200 seconds if turned at 1200, but no more than 600 if turned at 1700, and
    // at least 1.
    movement["arrival_at"] = world.now() + std::max<Seconds>(1, std::min(arrival, world.now()) - start);
    return startMovement(world, std::move(movement));
}

void sendBack(World& world, Id id, const std::string& reason) {
    const Record& back = turnRound(world, id);
    const Id sender = senderOf(world, back);
    if (!sender) return;
    // The target must be an existing town or temple, as the result isn't tested; a voyage to a
    // free place can't be sent back this way.
    const Record &home = world.get("towns", whole(back, "origin_town_id")),
                 &place = *townOrTemple(world, whole(back, "target_town_id"));
    sendReport(world, {{"player_id", sender},
                       {"type", ""},
                       {"subject", "The troops from " + text(home, "name") + " turn back at " + text(place, "name") +
                                       ". " + reason}});
}

void leaveBattle(World& world, Id id, const Troops& left, const Troops& fallen) {
    Record& attack = world.table("movements").at(id);
    // Must come before the units change, because the time depends on the slowest of those who set
    // out. emplace keeps a start that is already there.
    attack.emplace("started_at", whole(attack, "arrival_at") - wholeWay(world, attack));
    Troops leaving = left;
    if (const std::string hero = heroAmong(troopsIn(attack, "units")); !hero.empty()) {
        // The hero goes home even if he fell, then as wounded. So an attack with a hero always
        // turns round and never ends here.
        leaving[hero] = 1;
        attack["wounded"] = whole(fallen, hero) > 0;
    }
    attack["units"] = leaving;
    if (leaving.empty())
        endMovement(world, id);
    else
        turnRound(world, id);
}

bool isHeldBySender(World& world, const Record& movement) {
    const Id sender = senderOf(world, movement);
    // The first test keeps a sender of 0 from matching a town that nobody holds.
    return sender && sender == holderOfTown(world, whole(movement, "target_town_id"));
}

bool isAttack(const Record& movement) {
    const std::string type = text(movement, "type");
    // The prefix also covers "attack_takeover". Spies, support and troops on their way home are no
    // attacks, but an illusion is one, so that it is counted and shown as such.
    return !flag(movement, "returning") && (type.starts_with("attack") || type == "revolt" || type == "illusion");
}

Id senderOf(World& world, const Record& movement) { return ownerOf(world, whole(movement, "origin_town_id")); }

bool concerns(World& world, const Record& movement, Id player) {
    if (senderOf(world, movement) == player) return true;
    // Spies and troops on their way home are known to their sender alone.
    if (flag(movement, "returning") || text(movement, "type") == "spy") return false;
    const Record* siege = siegeOf(world, whole(movement, "target_town_id"));
    // Whoever besieges a town learns of what comes to it, just like its owner.
    return ownerOf(world, whole(movement, "target_town_id")) == player || (siege && senderOf(world, *siege) == player);
}

bool isCancelable(World& world, const Record& movement, Id player) {
    const std::string type = text(movement, "type");
    // The time limit is exclusive: at started_at + cancelTime it is already too late.
    return senderOf(world, movement) == player && !flag(movement, "returning") && type != "colonization" &&
           type != "illusion" && world.now() < whole(movement, "started_at") + cancelTime;
}

// The pointers lead into the table, so don't use one after its movement has ended or turned round.
std::vector<const Record*> movementsTo(World& world, Id town) {
    std::vector<const Record*> coming;
    for (const auto& [id, movement] : world.table("movements"))
        if (whole(movement, "target_town_id") == town && !flag(movement, "returning") &&
            text(movement, "type") != "spy")
            coming.push_back(&movement);
    // Movements that arrive in the same second keep the order of the table.
    std::ranges::stable_sort(coming, {}, [](const Record* movement) { return whole(*movement, "arrival_at"); });
    return coming;
}

std::int64_t incomingAttacks(World& world, Id town) { return attacksWith(world, "target_town_id", town); }
std::int64_t outgoingAttacks(World& world, Id town) { return attacksWith(world, "origin_town_id", town); }

}  // namespace korvadia::practice
