/*
 * Answers the calls with which players station, call back, train and cure their heroes, and gives
 * the rest of the program the effect of a hero's skill on a town. The calls that change a hero
 * find it through wantedHero, refuse by throwing before they write to the record, then change the
 * record in the world's table and report it with tellHero. Where the skill in a town may have
 * changed, tellSkill follows. Cures and journeys are stored as end times; heroDues finds the next
 * one with nextChangeOf and clears it with endHeroWait.
 */
#include "practice/features/heroes/Heroes.h"

#include <algorithm>
#include <cmath>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/war/Troops.h"
#include "practice/rules/Heroes.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {

namespace {

// The description's arguments carry the same two constants from which skillOf computes its per
// cent, so both must change together.
Record heroKind(const HeroRule& rule) {
    return {{"id", rule.id},
            {"name", rule.name},
            {"category", rule.category},
            {"short_description", rule.skill},
            {"description", rule.description},
            {"description_args", {{"1", {{"value", firstSkill}, {"level_mod", skillPerLevel}, {"unit", "%"}}}}},
            {"default_level", 1},
            {"cost", priceOfHero},
            {"award_requirements", Record()},
            {"preconditions", Record()},
            {"is_naval", false},
            {"exclusive", rule.isExclusive},
            {"hidden", false},
            {"attack_type", rule.attackType},
            {"attack", rule.attack},
            {"def_hack", rule.hack},
            {"def_pierce", rule.pierce},
            {"def_distance", rule.distance},
            {"speed", rule.speed},
            {"booty", bootyOfHero}};
}

// A file may write only the hero's level, so that gives the least experience.
std::int64_t experienceOf(const Record& hero) {
    return std::max(whole(hero, "experience_points"), experienceFor(whole(hero, "level", 1)));
}

// Serves both the initial data and the later messages of tellHero, so both have the same shape. An
// army goes before a home: a hero who has a home but marches is reported as "command".
Record heroRecord(World& world, const Record& hero) {
    const Record* home = world.find("towns", whole(hero, "home_town_id"));
    const Record* target = townOrTemple(world, whole(hero, "target_town_id"));
    Record record{{"type", text(hero, "type")},
                  {"level", whole(hero, "level", 1)},
                  {"experience_points", experienceOf(hero)},
                  {"assignment_type", isWithArmy(hero) ? "command"
                                      : home           ? "town"
                                                       : "unassigned"},
                  {"origin_town_id", whole(hero, "home_town_id")},
                  {"origin_town_name", home ? text(*home, "name") : ""},
                  {"target_town_name", target ? target->at("name") : json::value()}};
    // A stored name wins over the name of the town found by its id, and it is the only name for a
    // target that has no town id.
    if (hero.contains("target_name")) record["target_town_name"] = hero.at("target_name");
    // Fields that the hero lacks go out as 0, so a hero whose home was erased is reported with
    // home 0.
    for (const char* key : {"id", "player_id", "home_town_id", "cured_at", "town_arrival_at"})
        record[key] = whole(hero, key);
    return record;
}

void heroesData(const Visit& visit, Record& data) {
    // Without heroes in this world, neither the kinds nor the player's heroes are added to the
    // data.
    if (!has(visit.world, "heroes_enabled")) return;
    for (const HeroRule& rule : heroRules()) part(data, "data_heroes")[rule.id] = heroKind(rule);
    json::array heroes;
    for (const Record* hero : heroesOf(visit.world, visit.playerId())) heroes.push_back(heroRecord(visit.world, *hero));
    data["player_heroes"] = std::move(heroes);
}

// The first match is enough, because assignHero refuses a second hero for a town. A hero counts
// from the assignment on, even while "town_arrival_at" still lies ahead.
Record* heroOfTown(World& world, Id town) {
    for (auto& [id, hero] : world.table("heroes"))
        if (whole(hero, "home_town_id") == town) return &hero;
    return nullptr;
}

// The calls name a hero by type, not by id, so the first hero of that type among the player's is
// taken. The reference points into the world's table: what callers write to it is stored at once.
Record& wantedHero(const Visit& visit) {
    for (Record* hero : heroesOf(visit.world, visit.playerId()))
        if (text(*hero, "type") == text(visit.params, "type")) return *hero;
    throw Refusal("You do not have this hero.");
}

// Tells the town what the hero's skill has changed there.
void tellSkill(World& world, Id town) {
    // A hero without a home passes 0 here, for instance after training; then no town is found and
    // nothing is sent.
    if (Record* const home = world.find("towns", town)) tellBuildData(world, *home);
}

json::value assignHero(const Visit& visit) {
    Record& hero = wantedHero(visit);
    const Id town = whole(visit.params, "target_town_id");
    // These three checks keep the rule that a hero has at most one home and a town at most one
    // hero, which heroOfTown relies on.
    if (ownerOf(visit.world, town) != visit.playerId()) throw Refusal("This is not your city.");
    if (whole(hero, "home_town_id")) throw Refusal("This hero has a city already.");
    if (heroOfTown(visit.world, town)) throw Refusal("Another hero lives in this city.");
    hero["home_town_id"] = town;
    hero["town_arrival_at"] = visit.world.now() + visit.world.lasting(journeyToTown);
    tellHero(visit.world, hero);
    tellSkill(visit.world, town);
    return nullptr;
}

json::value callBackHero(const Visit& visit) {
    Record& hero = wantedHero(visit);
    // The id is copied before the erasure below, since tellSkill still needs it to inform the town
    // that loses the skill.
    const Id home = whole(hero, "home_town_id");
    // The test for 0 is needed by itself: a homeless hero and a "target_town_id" of 0 would
    // otherwise match.
    if (!home || home != whole(visit.params, "target_town_id")) throw Refusal("This hero does not live in that city.");
    if (isWithArmy(hero)) throw Refusal("This hero marches with an army.");
    // The arrival goes together with the home, or nextChangeOf would still report the end of a
    // journey that was broken off.
    for (const char* key : {"home_town_id", "town_arrival_at"}) hero.erase(key);
    tellHero(visit.world, hero);
    tellSkill(visit.world, home);
    return nullptr;
}

// Breaking off a journey is the same as calling the hero back, but allowed only until endHeroWait
// has set the arrival to 0. A hero without any journey gets the same refusal.
json::value cancelJourney(const Visit& visit) {
    if (!whole(wantedHero(visit), "town_arrival_at")) throw Refusal("This hero has arrived already.");
    return callBackHero(visit);
}

// The amount is the experience gained and, before the discount, the number of coins. Payment comes
// before the hero is written to, so an exception there leaves level and experience as they were.
json::value trainHero(const Visit& visit) {
    Record& hero = wantedHero(visit);
    const std::int64_t amount = whole(visit.params, "amount"), experience = experienceOf(hero) + amount;
    // Experience may reach exactly what the highest level needs but not exceed it, so no coins are
    // spent on points without use.
    if (amount < 1 || experience > experienceFor(highestLevel)) throw Refusal("This hero cannot learn that much.");
    // The artifact lowers the price, not the experience: if it saved 20 per cent, 10 points would
    // cost 10 * 0.8 = 8 coins.
    const double saved = artifactPercent(visit.world, visit.playerId(), "golden_fleece");
    payForHero(visit.world, visit.player, *heroRule(text(hero, "type")),
               std::llround(double(amount) * (1 - saved / 100)));
    // One payment can lift a hero by several levels. The climb starts at the stored level, so
    // training never lowers it, and the first condition keeps experienceFor from being asked for a
    // level beyond the highest.
    std::int64_t level = whole(hero, "level", 1);
    while (level < highestLevel && experience >= experienceFor(level + 1)) ++level;
    hero["experience_points"] = experience;
    hero["level"] = level;
    tellHero(visit.world, hero);
    tellSkill(visit.world, whole(hero, "home_town_id"));
    return nullptr;
}

// A hero without a cure has 0 in "cured_at", which gives a negative rest and the same refusal as a
// cure that has ended. Callers can therefore count on at least one second.
Seconds cureLeft(const Visit& visit, const Record& hero) {
    const Seconds left = whole(hero, "cured_at") - visit.world.now();
    if (left <= 0) throw Refusal("This hero is in good health.");
    return left;
}

json::value halveCure(const Visit& visit) {
    Record& hero = wantedHero(visit);
    const Seconds left = cureLeft(visit, hero);
    if (left < visit.world.lasting(leastToHalve)) throw Refusal("This hero is nearly healed.");
    spendGold(visit.world, visit.player, goldFor("heroes_halve_cure_time_costs"));
    // Half of the rest is rounded down: with 601 seconds left, the end moves 300 seconds forward
    // and 301 remain.
    hero["cured_at"] = whole(hero, "cured_at") - left / 2;
    tellHero(visit.world, hero);
    return nullptr;
}

json::value healHero(const Visit& visit) {
    Record& hero = wantedHero(visit);
    const Seconds left = cureLeft(visit, hero);
    if (!has(visit.world, "instant_buy")) throw Refusal("Nobody is healed at once in this world.");
    payInstant(visit.world, visit.player, whole(visit.town(), "id"), left, whole(visit.params, "costs"));
    // Zero means that no cure is running; nextChangeOf skips it.
    hero["cured_at"] = 0;
    tellHero(visit.world, hero);
    return nullptr;
}

// Two coins of one kind give one of the other.
json::value exchangeCoins(const Visit& visit) {
    const std::int64_t given = whole(visit.params, "amount");
    // Odd amounts are refused because half a coin would be lost in the division. The lower bound
    // also keeps out negative even amounts, which would turn the exchange round.
    if (given < 2 || given % 2) throw Refusal("Only pairs of coins can be exchanged.");
    // The first number is the coins of war, the second those of wisdom. Giving 10 coins of war
    // yields {-10, 5}; giving 10 of wisdom yields {5, -10}.
    addCoins(visit.world, visit.player,
             text(visit.params, "type") == "coins_of_war" ? Coins{-given, given / 2} : Coins{given / 2, -given});
    return nullptr;
}

// The fields that hold the end of a wait, 0 or absent if there is none. Both functions below walk
// this list, so another kind of wait needs just an entry here.
constexpr const char* heroWaits[] = {"cured_at", "town_arrival_at"};

// The earliest end among the hero's waits. Zeros are left out, since they would otherwise always
// be the minimum.
Seconds nextChangeOf(const Record& hero) {
    Seconds next = Due::never;
    for (const char* wait : heroWaits)
        if (const Seconds end = whole(hero, wait); end > 0) next = std::min(next, end);
    return next;
}

// Both waits are checked, as they may end at the same moment. An ended one must become 0, or
// nextChangeOf would return the same past time again.
void endHeroWait(World& world, Id id) {
    Record& hero = world.get("heroes", id);
    for (const char* wait : heroWaits)
        if (whole(hero, wait) <= world.now()) hero[wait] = 0;
    tellHero(world, hero);
}

const Call<Visit> heroCalls[] = {
    {"ApiMobileHeroes.assignToTown", "type:text, target_town_id:int", "", assignHero},
    {"ApiMobileHeroes.unassignFromTown", "type:text, target_town_id:int", "", callBackHero},
    {"ApiMobileHeroes.cancelTownTravel", "type:text, target_town_id:int", "", cancelJourney},
    {"ApiMobileHeroes.levelUpHero", "type:text, amount:int", "", trainHero},
    {"ApiMobileHeroes.halveCureTime", "type:text", "", halveCure},
    {"ApiMobileHeroes.healInstant", "type:text, costs:int", "", healHero},
    {"ApiMobileHeroes.exchangeCoins", "type:text=coins_of_war|coins_of_wisdom, amount:int", "", exchangeCoins},
};
const Due heroDues[] = {{"heroes", nextChangeOf, endHeroWait}};

}  // namespace

// The pointers lead into the world's table, so callers can change the heroes through them.
std::vector<Record*> heroesOf(World& world, Id player) {
    std::vector<Record*> heroes;
    for (auto& [id, hero] : world.table("heroes"))
        if (whole(hero, "player_id") == player) heroes.push_back(&hero);
    return heroes;
}

void tellHero(World& world, const Record& hero) {
    if (has(world, "heroes_enabled"))
        world.changed(whole(hero, "player_id"), "PlayerHero", whole(hero, "id"), heroRecord(world, hero));
}

// Heroes who march to the town are included because their records carry its name too, as the
// target.
void tellHeroesOf(World& world, Id town) {
    for (const auto& [id, hero] : world.table("heroes"))
        if (whole(hero, "home_town_id") == town || whole(hero, "target_town_id") == town) tellHero(world, hero);
}

// Any category other than "war" is paid in coins of wisdom. The amount comes in positive and is
// negated here, since addCoins adds.
void payForHero(World& world, Record& player, const HeroRule& hero, std::int64_t coins) {
    const bool isOfWar = hero.category == std::string_view("war");
    addCoins(world, player, isOfWar ? Coins{.war = -coins} : Coins{.wisdom = -coins});
}

double skillOf(const Record* hero, std::string_view type) {
    if (!hero || text(*hero, "type") != type) return 0;
    return std::round(100 * (firstSkill + skillPerLevel * double(whole(*hero, "level", 1))));
}

double skillIn(World& world, Id town, std::string_view type) {
    const double percent = skillOf(heroOfTown(world, town), type);
    return percent > 0 && has(world, "heroes_enabled") ? percent : 0;
}

// The per cent raise the speed rather than cut the time: 3600 seconds at 20 per cent become 3600 /
// 1.2 = 3000, not 2880. With 0 the time stays as it is.
Seconds hastened(Seconds time, double percent) { return std::llround(double(time) / (1 + percent / 100)); }

// A constant at namespace scope is private to its file by default; "extern" lets other files refer
// to it.
extern const Feature heroFeature{.calls = heroCalls, .dues = heroDues, .initialData = heroesData};

}  // namespace korvadia::practice
