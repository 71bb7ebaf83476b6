// Which troops may go to a temple, and what a player learns about it.

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Town.h"
#include "practice/features/map/Map.h"
#include "practice/features/olympus/Stages.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// Decides what a player sees at a temple: all units there, but of the movements only the player's own, unless the
// player's alliance holds or besieges it.
class Lookout {
public:
    Lookout(const Visit& visit, const Record& temple) : _visit(visit), _world(visit.world), _id(whole(temple, "id")) {
        // A player without an alliance doesn't see everything, even at a free temple, where both
        // ids would be 0. During a siege both the alliance in the temple's record and the
        // besiegers see all.
        _seesAll = _alliance && (_alliance == whole(temple, "alliance_id") || _alliance == holderOf(_world, temple));
    }

    // Enemies on their way home aren't seen by anybody.
    bool sees(const Record& movement) const {
        // The movement's owner and alliance follow from its town of origin. Players see their own
        // troops in both directions, while those of others need full sight and, on the way home,
        // the same alliance.
        const Id home = whole(movement, "origin_town_id");
        const bool isKnown = !flag(movement, "returning") || allianceFrom(_world, home) == _alliance;
        return whole(movement, "target_town_id") == _id &&
               (ownerOf(_world, home) == _visit.playerId() || (_seesAll && isKnown));
    }

    json::array movements() const {
        json::array seen;
        for (const auto& [id, movement] : _world.table("movements"))
            if (sees(movement)) seen.push_back(arrivalRecord(_world, movement, _visit.playerId()));
        return seen;
    }

    // `support_array` has only the player's own, as no others can be sent home.
    Record units() const {
        // The besiegers' units are read from the record of the siege and added to the groups in
        // the temple. They count in "all_units" but get no entry among the supports.
        const Record* const siege = siegeOf(_world, _id);
        Troops all = siege ? troopsIn(*siege, "units") : Troops();
        json::array supports;
        for (const Record* group : groupsIn(_world, _id)) {
            const Troops troops = troopsAmong(*group);
            all = all + troops;
            if (ownerOf(_world, whole(*group, "home_town_id")) == _visit.playerId())
                supports.push_back({{"id", whole(*group, "id")},
                                    {"home_town_name", text(unitsRecord(_world, *group), "home_town_name")},
                                    {"units", troops}});
        }
        return {{"all_units", all}, {"support_array", supports}};
    }

private:
    // Both are references, so a Lookout may be used only as long as its visit lives.
    const Visit& _visit;
    World& _world;
    // The initial value reads `_visit`, so this must be declared after it, as members are
    // initialized in the order of their declaration.
    const Id _id, _alliance = whole(_visit.player, "alliance_id");
    bool _seesAll;
};

// A takeover names only the town it came from, so the alliance is found through that town as it is
// now. If there is none, the name is empty.
Record allianceBehind(World& world, const Record& takeover) {
    const Id id = allianceFrom(world, whole(takeover, "origin_town_id"));
    const Record* alliance = world.find("alliances", id);
    return {{"alliance_id", id}, {"alliance_name", alliance ? text(*alliance, "name") : ""}};
}

// The table holds the takeovers of all places and of several types, hence the two conditions.
json::array revoltsIn(World& world, Id temple) {
    json::array revolts;
    for (const auto& [id, takeover] : world.table("takeovers")) {
        if (whole(takeover, "target_town_id") != temple || text(takeover, "type") != "revolt") continue;
        Record revolt = allianceBehind(world, takeover);
        revolt["starts_at"] = whole(takeover, "started_at");
        revolt["finishes_at"] = whole(takeover, "finished_at");
        revolts.push_back(std::move(revolt));
    }
    return revolts;
}

json::value readTemple(const Visit& visit) {
    World& world = visit.world;
    // targetTemple furnishes the temple first, so guards set up by this very call already appear
    // among the units below.
    Record& temple = targetTemple(world, whole(visit.params, "target_id"));
    const Id id = whole(temple, "id");
    const Record* siege = siegeOf(world, id);
    // Protection that has run out would give a negative number; it becomes 0, which means
    // unprotected below and is sent as an empty text.
    const Seconds protection = std::max<Seconds>(0, whole(temple, "protection_ends_at") - world.now());
    const Lookout lookout(visit, temple);
    Record info{{"id", id},
                {"sea", islandOfLandmark(world, temple).sea()},
                {"flag_type", 0},
                {"flag_color", ""},
                {"shield_time_remaining", protection ? std::to_string(protection) : ""},
                {"buffs", part(temple, "buff")},
                {"movements", lookout.movements()},
                {"state", siege        ? "under_siege"
                          : protection ? "under_protection"
                                       : ""},
                {"revolts", revoltsIn(world, id)},
                {"units", lookout.units()}};
    // "takeover" exists only during a siege, and the question mark in the shape allows for that. A
    // siege also goes before protection in "state".
    if (siege) {
        info["takeover"] = allianceBehind(world, *siege);
        part(info, "takeover")["end"] = whole(*siege, "finished_at");
    }
    return info;
}

// A std::string and not a constant text, because commandShape() is called when the program starts.
const std::string templeShape =
    "id:int, sea:int, flag_type:int, flag_color:text, shield_time_remaining:text, buffs?:any, movements[](" +
    commandShape() +
    "), state:text, takeover?(end:number, alliance_id:int, alliance_name:text), revolts[](starts_at:int, "
    "finishes_at:int, alliance_id:int, alliance_name:text), " +
    templeUnitsShape;

// The call keeps a pointer into `templeShape`, which therefore must be defined above and stay
// unchanged.
const Call<Visit> templeCalls[] = {
    {"ApiTempleInfo.read", "target_id:int", templeShape.c_str(), readTemple},
};

}  // namespace

Record& targetTemple(World& world, Id id) {
    Record* temple = world.find("temples", id);
    if (!temple) throw Refusal("There is no such temple.");
    return furnishTemple(world, *temple);
}

// If alliance 9 besieges a temple of alliance 7, the result is 9. In obstacleTo this lets 9 send
// supports, and lets 7 attack its own temple to win it back.
Id holderOf(World& world, const Record& temple) {
    const Record* siege = siegeOf(world, whole(temple, "id"));
    return siege ? allianceFrom(world, whole(*siege, "origin_town_id")) : whole(temple, "alliance_id");
}

// The first obstacle found is the answer, so the order of the checks decides which reason the
// player reads.
const char* obstacleTo(World& world, const Record& temple, const Record& movement) {
    const Id alliance = allianceFrom(world, whole(movement, "origin_town_id"));
    // Without the test for 0, a player without an alliance would be a friend of a free temple.
    const bool isFriend = alliance && alliance == holderOf(world, temple);
    if (whole(world.settings(), "winning_alliance_id")) return "This world has been won.";
    if (beginningOf(world, temple) > world.now()) return "The time of this temple has not come yet.";
    // Arriving at the very second of the jump is too late. nextJumpAt can't give its 0 here, as
    // the line above has already turned away movements to an Olympus that hasn't appeared.
    if (text(temple, "temple_size") == "olympus" && whole(movement, "arrival_at") >= nextJumpAt(world))
        return "Olympus moves on before these troops can arrive.";
    // Supports are decided here, before protection is looked at, so friends can reinforce a
    // protected temple.
    if (!isAttack(movement)) return isFriend ? nullptr : "This temple does not belong to your alliance.";
    if (isFriend) return "Your alliance holds this temple.";
    if (whole(temple, "protection_ends_at") > world.now()) return "This temple is under protection.";
    // Players without an alliance may attack; only a colony ship among their troops is refused.
    if (!alliance && troopsIn(movement, "units").contains("colonize_ship"))
        return "Only an alliance can take a temple.";
    return nullptr;
}

Seconds portalTime() { return 90 * 60; }

// The player's alliance must hold the temple, by its record and regardless of a siege. The stage
// must be exactly the last one, so portals are closed before Olympus appears and again once the
// world is won, when stageOf gives "post_temple_stage".
bool isOpenPortal(const Visit& visit, const Record& temple) {
    const json::value* buff = temple.if_contains("buff");
    return buff && buff->is_object() && buff->get_object().contains("portal") &&
           stageOf(visit.world) == "olympus_stage" && whole(temple, "alliance_id") &&
           whole(temple, "alliance_id") == whole(visit.player, "alliance_id");
}

// False for movements to towns, as no temple has their target's id.
bool isSeenAtTemple(const Visit& visit, const Record& movement) {
    const Record* const temple = visit.world.find("temples", whole(movement, "target_town_id"));
    return temple && Lookout(visit, *temple).sees(movement);
}

json::value unitsInTemple(const Visit& visit) {
    const Record& temple = targetTemple(visit.world, whole(visit.params, "target_id"));
    return {{"units", Lookout(visit, temple).units()}};
}

extern const Feature templeFeature{.calls = templeCalls};

}  // namespace korvadia::practice
