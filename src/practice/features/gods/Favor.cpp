/*
 * Keeps the players' favor by counting it only when it is needed. godsRecord does the work: it
 * adds what the temples have made since the last count, limits it, moves the time of the count on
 * and returns the record that tellGods sends. favorOf calls it for the counting alone, so
 * spendFavor and addFavor read through favorOf before they write. Fury doesn't grow with time and
 * is simply a number within limits.
 */
#include "practice/features/gods/Favor.h"

#include <algorithm>

#include "practice/Player.h"
#include "practice/Refusal.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/gods/Spells.h"
#include "practice/rules/Gods.h"

namespace korvadia::practice {
namespace {

// `favorOfTemple` is per hour
constexpr int usualMostFavor = 500, favorOfSpark = 50, mostFury = 1000, favorOfTemple = 12;

// A temple beside a statue counts one and a half times.
double templesOf(World& world, Id player, std::string_view god) {
    double temples = 0;
    for (const Id id : world.townsOf(player))
        if (const Record& town = world.get("towns", id); text(town, "god") == god)
            temples += levelOf(town, "statue") > 0 ? 1.5 : 1;
    return temples;
}

int mostFavorOf(World& world, const Record& player) {
    const auto levels = levelOfArtifact(world, whole(player, "id"), "zeus_spark");
    return usualMostFavor + (flag(player, "zeus_spark") ? favorOfSpark : 0) + int(levels) * favorOfSparkLevel;
}

}  // namespace

bool isOffered(World& world, std::string_view god) {
    if (std::ranges::find(godRules(), god, &GodRule::id) == godRules().end()) return false;
    // A world that names no gods in its settings offers all that the rules know. An empty list
    // offers none.
    const json::value* named = world.settings().if_contains("gods");
    return !named || std::ranges::count(named->as_array(), json::value(god)) > 0;
}

bool worships(World& world, Id player, std::string_view god) { return templesOf(world, player, god) > 0; }

std::string godOf(World& world, Id player) {
    for (const Id town : world.townsOf(player))
        if (const std::string god = text(world.get("towns", town), "god"); !god.empty()) return god;
    return "";
}

std::string poorestGod(World& world, Record& player) {
    std::string poorest;
    for (const GodRule& god : godRules())
        if (worships(world, whole(player, "id"), god.id) &&
            (poorest.empty() || favorOf(world, player, god.id) < favorOf(world, player, poorest)))
            poorest = god.id;
    return poorest;
}

Record godsRecord(World& world, Record& player) {
    const int mostFavor = mostFavorOf(world, player);
    // A player who has never been counted starts now, with no time elapsed and so no favor made.
    // The old time must be read before it is overwritten below.
    const Seconds since = whole(player, "favor_counted_at", world.now());
    const double elapsed = double(std::max<Seconds>(0, world.now() - since)),
                 withPriestess = servedSince(world, player, "priest", since);
    // Moving the time on makes each span count once: a second call at the same moment adds
    // nothing.
    player["favor_counted_at"] = world.now();
    Record& favor = part(player, "favor");
    // Percentages are added up, not multiplied: boosts of 20 and 10 give 130. The present sum
    // applies to the entire time since the last count.
    double yield = 100 + wonderPercent(world, whole(player, "id"), "statue_of_zeus_at_olympia");
    for (const Id town : world.townsOf(whole(player, "id"))) yield += percentOf(world, town, "favor_boost");
    const bool isServed = hasAdvisor(world, player, "priest");
    Record overview, temples;
    for (const GodRule& god : godRules()) {
        if (!isOffered(world, god.id)) continue;
        const double count = templesOf(world, whole(player, "id"), god.id);
        const double plain = count * favorOfTemple * world.speed() * yield / 100;
        // The served seconds are part of `elapsed` already, so only the priestess's extra share is
        // added for them. One temple at speed 1 and 100 percent makes 12 an hour, so 7200 seconds
        // without her give 24.
        const double made = plain * (elapsed + withPriestess * (PRIESTESS_FAVOR - 1)) / 3600;
        // The limit applies to the whole stock, so it also cuts favor that was above it before.
        favor[god.id] = std::min<double>(mostFavor, number(favor, god.id) + made);
        overview[god.id] = {{"current", favor[god.id]}, {"production", plain * (isServed ? PRIESTESS_FAVOR : 1)}};
        temples[god.id] = count > 0;
    }
    return {{"max_favor", mostFavor},          {"max_fury", mostFury},
            {"production_overview", overview}, {"last_updated_timestamp", world.now()},
            {"temples_for_gods", temples},     {"fury", whole(player, "fury")}};
}

void tellGods(World& world, Record& player) {
    world.changed(whole(player, "id"), "PlayerGods", whole(player, "id"), godsRecord(world, player));
}

double favorOf(World& world, Record& player, std::string_view god) {
    godsRecord(world, player);
    return number(part(player, "favor"), god);
}

void spendFavor(World& world, Record& player, std::string_view god, int favor) {
    // Powers that cost nothing end here, without a count or a message.
    if (favor == 0) return;
    const double held = favorOf(world, player, god);
    if (held < favor) throw Refusal("You do not have enough favor.");
    part(player, "favor")[god] = held - favor;
    tellGods(world, player);
}

void addFavor(World& world, Record& player, std::string_view god, std::int64_t favor) {
    // The sum may be above the limit for a moment. tellGods counts again and cuts it for a god
    // that is offered: with a limit of 500, 480 + 50 ends as 500.
    part(player, "favor")[god] = favorOf(world, player, god) + double(favor);
    tellGods(world, player);
}

bool hasMostFury(const Record& player) { return whole(player, "fury") >= mostFury; }

void addFury(World& world, Record& player, std::int64_t fury) {
    // A negative amount takes fury away, but never below 0, and 950 + 100 stops at 1000.
    player["fury"] = std::clamp<std::int64_t>(whole(player, "fury") + fury, 0, mostFury);
    tellGods(world, player);
}

void tellYields(World& world, Record& player) {
    tellGods(world, player);
    // Towns without "counted_at" are passed over and get no message.
    for (const Id id : world.townsOf(whole(player, "id")))
        if (Record& town = world.get("towns", id); town.contains("counted_at")) tellTown(world, town);
}

}  // namespace korvadia::practice
