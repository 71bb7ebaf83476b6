/*
 * Carries sieges and revolts from their row in takeovers to their end, and shows sieges to the
 * players. When finished_at is due, endTakeover drops a revolt, and passes a siege to conquer or,
 * at a temple without a claiming alliance, to liftSiege. conquer reports, strips the town while it
 * still has its old owner, hands it over and then tells both sides; liftSiege sends the troops
 * home instead. Revolts and sieges share one table, so code that means sieges has to ask isSiege.
 * Rows vanish during these steps, so ids are collected before anything is erased.
 */
#include "practice/features/war/Conquest.h"

#include <ranges>
#include <set>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/alliance/AllianceLog.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/camp/Camp.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/market/Trades.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// Whatever is not marked as a revolt counts as a siege, even a row without a type.
bool isSiege(const Record& takeover) { return text(takeover, "type") != "revolt"; }
// Works for movements and takeovers alike, as both name a town or a temple in target_town_id.
bool goesToTemple(World& world, const Record& row) { return world.find("temples", whole(row, "target_town_id")); }

// Returns a copy of the ids, so callers may erase rows of the same table while they go through the
// result. Erasing inside a loop over the table itself would break that loop.
std::vector<Id> idsWith(World& world, std::string_view table, std::string_view key, Id value) {
    std::vector<Id> ids;
    for (const auto& [id, row] : world.table(table))
        if (whole(row, key) == value) ids.push_back(id);
    return ids;
}

// Tells both sides the end of a siege, so that their maps draw the town again.
void tellConquestOver(World& world, const Record& town, const std::set<Id>& players, bool isWon) {
    const MapPoint at = placeOf(world, town);
    // A won siege names the exact place, a lost one the chunks of the map that hold it. The set of
    // players spares a second message if both sides are the same player.
    const Record info =
        isWon ? Record{{"won", true}, {"abs_x", at.x}, {"abs_y", at.y}}
              : Record{{"won", false}, {"chunks_x", json::array{at.chunkX()}}, {"chunks_y", json::array{at.chunkY()}}};
    for (const Id player : players)
        world.tell(player,
                   {{"type", "systemmessage"}, {"subject", "conquestInfo"}, {"param_str", json::serialize(info)}});
}

void reportEndedRevolts(World& world, const Record& town, Id winner) {
    // Has to run before the rows in takeovers are erased, as conquer does it. The set gives a
    // player with two revolts in the town one report, and the loop below skips the winner and
    // senders with id 0.
    std::set<Id> rebels;
    for (const Id id : idsWith(world, "takeovers", "target_town_id", whole(town, "id")))
        if (const Record& takeover = world.get("takeovers", id); !isSiege(takeover))
            rebels.insert(senderOf(world, takeover));
    Record raw{{"is_temple", isTemple(town)}, {"town_id", whole(town, "id")}, {"town_name", text(town, "name")}};
    if (isTemple(town)) raw.insert({{"size", text(town, "temple_size")}, {"god", text(town, "god")}});
    for (const Id rebel : rebels)
        if (rebel && rebel != winner)
            sendReport(world, {{"player_id", rebel},
                               {"type", "terminated_revolt"},
                               {"subject", "Your revolt in " + text(town, "name") + " has ended"},
                               {"raw_report", raw}});
}

// Turns round the support on its way to the town: that of the attacker's friends, or that of all others.
void sendSupportBack(World& world, Id town, Id attacker, bool isFriends, const char* reason) {
    // joins tells whether the support helps the attacker. A lifted siege passes true, so the
    // besieger's helpers turn round; a conquered town passes false, so everybody else does.
    for (const Record* movement : movementsTo(world, town))
        if (text(*movement, "type") == "support" && joins(world, *movement, attacker) == isFriends)
            sendBack(world, whole(*movement, "id"), reason);
}

// Removes everything that the old owner had in the town, and sent from it. Help for the old owner turns round.
void stripTown(World& world, Id town, Id attacker) {
    // Must run before the town changes hands, because ownerOf has to name the loser, who is told
    // what is gone.
    constexpr std::pair<const char*, const char*> orders[] = {{"building_orders", "BuildingOrder"},
                                                              {"research_orders", "ResearchOrder"},
                                                              {"unit_orders", "UnitOrder"},
                                                              {"celebrations", "Celebration"}};
    for (const auto& [table, subject] : orders)
        for (const Id id : idsWith(world, table, "town_id", town)) {
            world.table(table).erase(id);
            world.gone(ownerOf(world, town), subject, id);
        }
    // Takeovers at this town are erased and not lifted, since liftSiege would send home the guests
    // who have helped the victor.
    for (const Id id : idsWith(world, "takeovers", "target_town_id", town)) world.table("takeovers").erase(id);
    // This comes before the loop over movements on purpose: liftSiege starts a way home for the
    // besiegers from this town, and the next line ends it together with the others. In the other
    // order those troops would still be heading for a town that is no longer theirs.
    for (const Id id : idsWith(world, "takeovers", "origin_town_id", town)) liftSiege(world, id);
    for (const Id id : idsWith(world, "movements", "origin_town_id", town)) endMovement(world, id);
    sendSupportBack(world, town, attacker, false, inEnemyHands);
    // Goes by the home town, so the town's units are dissolved wherever they stand, also as guests
    // elsewhere.
    for (const Id id : idsWith(world, "units", "home_town_id", town)) dissolve(world, id);
    for (const Id id : idsWith(world, "reservations", "town_id", town)) world.table("reservations").erase(id);
    // Heroes are not lost with their town. They lose their home and any journey, and hold no town
    // until they get a new one.
    for (const Id id : idsWith(world, "heroes", "home_town_id", town)) {
        Record& hero = world.get("heroes", id);
        for (const char* key : {"home_town_id", "target_town_id", "target_name", "town_arrival_at"}) hero.erase(key);
        tellHero(world, hero);
    }
    // The town's own units are dissolved by now, so what is left are guests. They stay in the
    // town; the loser is just told that they are out of sight.
    for (const Record* guests : groupsIn(world, town))
        if (ownerOf(world, whole(*guests, "home_town_id")) != ownerOf(world, town))
            world.gone(ownerOf(world, town), "Units", whole(*guests, "id"));
    world.table("militias").erase(town);
}

void endTakeover(World& world, Id id) {
    // Temples go to an alliance, so a besieger who has left his alliance cannot take one and the
    // siege is lifted. This must be settled before the row is taken out, because liftSiege takes
    // it out itself.
    const Record& besieging = world.get("takeovers", id);
    if (isSiege(besieging) && goesToTemple(world, besieging) &&
        !allianceFrom(world, whole(besieging, "origin_town_id")))
        return liftSiege(world, id);
    // The row leaves the table before conquer runs, so the siege no longer counts there. For a
    // revolt this is all that happens.
    const Record takeover = std::move(world.table("takeovers").extract(id).mapped());
    const Id origin = whole(takeover, "origin_town_id"), target = whole(takeover, "target_town_id");
    // Nothing is conquered if the attacking town has no owner any more or the target does not
    // exist.
    if (isSiege(takeover) && ownerOf(world, origin) && townOrTemple(world, target))
        conquer(world, battlefield(world, target), origin, troopsIn(takeover, "units"));
}

// An id without a player gives empty names and alliance 0, so the answer keeps its shape for an
// empty siege too.
Record sideOf(World& world, Id id) {
    const Record* player = world.find("players", id);
    const Record* alliance = player ? allianceOf(world, *player) : nullptr;
    return {{"id", id},
            {"name", player ? text(*player, "name") : ""},
            {"alliance_id", alliance ? whole(*alliance, "id") : 0},
            {"alliance_name", alliance ? text(*alliance, "name") : ""}};
}

// If the siege is empty, the values are empty, too.
Record conquestRecord(const Visit& visit, const Record& siege, Record& town) {
    World& world = visit.world;
    const Record* home = world.find("towns", whole(siege, "origin_town_id"));
    // An empty siege has no target, so neither the besiegers nor the movements are looked up for
    // it.
    Record record{
        {"conqueror", sideOf(world, senderOf(world, siege))},
        {"conqueror_units_id", whole(siege, "id")},
        {"conquest_finished_at", whole(siege, "finished_at")},
        {"conqueror_units", siege.empty() ? Troops() : besiegers(world, siege)},
        {"public_id", text(siege, "public_id")},
        {"conqueror_town", {{"id", home ? whole(*home, "id") : 0}, {"name", home ? text(*home, "name") : ""}}},
        {"town", townRecord(world, town)},
        {"format_movements",
         siege.empty() ? json::array() : formatMovements(world, whole(town, "id"), visit.playerId())}};
    // A town without an owner has no defender, and the key is left out.
    if (const Id owner = whole(town, "player_id")) record["defender"] = sideOf(world, owner);
    return record;
}

// Asks for the owner and not for holderOfTown, which would name the besieger during the siege and
// shut the defender out. It is false for null and for revolts, so callers may use the pointer once
// it is true.
bool isPartyTo(const Visit& visit, const Record* siege) {
    return siege && isSiege(*siege) &&
           (senderOf(visit.world, *siege) == visit.playerId() ||
            ownerOf(visit.world, whole(*siege, "target_town_id")) == visit.playerId());
}

json::value conquestData(const Visit& visit) {
    Record& town = battlefield(visit.world, whole(visit.params, "town_id"));
    const Record* siege = siegeOf(visit.world, whole(town, "id"));
    if (isPartyTo(visit, siege)) return conquestRecord(visit, *siege, town);
    // The owner of a town that is not besieged gets the empty record; everybody else is refused.
    if (whole(town, "player_id") != visit.playerId()) throw Refusal("You are not conquering this city.");
    return conquestRecord(visit, {}, town);
}

json::value sharedConquest(const Visit& visit) {
    // Open to any player who knows the public id. The key must be present, or an empty id in the
    // call would match the sieges that are not published.
    for (const auto& [id, siege] : visit.world.table("takeovers"))
        if (siege.contains("public_id") && text(siege, "public_id") == text(visit.params, "public_id"))
            return conquestRecord(visit, siege, battlefield(visit.world, whole(siege, "target_town_id")));
    throw Refusal("This conquest is not published.");
}

json::value sharedConquests(const Visit& visit) {
    constexpr std::int64_t pageSize = 25;
    json::array rows;
    std::int64_t total = 0;
    // Runs from the highest id down, so sieges begun later stand first.
    for (const auto& [id, siege] : visit.world.table("takeovers") | std::views::reverse) {
        if (!siege.contains("public_id") || !isPartyTo(visit, &siege)) continue;
        // The total rises for each matching siege, on the page or not. With offset 25 the 26th
        // match becomes row 0 and the 50th row 24; the 51st is row 25, which is counted but not
        // listed.
        const std::int64_t row = total++ - whole(visit.params, "offset");
        if (row < 0 || row >= pageSize) continue;
        const Record& town = battlefield(visit.world, whole(siege, "target_town_id"));
        Record entry{{"units_id", id},
                     {"conqueror_town_name", text(targetTown(visit.world, whole(siege, "origin_town_id")), "name")},
                     {"defender_town_name", text(town, "name")},
                     {"created_at", whole(siege, "started_at")},
                     {"public_id", text(siege, "public_id")}};
        if (const Id owner = whole(town, "player_id")) entry["defender_name"] = sideOf(visit.world, owner)["name"];
        rows.push_back(std::move(entry));
    }
    return {{"conquests_total", total}, {"conquests_length", rows.size()}, {"conquests", rows}};
}

// Both sides pass, so the defender can publish the siege or withdraw it as well as the attacker.
Record& ownSiege(const Visit& visit) {
    Record* siege = visit.world.find("takeovers", whole(visit.params, "command_id"));
    if (!isPartyTo(visit, siege)) throw Refusal("This conquest is over.");
    return *siege;
}

json::value publishSiege(const Visit& visit) {
    Record& siege = ownSiege(visit);
    // Publishing again keeps the id that was given out. After unpublishSiege has erased it, the
    // next one is new, and the old one finds nothing.
    if (!siege.contains("public_id")) siege["public_id"] = "c" + std::to_string(visit.world.newId());
    return Record{{"public_id", text(siege, "public_id")}};
}

json::value unpublishSiege(const Visit& visit) {
    ownSiege(visit).erase("public_id");
    return nullptr;
}

const std::string conquestAnswer =
    "conqueror(id:int, name:text, alliance_id:int, alliance_name:text), defender?(id:int, name:text, alliance_id:int, "
    "alliance_name:text), conqueror_units_id:int, conquest_finished_at:number, conqueror_units{}:int, public_id:text, "
    "conqueror_town(id:int, name:text), town:object, format_movements[](" +
    commandShape() + ")";

const Call<Visit> conquestCalls[] = {
    {"ApiConquest.getData", "town_id:int", conquestAnswer.c_str(), conquestData, {.version = 4}},
    {"ApiConquest.getSharedConquestByPublicId",
     "public_id:text",
     conquestAnswer.c_str(),
     sharedConquest,
     {.version = 2}},
    {"ApiConquest.getSharedConquests", "offset:int",
     "conquests[](units_id:int, conqueror_town_name:text, defender_town_name:text, defender_name?:text, "
     "created_at:int, public_id:text), conquests_total:int, conquests_length:int",
     sharedConquests},
    {"ApiConquest.publish", "command_id:int", "public_id:text", publishSiege},
    {"ApiConquest.unpublish", "command_id:int", "", unpublishSiege},
};

// Holds for revolts and sieges alike, as both rows carry finished_at; endTakeover tells them
// apart.
const Due conquestDues[] = {
    {"takeovers", [](const Record& takeover) { return whole(takeover, "finished_at"); }, endTakeover}};

}  // namespace

// The pointer leads into the table, so it is good only until that row is taken out. Revolts are
// passed over.
Record* siegeOf(World& world, Id town) {
    for (auto& [id, takeover] : world.table("takeovers"))
        if (whole(takeover, "target_town_id") == town && isSiege(takeover)) return &takeover;
    return nullptr;
}

// Whoever besieges a town holds it until the siege ends, so friendship and spells are judged by
// the besieger and not by the owner.
Id holderOfTown(World& world, Id town) {
    const Record* siege = siegeOf(world, town);
    return siege ? senderOf(world, *siege) : ownerOf(world, town);
}

// The troops of the siege stand in its own row and those of the helpers in groups in the town, so
// both are added: 100 in the row and 20 of the same unit in a group make 120. Groups at home in
// the town are the defender's and don't count.
Troops besiegers(World& world, const Record& siege) {
    const Id town = whole(siege, "target_town_id");
    Troops troops = troopsIn(siege, "units");
    for (const Record* group : groupsIn(world, town))
        if (whole(*group, "home_town_id") != town) troops = troops + troopsAmong(*group);
    return troops;
}

void liftSiege(World& world, Id id) {
    // The row goes first, so that holderOfTown names the owner again while the rest is done. The
    // copy is needed because the row is read until the end.
    const Record siege = std::move(world.table("takeovers").extract(id).mapped());
    const Id origin = whole(siege, "origin_town_id"), target = whole(siege, "target_town_id");
    // The besiegers may all have fallen, and then no movement is started.
    if (const Troops left = troopsIn(siege, "units"); !left.empty())
        startMovement(world, {{"type", "abort"},
                              {"returning", true},
                              {"origin_town_id", origin},
                              {"target_town_id", target},
                              {"units", left}});
    // Guests in a besieged town are the besieger's helpers and have to leave with him. A revolt
    // does not hold the town, so guests stay when one ends.
    for (Record* group : groupsIn(world, target))
        if (isSiege(siege) && whole(*group, "home_town_id") != target) sendHome(world, *group, troopsAmong(*group));
    if (isSiege(siege) && !goesToTemple(world, siege))
        sendSupportBack(world, target, origin, true, "The siege is over.");
    // A temple is not found among the towns, so no message goes out for it.
    if (const Record* town = world.find("towns", target))
        tellConquestOver(world, *town, {ownerOf(world, origin), ownerOf(world, target)}, false);
}

// The sieges are lifted first, which already sends their helpers home; the second loop catches the
// guests in a place without a siege.
void sendOthersHome(World& world, Id place) {
    for (const Id id : idsWith(world, "takeovers", "target_town_id", place)) liftSiege(world, id);
    for (Record* group : groupsIn(world, place))
        if (whole(*group, "home_town_id") != place) sendHome(world, *group, troopsAmong(*group));
}

void leaveTowns(World& world, Id player) {
    leaveTrades(world, player);
    for (const Id town : world.townsOf(player)) {
        sendOthersHome(world, town);
        // Sieges that start from the player's towns end too, not just those laid to them.
        for (const Id id : idsWith(world, "takeovers", "origin_town_id", town)) liftSiege(world, id);
        // The name is copied into the rows that still head for the town while the town can be
        // looked up under this player.
        for (const char* table : {"movements", "heroes"})
            for (auto& [id, row] : world.table(table))
                if (whole(row, "target_town_id") == town) row["target_name"] = text(world.get("towns", town), "name");
    }
}

// The attacker's own troops join in any case. Those of allies join unless their sender owns the
// target: an owner who is in the attacker's alliance defends his own town. The test for zero keeps
// two players without an alliance from counting as allies.
bool joins(World& world, const Record& support, Id attacker) {
    const Id sender = senderOf(world, support), alliance = allianceFrom(world, attacker);
    if (sender == ownerOf(world, attacker)) return true;
    return alliance && allianceFrom(world, whole(support, "origin_town_id")) == alliance &&
           sender != ownerOf(world, whole(support, "target_town_id"));
}

// Attacks by the enemies whom a quest has provoked go on, or the quest would never end.
void makePeace(World& world) {
    // The ids are collected first, because turnRound and liftSiege change the tables that these
    // loops go through.
    std::vector<Id> attacks, sieges;
    for (const auto& [id, movement] : world.table("movements"))
        if (isAttack(movement) && !movement.contains("origin_name")) attacks.push_back(id);
    for (const auto& [id, takeover] : world.table("takeovers")) sieges.push_back(id);
    for (const Id id : attacks) turnRound(world, id);
    for (const Id id : sieges) liftSiege(world, id);
}

void conquer(World& world, Record& town, Id attacker, Troops victors) {
    Record& home = targetTown(world, attacker);
    // Read before handOver, after which the town's player_id names the winner.
    const Id id = whole(town, "id"), winner = whole(home, "player_id"), loser = whole(town, "player_id");
    // The reports are made while the town still bears the loser as its owner, and the revolts are
    // reported before their rows disappear.
    Record raw = rawReport(world, "conquered_town", home, town);
    raw["is_temple"] = isTemple(town);
    reportToBoth(world, home, town,
                 {{"type", "conquered_town"}, {"subject", subjectOf(home, "conquers", town)}, {"raw_report", raw}});
    reportEndedRevolts(world, town, winner);
    // At a temple the takeovers are erased and the victors move in, but nothing is stripped and
    // the temple passes to the attacker's alliance.
    if (isTemple(town)) {
        for (const Id takeover : idsWith(world, "takeovers", "target_town_id", id))
            world.table("takeovers").erase(takeover);
        // The conquest uses up one colony ship: of 50 fighters and 2 ships, 50 fighters and 1 ship
        // are stationed. The same holds for a town below.
        station(world, attacker, id, std::move(victors) - Troops{{"colonize_ship", 1}});
        tellTown(world, home);
        return takeTemple(world, town, allianceFrom(world, attacker));
    }

    // A town without an owner has no loser, so the list may hold the winner alone.
    std::vector<Record*> players;
    for (const Id player : {winner, loser})
        if (Record* record = world.find("players", player)) players.push_back(record);
    // Done while the town still counts for the loser; the state after the change goes out with
    // tellGods near the end.
    for (Record* player : players) godsRecord(world, *player);
    countResources(world, town);
    for (const Id offer : idsWith(world, "offers", "town_id", id)) withdrawOffer(world, offer);
    // Has to precede handOver, or the losses would be told to the winner.
    stripTown(world, id, attacker);
    world.gone(loser, "Town", id);
    world.handOver(town, winner);
    logConquest(world, id, winner, loser);
    for (const char* key : {"points", "battles", "known_commands"}) town.erase(key);

    tellTown(world, town);
    tellBuildings(world, town);
    tellResearches(world, town);
    // Spells on the town outlast the conquest. They vanish for the loser and are told anew under
    // the new owner.
    for (const Record* power : powersOn(world, id)) {
        world.gone(loser, "CastedPowers", whole(*power, "id"));
        tellPower(world, *power);
    }
    handOverTrades(world, town, loser);
    garrison(world, town);
    for (const Record* group : groupsIn(world, id)) tellUnits(world, *group);
    station(world, attacker, id, std::move(victors) - Troops{{"colonize_ship", 1}});
    tellTown(world, home);
    for (Record* player : players) {
        tellGods(world, *player);
        if (has(world, "battlepoint_villages")) tellCamp(world, *player);
    }
    tellConquestOver(world, town, {winner, loser}, true);
}

// True for troops on the way out with a colony ship that will found or take a town. On a revolt
// world any attack with the ship counts, as attack_takeover is not offered there.
bool seeksTown(World& world, const Record& movement) {
    const std::string type = text(movement, "type");
    if (flag(movement, "returning") || !troopsIn(movement, "units").contains("colonize_ship")) return false;
    if (goesToTemple(world, movement)) return false;
    return type == "colonization" || type == "attack_takeover" || (isAttack(movement) && has(world, "is_revolt_world"));
}

// Each town that is still to come takes a slot in advance, so that a player can't send out more
// colony ships than the culture level allows. With level 5, three towns, one ship under way and
// one siege, 5 - 3 - 1 - 1 leaves 0. The result can fall below zero. Temples take no slot.
std::int64_t freeCitySlots(World& world, const Record& player) {
    const Id id = whole(player, "id");
    std::int64_t slots = cultureLevelOf(player) - std::ssize(world.townsOf(id));
    for (const auto& [key, movement] : world.table("movements"))
        slots -= senderOf(world, movement) == id && seeksTown(world, movement);
    for (const auto& [key, takeover] : world.table("takeovers"))
        slots -= senderOf(world, takeover) == id && isSiege(takeover) && !goesToTemple(world, takeover);
    return slots;
}

extern const Feature conquestFeature{.calls = conquestCalls, .dues = conquestDues};

}  // namespace korvadia::practice
