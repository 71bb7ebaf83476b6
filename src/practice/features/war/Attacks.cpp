// Sends troops to attack or support a town.

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/heroes/Heroes.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Gods.h"

namespace korvadia::practice {
namespace {

// Without the take_over research the result is empty, and sendAttack then accepts nothing but a
// plain attack. The second type depends on the world, revolt or attack_takeover, so the two never
// appear together.
Record attackTypesOf(World& world, Record& town) {
    if (!flag(part(town, "researches"), "take_over")) return {};
    if (has(world, "is_revolt_world")) return {{"attack", "Attack"}, {"revolt", "Revolt"}};
    return {{"attack", "Attack"}, {"attack_takeover", "Conquest"}};
}

// A town's record may have "strategies".
Record strategiesOf(Record& town) {
    // An id that has no power rule is dropped, so a leftover strategy in the town's record is
    // neither offered by attackInfo nor accepted by sendAttack.
    Record strategies;
    for (const json::value& id : list(town, "strategies"))
        if (const PowerRule* power = powerRule(id.as_string())) strategies[power->id] = power->name;
    return strategies;
}

// For a town the holder counts, not the owner: during a siege holderOfTown answers with the
// besieger, so a besieged town of a friend is no longer friendly unless the besieger is allied
// too. For a temple the alliances are compared, and an open portal is judged by who holds Olympus
// behind it.
bool isFriendly(const Visit& visit, const Record& target) {
    if (!isTemple(target)) return areAllied(visit.world, visit.player, holderOfTown(visit.world, whole(target, "id")));
    const Record& goal = isOpenPortal(visit, target) ? *olympusOf(visit.world) : target;
    // The test for zero comes first, or a player without an alliance would match a temple whose
    // holder is 0.
    const Id alliance = whole(visit.player, "alliance_id");
    return alliance && alliance == holderOf(visit.world, goal);
}

// `Target` finds the town or temple that the call names.
template <Record& (*Target)(World&, Id)>
json::value attackInfo(const Visit& visit) {
    World& world = visit.world;
    Record& town = visit.town();
    const Record& target = Target(world, whole(visit.params, "target_id"));
    const double tiles = tilesBetween(world, town, target);
    // Null if no hero is at home; the list of heroes then stays empty.
    const Record* hero = heroAtHome(world, whole(town, "id"));
    const Troops there = troopsAmong(garrison(world, town));

    json::array units, heroes;
    for (const UnitRule& unit : unitRules()) {
        if (!there.contains(unit.id)) continue;
        // This time, without the hero, goes out as duration_without_bonus. The duration is the
        // same value shortened by the hero's atalanta skill, so the two differ by nothing else.
        const Seconds time = wayTime(world, tiles, speedOf(world, whole(town, "id"), unit));
        units.push_back({{"id", unit.id},
                         {"sum_in_town", whole(there, unit.id)},
                         {"duration", hastened(time, skillOf(hero, "atalanta"))},
                         {"duration_without_bonus", time},
                         {"distance", tiles},
                         {"speed", unit.speed}});
    }
    // The hero's own way is reckoned as a troop of one, under the hero's type as the unit name, so
    // the list has at most one entry.
    if (hero)
        heroes.push_back(
            Record{{"duration", travelTime(world, whole(town, "id"), tiles, {{text(*hero, "type"), 1}}, hero)}});

    // The answer promises whole numbers, so the cast drops any fraction of the morale: 87.5 goes
    // out as 87.
    Record info{{"units", units},
                {"attack_types", attackTypesOf(world, town)},
                {"attack_strategies", strategiesOf(town)},
                {"heroes", heroes},
                {"morale", std::int64_t(oddsNow(world).morale)},
                {"night_starts_at_hour", whole(world.settings(), "night_starts_at_hour")},
                {"same_alliance", isFriendly(visit, target)},
                {"researches", Record{{"berth", flag(part(town, "researches"), "berth")}}}};
    // A world without a night leaves the key out instead of sending 0, as the question mark in
    // infoShape allows.
    if (const auto hours = whole(world.settings(), "night_duration")) info["night_duration"] = hours;
    return info;
}

// Sends troops through a portal to Olympus. The kind of attack depends on the units: with a colony ship they conquer.
void leadThroughPortal(const Visit& visit, const Record& portal, Record& march) {
    // A town named as the portal is refused before isOpenPortal is asked about it.
    if (!isTemple(portal) || !isOpenPortal(visit, portal)) throw Refusal("No way leads through this temple.");
    // The type must be read before it is overwritten below. Any portal type other than
    // portal_support_olympus counts as an attack.
    const bool isSupport = text(march, "type") == "portal_support_olympus";
    const bool isConquest = !has(visit.world, "is_revolt_world") && whole(part(march, "units"), "colonize_ship") > 0;
    march["type"] = isSupport ? "support" : isConquest ? "attack_takeover" : "attack";
    march["portal_id"] = whole(portal, "id");
    // The troops now head for Olympus, and the temple that the player named lives on only as
    // portal_id. An open portal, checked above, is what the dereference relies on.
    march["target_town_id"] = whole(*olympusOf(visit.world), "id");
}

// Builds the movement's record from the call, with target, type and units. A portal type is
// translated before the record is returned, so the checks in sendAttack see attack or
// attack_takeover and never the portal name.
template <Record& (*Target)(World&, Id)>
Record marchOf(const Visit& visit) {
    const Record& target = Target(visit.world, whole(visit.params, "target_id"));
    Record march{{"type", text(visit.params, "sending_type")},
                 {"target_town_id", whole(target, "id")},
                 {"units", withHeroByType(visit.params.at("params").as_object())}};
    if (text(march, "type").starts_with("portal_")) leadThroughPortal(visit, target, march);
    return march;
}

// The spell that the player wants to cast on the own troops; refuses if that isn't possible or is too expensive.
const PowerRule& spellForMarch(const Visit& visit, const std::string& id) {
    const PowerRule* power = powerRule(id);
    // The null check has to stand first, since the rest reads the rule. A power without a god is
    // refused because worship and favor could not be checked for it, and a harmful one because it
    // would strike the player's own troops.
    if (!power || !power->god || power->target != SpellTarget::Movement || power->is(PowerRule::Harmful))
        throw Refusal("This spell cannot go along.");
    if (!worships(visit.world, visit.playerId(), power->god)) throw Refusal("You do not worship this god.");
    // Favor equal to the price is enough: with 200 favor a spell for 200 passes. Nothing is taken
    // here, as sendAttack pays later.
    if (favorOf(visit.world, visit.player, power->god) < power->favor) throw Refusal("You do not have enough favor.");
    return *power;
}

// Makes all its own checks of type, colony ship, strategies and spell before sendTroops, so a
// refusal here leaves the world as it was.
template <Record& (*Target)(World&, Id)>
json::value sendAttack(const Visit& visit) {
    Record attack = marchOf<Target>(visit);
    // A plain attack passes without any research. The type is compared after marchOf, so a
    // conquest through a portal needs the research in the sending town as well.
    if (const std::string type = text(attack, "type");
        type != "attack" && !attackTypesOf(visit.world, visit.town()).contains(type))
        throw Refusal("Your city does not know this kind of attack.");
    // Outside revolt worlds the ship and the conquest need each other: attack_takeover without a
    // ship is refused, and so is a plain attack with one. On a revolt world neither rule applies.
    if (!has(visit.world, "is_revolt_world")) {
        const bool isConquest = text(attack, "type") == "attack_takeover",
                   hasShip = whole(part(attack, "units"), "colonize_ship") > 0;
        if (isConquest && !hasShip) throw Refusal("It takes a colony ship to conquer a city.");
        if (hasShip && !isConquest)
            throw Refusal(
                "A colony ship goes along only with a Conquest. Research and choose it, or leave the ship at home.");
    }
    // The strategy "regular" needs no entry in the town's record; others must be among those that
    // strategiesOf finds.
    for (const json::value& strategy : visit.params.at("attacking_strategies").as_array()) {
        if (strategy != "regular" && !strategiesOf(visit.town()).contains(strategy.as_string()))
            throw Refusal("Your city does not know this strategy.");
        // A strategy named twice is kept once, in the order of first mention: regular, regular, x
        // becomes regular, x.
        if (json::array& chosen = list(attack, "strategies"); !std::ranges::count(chosen, strategy))
            chosen.push_back(strategy);
    }
    const std::string spell = text(visit.params, "power_id");
    // An empty power_id means no spell. Otherwise spellForMarch may refuse here, while the troops
    // are still at home.
    const PowerRule* power = spell.empty() ? nullptr : &spellForMarch(visit, spell);
    if (power) attack["power_id"] = spell;
    // The record is moved away, so power_id had to be set before. Payment comes last: if
    // sendTroops throws, no favor is spent.
    sendTroops(visit.world, visit.town(), std::move(attack));
    if (power) payForSpell(visit.world, visit.player, *power);
    return nullptr;
}

// Checks nothing itself beyond what marchOf does; the allowed values of sending_type stand in the
// shapes of the table below.
template <Record& (*Target)(World&, Id)>
json::value sendSupport(const Visit& visit) {
    sendTroops(visit.world, visit.town(), marchOf<Target>(visit));
    return nullptr;
}

constexpr const char* infoShape =
    "units[](id:text, sum_in_town:int, duration:number, duration_without_bonus?:number, distance:number, speed:int), "
    "attack_types{}:prose, attack_strategies{}:prose, heroes[].duration:int, morale:int, night_duration?:int, "
    "night_starts_at_hour:int, same_alliance:bool, researches.berth:bool";
constexpr const char* attackShape =
    "params(heroes?:text, {}:int), sending_type:text, attacking_strategies[]:text, power_id?:text, "
    "isTargetInSameAlliance:bool, target_id:int, id:int";
// The town and the temple calls share these, so the player reads the same confirmation for both
// kinds of target.
constexpr Manner supporting{.confirmation = "The support is on its way."},
    attacking{.confirmation = "The attack is on its way."};

// The name sendUnits stands twice for each kind of target, told apart by the shape of its
// parameters: the first takes support types alone, the second also expects strategies and may
// carry a spell.
const Call<Visit> attackCalls[] = {
    {"ApiTownInfo.getDetailedAttackInfoWithResearches",
     "target_id:int",
     infoShape,
     attackInfo<targetTown>,
     {.version = 2}},
    {"ApiTownInfo.sendUnits", "params{}:int, sending_type:text=support, target_id:int", "", sendSupport<targetTown>,
     supporting},
    {"ApiTownInfo.sendUnits", attackShape, "", sendAttack<targetTown>, attacking},
    {"ApiTempleInfo.getDetailedAttackInfoWithResearches", "target_id:int", infoShape, attackInfo<targetTemple>},
    {"ApiTempleInfo.sendUnits", "params{}:int, sending_type:text=support|portal_support_olympus, target_id:int", "",
     sendSupport<targetTemple>, supporting},
    {"ApiTempleInfo.sendUnits", attackShape, "", sendAttack<targetTemple>, attacking},
};

}  // namespace

Odds oddsNow(World& world) {
    const Record& settings = world.settings();
    // Seconds since the last start of the night, in the world's local time. With a start at 22 and
    // a duration of 8 hours, 03:00 is 5 hours after dusk, 18000 < 28800, so it is night; 07:00
    // gives 9 hours, 32400, and is day. The remainder carries the night over midnight, and a
    // duration of 0 means no night at all.
    const Seconds sinceDusk = (world.now() + gmtOffset - whole(settings, "night_starts_at_hour") * 3600) % day;
    return {.isNight = sinceDusk < whole(settings, "night_duration") * 3600,
            .morale = number(settings, "morale", 100),
            .luck = number(settings, "luck")};
}

// A const object at namespace scope would be visible in its own file alone; extern lets other
// files refer to it.
extern const Feature attackFeature{.calls = attackCalls};

}  // namespace korvadia::practice
