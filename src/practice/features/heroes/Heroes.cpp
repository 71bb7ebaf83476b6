#include "practice/Heroes.h"

#include <algorithm>

#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/rules/Heroes.h"

namespace korvadia::practice {

namespace {

Record heroKind(const HeroRule& rule) {
    return {{"id", rule.id},
            {"name", rule.name},
            {"category", rule.category},
            {"short_description", rule.skill},
            {"description", rule.description},
            {"description_args", {{"1", {{"value", 0.1}, {"level_mod", 0.01}, {"unit", "%"}}}}},
            {"default_level", 1},
            {"cost", 50},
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

Record heroRecord(World& world, const Record& hero) {
    const Record* home = world.find("towns", whole(hero, "home_town_id"));
    const Record* target = world.find("towns", whole(hero, "target_town_id"));
    Record record{{"type", text(hero, "type")},
                  {"level", whole(hero, "level", 1)},
                  {"assignment_type", isWithArmy(hero) ? "command"
                                      : home           ? "town"
                                                       : "unassigned"},
                  {"origin_town_id", whole(hero, "home_town_id")},
                  {"origin_town_name", home ? text(*home, "name") : ""},
                  {"target_town_name", target ? target->at("name") : json::value()}};
    if (hero.contains("target_name")) record["target_town_name"] = hero.at("target_name");
    for (const char* key : {"id", "player_id", "experience_points", "home_town_id", "cured_at", "town_arrival_at"})
        record[key] = whole(hero, key);
    return record;
}

// His culture gives him a slot for each hero that he has, and at least one; his record may name "extra_hero_slots".
Record heroSlots(const Visit& visit, std::int64_t heroes) {
    const std::int64_t extra = whole(visit.player, "extra_hero_slots");
    const std::int64_t byCulture = std::max<std::int64_t>(1, heroes - extra);
    Record experience;
    for (int level = 2; level <= 20; ++level) experience[std::to_string(level)] = 25 * level * (level - 1);
    return {{"id", visit.playerId()},
            {"player_id", visit.playerId()},
            {"_culture_slots", byCulture},
            {"extra_hero_slots", extra},
            {"available_slots", byCulture + extra},
            {"free_slots", byCulture + extra - heroes},
            {"culture_points_for_next_slot", 3 * byCulture},
            {"experience_limits", experience},
            {"travel_time_to_town", visit.world.lasting(1800)},
            {"cure_time", visit.world.lasting(cureTime)},
            {"limit_for_halve_cure", 600},
            {"is_first_call", heroes == 0}};
}

void heroesData(const Visit& visit, Record& data) {
    if (!has(visit.world, "heroes_enabled")) return;
    for (const HeroRule& rule : heroRules()) part(data, "data_heroes")[rule.id] = heroKind(rule);
    json::array heroes;
    for (const auto& [id, hero] : visit.world.table("heroes"))
        if (whole(hero, "player_id") == visit.playerId()) heroes.push_back(heroRecord(visit.world, hero));
    data["heroes_model"] = heroSlots(visit, std::ssize(heroes));
    data["player_heroes"] = std::move(heroes);
}

constexpr const char* heroWaits[] = {"cured_at", "town_arrival_at"};

Seconds nextChangeOf(const Record& hero) {
    Seconds next = Due::never;
    for (const char* wait : heroWaits)
        if (const Seconds end = whole(hero, wait); end > 0) next = std::min(next, end);
    return next;
}

void endHeroWait(World& world, Id id) {
    Record& hero = *world.find("heroes", id);
    for (const char* wait : heroWaits)
        if (whole(hero, wait) <= world.now()) hero[wait] = 0;
    tellHero(world, hero);
}

const Due heroDues[] = {{"heroes", nextChangeOf, endHeroWait}};

}  // namespace

void tellHero(World& world, const Record& hero) {
    if (has(world, "heroes_enabled"))
        world.changed(whole(hero, "player_id"), "PlayerHero", whole(hero, "id"), heroRecord(world, hero));
}

extern const Feature heroFeature{.dues = heroDues, .initialData = heroesData};

}  // namespace korvadia::practice
