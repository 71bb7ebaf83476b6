// What happens when a movement arrives, except for battles.

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Town.h"
#include "practice/features/camp/Camp.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/quests/IslandQuests.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/villages/Villages.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Heroes.h"

namespace korvadia::practice {
namespace {

// Brings each movement to its end when its moment has come. The table at the bottom tells when a
// row of "movements" is next due and calls arrive, which chooses one handler by direction, kind of
// goal and type. Support, spies and illusions are handled here, while attacks, villages, camps and
// quests are passed on with the movement's id. Most handlers here get the record that endMovement
// returns. A colony ship's row stays for a second run, when its town is finished.
void comeHome(World& world, const Record& movement, Record& home) {
    const Id id = whole(home, "id");
    const Troops troops = troopsIn(movement, "units");
    station(world, id, id, withoutHero(troops));
    if (Record* hero = heroOf(world, id, troops)) {
        for (const char* goal : {"target_town_id", "target_name"}) hero->erase(goal);
        if (flag(movement, "wounded")) (*hero)["cured_at"] = world.now() + world.lasting(cureTime);
        tellHero(world, *hero);
    }
    // Booty travels in the movement's own record, where the assault put it, and reaches the stores
    // only now.
    if (const json::value* booty = movement.if_contains("booty")) {
        receive(world, home, costIn(booty->as_object()));
        tellTown(world, home);
    }
    // Comes last, so that the troops and the hero who have just come home can take part in the
    // sally. Without a siege it does nothing.
    breakOut(world, home);
}

// The mythical units whose god isn't worshipped in the town, and the ships that have brought nobody else. They don't
// stay there.
Troops strangersAmong(const Troops& troops, const Record& town, bool hasBerths) {
    Troops strangers;
    // A temple takes in units of every god.
    if (isTemple(town)) return strangers;
    for (const auto& [id, count] : troops)
        if (const UnitRule* unit = unitRule(id); unit && unit->god && text(town, "god") != unit->god)
            strangers[id] = count;
    // Ships are judged by what is left once the strangers are gone, so a ship that carried only
    // strangers leaves with them. If there are no strangers, even empty ships stay.
    return strangers.empty() ? strangers : strangers + emptyShipsAmong(troops - strangers, hasBerths);
}

// One movement can split here: the guests are stationed and the strangers leave again, with a
// report for each part. The caller has already ended the old movement, so the way back needs a new
// one.
void supportArrives(World& world, const Record& movement, Record& home, const Record& target) {
    const Troops troops = troopsIn(movement, "units");
    // The ships belong to the sender, so the sender's research decides about the berths.
    const Troops strangers = strangersAmong(troops, target, flag(part(home, "researches"), "berth"));
    const auto report = [&](const char* type, const char* does, Record raw, const char* choice = "") {
        raw = rawReport(world, type, home, target, std::move(raw));
        reportToBoth(world, home, target,
                     {{"type", type}, {"subject", subjectOf(home, does, target)}, {"raw_report", std::move(raw)}},
                     choice);
    };
    if (const Troops guests = troops - strangers; !guests.empty()) {
        station(world, whole(home, "id"), whole(target, "id"), guests);
        report("support", "supports", {{"units", guests}}, "report_arriving_support");
    }
    if (strangers.empty()) return;
    // Being marked as returning, this row goes to comeHome when it arrives at its origin.
    startMovement(world, {{"type", "support"},
                          {"returning", true},
                          {"origin_town_id", whole(home, "id")},
                          {"target_town_id", whole(target, "id")},
                          {"units", strangers}});
    report("support_failed", "could not support", {});
}

void addFindings(World& world, Record& town, Record& raw) {
    Troops seen = troopsInTown(world, whole(town, "id"));
    // Besiegers stand in the siege's own row and not among the groups in the town, so they are
    // added separately.
    if (const Record* siege = siegeOf(world, whole(town, "id"))) seen = seen + troopsIn(*siege, "units");
    // The hero's entry holds the level where other units have a count.
    if (const Record* hero = heroAtHome(world, whole(town, "id"))) seen[text(*hero, "type")] = whole(*hero, "level", 1);
    raw["units"] = asReported(seen);
    raw["buildings"] = part(town, "buildings");
    raw["resources"] = asRecord(costIn(countResources(world, town)));
    raw["defender_town_god_id"] = text(town, "god");
}

void spyArrives(World& world, const Record& movement, const Record& home, Record& target) {
    // The spy needs more iron than the town has hidden: 2000 against 2000 fails, 2001 succeeds.
    const bool isUnseen = whole(movement, "iron") > whole(target, "hidden_iron");
    Record raw = rawReport(world, "espionage", home, target);
    raw["payed_iron"] = whole(movement, "iron");
    raw["created_by"] = text(raw, "attacker_name");
    if (isUnseen) addFindings(world, target, raw);

    // Both reports share one raw record. The iron left is overwritten before each is sent, so that
    // each player reads the figure of the own town.
    const auto report = [&](const Record& town, bool isGoodNews) {
        raw["espionage_storage_left"] = whole(town, "hidden_iron");
        sendReport(world, {{"player_id", whole(town, "player_id")},
                           {"town_id", whole(town, "id")},
                           {"type", "espionage"},
                           {"subject", subjectOf(home, isUnseen ? "spies on" : "fails to spy on", target)},
                           {"fight_result_dot", isGoodNews ? "green" : "red"},
                           {"raw_report", raw}});
    };
    report(home, isUnseen);
    // The owner of the target learns of a failed spy in any case, but of a successful one only
    // with an oracle. A town without a player gets no report.
    if (whole(target, "player_id") && (!isUnseen || levelOf(target, "oracle") > 0)) report(target, !isUnseen);
}

// Only sends reports. The movement has already ended, so nothing fights, stays or travels back.
void illusionArrives(World& world, const Record& home, const Record& target) {
    Record raw = rawReport(world, "illusion", home, target);
    raw["wisdom_used"] = false;
    reportToBoth(world, home, target,
                 {{"type", "illusion"}, {"subject", subjectOf(home, "deceives", target)}, {"raw_report", raw}});
}

std::string subjectOfShip(const Record& home, const std::string& does) {
    return "The colony ship from " + text(home, "name") + " " + does;
}

// Serves both the landing and the founding. At the landing there is no town yet, so newTown is
// empty.
void reportFounding(World& world, const Record& home, const std::string& does, const Record& newTown, Record raw) {
    raw["failed"] = false;
    sendReport(world, {{"player_id", whole(home, "player_id")},
                       {"type", "colonization"},
                       {"subject", subjectOfShip(home, does)},
                       {"raw_report", rawReport(world, "colonization", home, newTown, std::move(raw))}});
}

void foundColony(World& world, const Record& movement, const Record& home) {
    const Id player = whole(home, "player_id");
    Record& town =
        foundTown(world, player, {{"island_id", whole(movement, "island_id")}, {"place", whole(movement, "place")}});
    const Id id = whole(town, "id");
    world.tell(player, {{"type", "systemmessage"},
                        {"subject", "uninhabitedPlaceColonized"},
                        {"param_str", json::serialize(townRecord(world, town))}});
    tellBuildings(world, town);
    tellResearches(world, town);
    // One colony ship is used up by the founding. The rest stays as support from the home town: of
    // 2 colony ships and 10 escorts, 1 and 10 remain.
    station(world, whole(home, "id"), id, troopsIn(movement, "units") - Troops{{"colonize_ship", 1}});
    tellTown(world, town);
    reportFounding(world, home, "has founded " + text(town, "name"), town, {{"type", "founded"}});
}

// Runs twice for each ship: when it lands, and when the town is finished.
void colonyShipArrives(World& world, Record& movement, Record& home) {
    // Checked on both runs, as another town may have taken the place while this one was being
    // built.
    const bool isTaken = std::ranges::any_of(world.townsOn(whole(movement, "island_id")), [&](Id town) {
        return whole(world.get("towns", town), "place") == whole(movement, "place");
    });
    if (isTaken) {
        turnRound(world, whole(movement, "id"))["type"] = "colonization_failed";
        // without a type, as the client's text for a failed colonization blames the culture level
        sendReport(world, {{"player_id", whole(home, "player_id")},
                           {"type", ""},
                           {"subject", subjectOfShip(home, "has found its place taken")}});
    } else if (!movement.contains("founded_at")) {
        const Seconds time = foundingTime(world, whole(home, "player_id"));
        // This moment is what brings the ship back here: nextStopOf prefers it to the arrival. A
        // ship that lands at 1000 with a founding time of 3600 is due again at 4600.
        movement["founded_at"] = world.now() + time;
        reportFounding(world, home, "has landed", {}, {{"type", "arrived"}, {"duration", time}});
    } else {
        foundColony(world, endMovement(world, whole(movement, "id")), home);
        tellTown(world, home);
    }
}

// The order of the tests matters. Special goals are handled before anything looks for a target
// town, and what no test has caught at the end is an attack.
void arrive(World& world, Id id) {
    Record& movement = world.table("movements").at(id);
    const Id origin = whole(movement, "origin_town_id"), goal = whole(movement, "target_town_id");
    const bool isOnItsWayOut = !flag(movement, "returning");
    // If the home town is gone, the movement ends together with its troops. The exception are
    // attackers on their way out who carry an "origin_name", as they come from no town.
    if (!world.find("towns", origin) && !(isOnItsWayOut && movement.contains("origin_name")))
        return void(endMovement(world, id));
    if (isOnItsWayOut && movement.contains("quest_id")) return reachIslandQuest(world, id);

    Record& home = targetTown(world, origin);
    const std::string type = text(movement, "type");
    if (type == "colonization" && isOnItsWayOut) return colonyShipArrives(world, movement, home);
    if (movement.contains("village_id") && isOnItsWayOut) return attackVillage(world, id);
    if (text(movement, "target_kind") == "camp" && isOnItsWayOut) return attackCamp(world, id);
    // Also taken on the way out if the target no longer exists. The troops are then home at once,
    // without a journey back.
    if (!isOnItsWayOut || !townOrTemple(world, goal)) return comeHome(world, endMovement(world, id), home);

    Record& target = battlefield(world, goal);
    if (const char* obstacle = obstacleFor(world, movement)) return sendBack(world, id, obstacle);
    if (type == "support") return supportArrives(world, endMovement(world, id), home, target);
    if (type == "spy") return spyArrives(world, endMovement(world, id), home, target);
    // An attack keeps its row, because the assault still writes the booty and the report's id into
    // it. If the sender holds the target by now, the troops turn round without a battle.
    if (type != "illusion")
        return isHeldBySender(world, movement) ? void(turnRound(world, id)) : attackArrives(world, id);
    endMovement(world, id);
    illusionArrives(world, home, target);
}

// Only a colony ship that has landed has "founded_at"; all other movements are due at their
// arrival.
Seconds nextStopOf(const Record& movement) { return whole(movement, "founded_at", whole(movement, "arrival_at")); }

const Due arrivalDues[] = {{"movements", nextStopOf, arrive}};

}  // namespace

// A constant in a namespace is visible only in its own source file unless it is declared extern.
extern const Feature arrivalFeature{.dues = arrivalDues};

}  // namespace korvadia::practice
