/*
 * Decides battles and does the arithmetic on troops that they need. fight() scales both sides by
 * the odds, lets the ships meet first, and sends on to the land battle whoever can still get
 * ashore; clash() settles each of the two. Troops are JSON objects, so the helpers pass them
 * through troopsAmong(), which drops unknown ids and numbers that are not above 0; after that,
 * fighterRule() can be dereferenced. Heroes take part as units of their own, with the number 1.
 * battleRecord() finally turns the troops and the outcome into a report.
 */
#include "practice/rules/Battle.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "practice/rules/Heroes.h"

namespace korvadia::practice {
namespace {

// Added to each transport ship, not to the fleet as a whole.
constexpr int roomOfBerths = 6;

// The values are given by position, so they have to follow the order of the fields in UnitRule.
// The kind Ground makes heroes count as land troops wherever the battle separates these from
// ships.
std::vector<UnitRule> heroesAsUnits() {
    std::vector<UnitRule> rules;
    for (const HeroRule& hero : heroRules())
        rules.push_back({hero.id,
                         hero.name,
                         UnitKind::Ground,
                         nullptr,
                         nullptr,
                         0,
                         {},
                         0,
                         0,
                         0,
                         hero.speed,
                         hero.attack,
                         hero.attackType,
                         hero.hack,
                         hero.pierce,
                         hero.distance,
                         bootyOfHero});
    return rules;
}

bool isShip(const UnitRule& unit) { return unit.kind == UnitKind::Naval; }
bool isOnLand(const UnitRule& unit) { return !isShip(unit); }
// The null check comes first because a string_view must not be made from a null pointer.
bool flies(const UnitRule& unit) { return unit.ability && std::string_view(unit.ability) == "flying"; }

Troops only(const Troops& troops, bool (*belongs)(const UnitRule&)) {
    Troops some;
    for (const auto& [id, count] : troopsAmong(troops))
        if (belongs(*fighterRule(id))) some[id] = count;
    return some;
}

// Adds up the worth of each unit times its number. The drill raises the numbers only of units that
// are present: 40 swords with a drill of 8 count as 48, but without any sword the 8 add nothing.
double sumOver(const Troops& troops, auto worth, const Record& drill = {}) {
    double sum = 0;
    for (const auto& [id, count] : troopsAmong(troops))
        sum += (number(troops, id) + number(drill, id)) * double(worth(*fighterRule(id)));
    return sum;
}

double attackOf(const Troops& troops, const Odds& odds) {
    return sumOver(troops, [](const UnitRule& unit) { return unit.attack; }, odds.attackersDrill);
}

// A unit without an attack type, or with any other than the two named here, meets the blunt
// defence.
int defenceAgainst(const UnitRule& defender, const UnitRule& attacker) {
    const std::string_view weapon = attacker.attackType ? attacker.attackType : "";
    return weapon == "pierce" ? defender.sharp : weapon == "distance" ? defender.distance : defender.blunt;
}

// The average of the defenders' strengths against each weapon, weighted by the attack that comes
// with it. If 300 of the attack is blunt and 100 pierces, and the defenders have 1000 against
// blunt and 2000 against piercing, the result is (300 * 1000 + 100 * 2000) / 400 = 1250. The lower
// bound of 1 prevents a division by zero.
double landDefence(const Troops& defenders, const Troops& attackers, const Odds& odds) {
    const auto weighted = [&](const UnitRule& attacker) {
        const auto defence = [&](const UnitRule& unit) { return defenceAgainst(unit, attacker); };
        return attacker.attack * sumOver(defenders, defence, odds.defendersDrill);
    };
    return sumOver(attackers, weighted, odds.attackersDrill) / std::max(1.0, attackOf(attackers, odds));
}

// Berths enlarge transports only: a ship for 20 takes 26 with them, while one that carries nothing
// stays at 0.
int roomOn(const UnitRule& ship, bool hasBerths) {
    return ship.carries > 0 ? ship.carries + hasBerths * roomOfBerths : 0;
}

// Ships add room and land troops use it up, so a negative result means that some have no place.
// Two ships for 20 with berths have 52 places; 40 units with a population of 1 leave 12. Flying
// units need none, and a spartoi takes one place whatever its population.
double roomLeft(const Troops& troops, bool hasBerths) {
    return sumOver(troops, [&](const UnitRule& unit) {
        if (isShip(unit)) return roomOn(unit, hasBerths);
        return flies(unit) ? 0 : std::string_view(unit.id) == "spartoi" ? -1 : -unit.population;
    });
}

// The winners lose the square of the ratio of strengths: 1000 against 500 costs a quarter, so 10
// of 40 swords. Losses are rounded down for each type, and the tiny addition keeps a product just
// below a whole number from losing one unit too few.
Troops survivors(const Troops& winners, double stronger, double weaker) {
    const double share = stronger > 0 ? std::pow(weaker / stronger, 2) : 0;
    Troops lost;
    for (const auto& [id, count] : winners) lost[id] = std::int64_t(number(winners, id) * share + 1e-9);
    return winners - lost;
}

// The losing side is wiped out. A tie goes to the defenders, but with a strength above 0 the ratio
// is then 1 and they all fall too. The margin keeps rounding errors from deciding a tie for the
// attackers.
Outcome clash(const Troops& attackers, double attack, const Troops& defenders, double defence) {
    if (attack > defence + 1e-9) return {true, survivors(attackers, attack, defence), {}};
    return {false, {}, survivors(defenders, defence, attack)};
}

}  // namespace

// The list of heroes is built at the first call and never changed, so pointers into it stay valid.
const UnitRule* fighterRule(std::string_view id) {
    static const std::vector<UnitRule> heroes = heroesAsUnits();
    const auto hero = std::ranges::find(heroes, id, &UnitRule::id);
    return hero != heroes.end() ? &*hero : unitRule(id);
}

Troops troopsIn(const Record& record, std::string_view key) {
    const json::value* troops = record.if_contains(key);
    return troops && troops->is_object() ? troopsAmong(troops->get_object()) : Troops();
}

Troops troopsAmong(const Record& record) {
    Troops troops;
    for (const auto& [id, count] : record)
        if (whole(record, id) > 0 && fighterRule(id)) troops[id] = whole(record, id);
    return troops;
}

Troops operator+(Troops troops, const Troops& more) {
    for (const auto& [id, count] : more) troops[id] = whole(troops, id) + whole(more, id);
    return troops;
}

// Types that reach 0 or less vanish, so an empty result means that nobody is left. dotOf() and the
// checks in fight() depend on this.
Troops operator-(Troops troops, const Troops& fewer) {
    for (const auto& [id, count] : fewer) troops[id] = whole(troops, id) - whole(fewer, id);
    return troopsAmong(troops);
}

bool hasShips(const Troops& troops) { return !only(troops, isShip).empty(); }
bool hasLandTroops(const Troops& troops) { return !only(troops, isOnLand).empty(); }

// If there were several heroes, the order of heroRules() would decide.
std::string heroAmong(const Troops& troops) {
    for (const HeroRule& hero : heroRules())
        if (whole(troops, hero.id) > 0) return hero.id;
    return "";
}

// Without a hero this erases the empty key, which changes nothing.
Troops withoutHero(Troops troops) {
    troops.erase(heroAmong(troops));
    return troops;
}

// {"heroes": "atalanta", "sword": 5} becomes {"sword": 5, "atalanta": 1}. The member "heroes" goes
// even if it is empty.
Record withHeroByType(Record chosen) {
    if (const std::string hero = text(chosen, "heroes"); !hero.empty()) chosen[hero] = 1;
    chosen.erase("heroes");
    return chosen;
}

std::int64_t peopleOf(const Troops& troops) {
    return std::int64_t(sumOver(troops, [](const UnitRule& unit) { return unit.population; }));
}

// Ships are left out because their number is room for passengers, not for booty.
std::int64_t loadOf(const Troops& troops) {
    return std::int64_t(sumOver(only(troops, isOnLand), [](const UnitRule& unit) { return unit.carries; }));
}

bool fitOnTheirShips(const Troops& troops, bool hasBerths) { return roomLeft(troops, hasBerths) >= 0; }

// Goes through the ship types in their order and frees as many of each as the remaining room
// allows. With 45 places left and three ships for 20, two are free and 5 places remain for the
// next type.
Troops emptyShipsAmong(const Troops& troops, bool hasBerths) {
    Troops empty;
    for (double left = roomLeft(troops, hasBerths); const auto& [id, count] : only(troops, isShip))
        if (const int room = roomOn(*fighterRule(id), hasBerths)) {
            // The lower bound matters when the troops don't fit: the room left is negative then,
            // and no ship is free.
            const std::int64_t ships = std::clamp(std::int64_t(left / room), std::int64_t(0), count.as_int64());
            left -= double(ships) * room;
            empty[id] = ships;
        }
    return troopsAmong(empty);
}

Outcome fight(const Troops& attackers, const Troops& defenders, const Odds& odds) {
    // Morale and luck multiply, while boosts and bloodlust are added up first. Morale 80, luck 10
    // and one boost give 0.8 * 1.1 * 1.1 = 0.968.
    const double zeal = odds.morale / 100 * (1 + odds.luck / 100) * (1 + 0.1 * odds.boosts + odds.bloodlust / 100);
    // Night doubles the defence. Vanity can take it down to 0, but not below, as a negative
    // strength would be squared in survivors().
    const double watch = (odds.isNight ? 2 : 1) * std::max(0.0, 1 - odds.vanity / 100);

    // Counts as won from the start, so that the troops land unhindered if one side has no ships.
    Outcome sea{true, only(attackers, isShip), only(defenders, isShip)};
    if (!sea.attackers.empty() && !sea.defenders.empty()) {
        sea =
            clash(sea.attackers, attackOf(sea.attackers, odds) * zeal, sea.defenders,
                  sumOver(sea.defenders, [](const UnitRule& ship) { return ship.blunt; }, odds.defendersDrill) * watch);
        sea.attackers.erase("demolition_ship");  // fire ships burn where they strike
    }

    // After a defeat at sea only flying units go on, unless the attackers came by land. The result
    // at sea is carried over because it stands if nobody is left to fight on land.
    Outcome land{sea.isWon, only(attackers, sea.isWon || odds.isByLand ? isOnLand : flies), only(defenders, isOnLand)};
    if (!land.attackers.empty())
        land = clash(land.attackers, attackOf(land.attackers, odds) * zeal, land.defenders,
                     landDefence(land.defenders, land.attackers, odds) * (1 + 0.05 * odds.wall) * watch);
    return {land.isWon, land.attackers + sea.attackers, land.defenders + sea.defenders};
}

json::value asReported(const Troops& troops) {
    if (troops.empty()) return json::array();
    return troops;
}

// Takes the types from before the battle, so a type that was wiped out is listed with 0 instead of
// missing.
Record roundsOf(const Troops& before, const Troops& left) {
    Troops after;
    for (const auto& [unit, count] : before) after[unit] = whole(left, unit);
    return {{"0", before}, {"1", after}};
}

// Red is a defeat, green a victory without losses, and yellow one with losses.
const char* dotOf(bool isWon, const Troops& lost) { return !isWon ? "red" : lost.empty() ? "green" : "yellow"; }

Record battleRecord(const Troops& attackers, const Troops& defenders, const Outcome& outcome, const Odds& odds) {
    Record result{{"att_units", roundsOf(attackers, outcome.attackers)},
                  {"def_units", roundsOf(defenders, outcome.defenders)},
                  {"morale", odds.morale / 100},
                  {"luck", odds.luck},
                  {"conquest_finished_at", 0},
                  {"wall_old", odds.wall},
                  {"wall_new", odds.wall},
                  {"strategies", json::array{"regular"}},
                  {"command_type", "attack"},
                  {"casted_power_on_command", false}};
    return {{"attacker_hero_levels", Record()},
            {"defender_hero_levels", Record()},
            {"attacker_units_before_fight", asReported(attackers)},
            {"defender_units_before_fight", asReported(defenders)},
            {"defender_town_is_attack_spot", false},
            {"conquest_denied_reason", nullptr},
            {"no_conquest_blessed_town", false},
            {"aroused_revolt", false},
            {"favor_looted", 0},
            {"attacker_max_load", loadOf(outcome.attackers)},
            {"result", std::move(result)}};
}

}  // namespace korvadia::practice
