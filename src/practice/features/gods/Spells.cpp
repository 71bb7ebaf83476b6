/*
 * Casts, extends and ends the powers that lie on towns, and works out what they do to production,
 * prices and fighting. A cast passes its checks, takes effect through usePower, is paid for and
 * then reported. A lasting power is a row of "casted_powers", and its effects are read from the
 * rows at each question, so nothing else has to be undone when a row goes. Laying or ending a
 * power therefore counts the stocks before the row changes and tells them afterwards.
 */
#include "practice/features/gods/Spells.h"

#include <algorithm>
#include <cmath>

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/events/Events.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Prices.h"

namespace korvadia::practice {
namespace {

// A power without a god is not at hand, and the test for null keeps it away from worships. The god
// may be worshipped in another town than the one that casts.
bool isAtHand(const Visit& visit, const PowerRule& power) {
    return power.god && worships(visit.world, visit.playerId(), power.god);
}

// Rounds half up, but takes at least 1 from a player who has fury. At 10 per cent, 57 fury gives
// 570 hundredths and costs 6; 3 fury gives 30, which would round to 0, and costs 1. Without fury
// the cost is 0.
std::int64_t furyCostOf(const PowerRule& spell, const Record& player) {
    const std::int64_t hundredths = spell.furyPercent * whole(player, "fury");
    return hundredths > 0 ? std::max<std::int64_t>(1, (hundredths + 50) / 100) : 0;
}

void reportCast(const Visit& visit, const PowerRule& spell, const Record& town, Record raw) {
    raw = rawReport(visit.world, "power_casted", visit.town(), town, std::move(raw));
    const std::string subject = text(visit.player, "name") + " casts " + spell.name + " on " + text(town, "name");
    const auto sendTo = [&](Id player) {
        sendReport(visit.world,
                   {{"player_id", player}, {"type", "power_casted"}, {"subject", subject}, {"raw_report", raw}});
    };
    const Id owner = whole(town, "player_id");
    // A spell on a foreign town is reported to the caster whatever the setting says; the setting
    // counts only for the caster's own towns. A town without an owner gets no second report.
    if (owner != visit.playerId() || wants(visit.player, "report_spells_from_myself")) sendTo(visit.playerId());
    if (owner && owner != visit.playerId()) sendTo(owner);
}

json::value castablePowers(const Visit& visit) {
    const bool isOwn =
        whole(targetTown(visit.world, whole(visit.params, "target_id")), "player_id") == visit.playerId();
    json::array powers;
    Record favors;
    for (const PowerRule& power : powerRules()) {
        if (!isAtHand(visit, power)) continue;
        // The favor is noted before harmful powers are skipped, so a god with no other powers
        // still shows its favor. The fraction is cut off: 119.9 becomes 119.
        favors[power.god] = std::int64_t(favorOf(visit.world, visit.player, power.god));
        if (isOwn && power.is(PowerRule::Harmful)) continue;  // so that no tap can cast it on the player's own town
        powers.push_back({{"id", power.id},
                          {"favor", power.favor},
                          {"passive", power.is(PowerRule::Passive)},
                          {"is_upgradable", power.is(PowerRule::Upgradable)},
                          {"fury_percentage_cost", power.furyPercent},
                          {"god_id", power.god}});
    }
    return {{"available_powers", powers}, {"favors", favors}};
}

// The checks here come before usePower, since a refusal after it would leave the spell at work
// unpaid. If usePower itself throws, neither favor nor fury has been taken.
json::value castOnTown(const Visit& visit) {
    World& world = visit.world;
    Record& town = targetTown(world, whole(visit.params, "target_id"));
    const PowerRule* spell = powerRule(text(visit.params, "power_id"));
    if (!spell || !isAtHand(visit, *spell)) throw Refusal("None of your gods has this power.");
    if (spell->target == SpellTarget::OwnTown && whole(town, "player_id") != visit.playerId())
        throw Refusal("This spell is for your own cities only.");
    if (spell->is(PowerRule::Harmful) && whole(town, "player_id") == visit.playerId())
        throw Refusal("This spell would strike your own city.");
    if (spell->is(PowerRule::Harmful) && powerOn(world, whole(town, "id"), "town_protection"))
        throw Refusal("Athena shields this city.");
    if (favorOf(world, visit.player, spell->god) < spell->favor) throw Refusal("You do not have enough favor.");

    // Must be worked out before usePower: a spell may itself change the fury, and the cost is a
    // share of what the player had before the cast.
    const std::int64_t fury = furyCostOf(*spell, visit.player);
    // Only the same power blocks a lasting spell. Another power with the same effect may lie on
    // the town, and valuesOf then counts both.
    if (spell->deed == SpellDeed::Lasts && powerOn(world, whole(town, "id"), spell->id))
        throw Refusal("This spell lies on the city already.");
    if (spell->deed == SpellDeed::Resources && isFull(world, town)) throw Refusal("The warehouse is full.");
    if (spell->deed == SpellDeed::Fury && hasMostFury(visit.player)) throw Refusal("Your fury cannot grow any more.");
    Record report = usePower(world, town, {{"power_id", spell->id}}, SPELL_DURATION);
    payForSpell(world, visit.player, *spell);
    if (fury > 0) addFury(world, visit.player, -fury);
    reportCast(visit, *spell, town, std::move(report));
    return nullptr;
}

// A power without an end cannot be extended, as there is no time to add to. With "extended" at 2,
// the call adds one duration to the end and leaves 1; at 0 it refuses.
json::value extendSpell(const Visit& visit) {
    Record* power = powerOn(visit.world, whole(visit.town(), "id"), text(visit.params, "power_id"));
    if (!power || whole(*power, "extended") <= 0 || !whole(*power, "end_at"))
        throw Refusal("This spell cannot be extended any more.");
    // Stands before the changes to the row, so that a player who cannot pay keeps the old end and
    // the old count.
    spendGold(visit.world, visit.player, goldFor("extend_power"));
    (*power)["end_at"] = whole(*power, "end_at") + visit.world.lasting(SPELL_DURATION);
    (*power)["extended"] = whole(*power, "extended") - 1;
    tellPower(visit.world, *power);
    return nullptr;
}

void spellsData(const Visit& visit, Record& data) {
    json::array powers = recordsOf(visit.world, "casted_powers", visit.playerId());
    for (json::value& power : powers) power = castedRecord(power.as_object());
    data["casted_powers"] = std::move(powers);
    json::array& progresses = list(data, "capped_powers_progresses");
    // The loop takes each row as a copy, so erasing player_id and moving the rest away leave the
    // table untouched. The erase comes second in the condition, after the id has been compared.
    for (auto [id, progress] : visit.world.table("capped_powers_progresses"))
        if (whole(progress, "player_id") == visit.playerId() && progress.erase("player_id"))
            progresses.push_back(std::move(progress));
}

const Call<Visit> spellCalls[] = {
    {"ApiTownInfo.getCastablePowers", "target_id:int",
     "available_powers[](id:text, favor:int, passive:bool, is_upgradable:bool, fury_percentage_cost:int, god_id:text), "
     "favors{}:int",
     castablePowers},
    {"ApiTownInfo.cast", "target_id:int, power_id:text", "", castOnTown, {.confirmation = "The spell has been cast."}},
    {"ApiPremium.extendPowerWithGold", "power_id:text", "", extendSpell},
};

// A power changes how fast resources and favor grow, so this counts them before a power begins or ends.
void countStocks(World& world, Record& town) {
    // If the owner isn't found, just the resources are counted, as there is no favor to bring up
    // to date.
    countResources(world, town);
    if (Record* owner = world.find("players", whole(town, "player_id"))) godsRecord(world, *owner);
}

void tellStocks(World& world, Record& town) {
    tellTown(world, town);
    if (Record* owner = world.find("players", whole(town, "player_id"))) tellGods(world, *owner);
}

// An end of 0 stands for no end at all; taken as a time, it would be due at once.
Seconds endOfPower(const Record& power) { return whole(power, "end_at") ? whole(power, "end_at") : Due::never; }

void endInTime(World& world, Id id) {
    Record& power = world.table("casted_powers").at(id);
    // A power whose room is still lived in gets a new end, reckoned from now, and the question
    // comes up again then. This repeats until enough room is free.
    if (!isRoomNeeded(world, power)) return endPower(world, id);
    power["end_at"] = world.now() + world.lasting(REWARD_DURATION);
    tellPower(world, power);
}

const Due spellDues[] = {{"casted_powers", endOfPower, endInTime}};

}  // namespace

// emplace leaves keys alone that are there already, so a written {"percent": 50} wins over the
// usual value and only gaps are filled. An unknown power comes back as it was written.
Record configurationOf(std::string_view power, Record written) {
    if (const PowerRule* rule = powerRule(power))
        for (const auto& [key, value] : rule->defaultValues()) written.emplace(key, value);
    return written;
}

// The pointers lead into the table itself, so a change through them changes the row, and they must
// not be used after endPower has erased it.
std::vector<Record*> powersOn(World& world, Id town) {
    std::vector<Record*> powers;
    for (auto& [id, power] : world.table("casted_powers"))
        if (whole(power, "town_id") == town) powers.push_back(&power);
    return powers;
}

Record* powerOn(World& world, Id town, std::string_view kind) {
    for (Record* power : powersOn(world, town))
        if (text(*power, "power_id") == kind) return power;
    return nullptr;
}

// A level below 1 counts as 1: an amount of 200 gives 600 at level 3, and 200 at level 0.
std::int64_t amountIn(const Record& configuration) {
    return whole(configuration, "amount") * std::max<std::int64_t>(1, whole(configuration, "level"));
}

// Compares effect texts, not ids. The spell asked for must be in the rules, as its rule is used
// without a test; a row with an unknown power is passed over.
std::vector<Record> valuesOf(World& world, Id town, std::string_view spell) {
    const std::string_view promise = powerRule(spell)->effect;
    std::vector<Record> values;
    for (Record* power : powersOn(world, town))
        if (const PowerRule* rule = powerRule(text(*power, "power_id")); rule && rule->effect == promise)
            values.push_back(configurationOf(rule->id, part(*power, "configuration")));
    return values;
}

// Percentages are added, not multiplied: 30 and 20 give 50.
double percentOf(World& world, Id town, std::string_view spell) {
    double percent = 0;
    for (const Record& values : valuesOf(world, town, spell)) percent += number(values, "percent");
    return percent;
}

// Bonuses and losses share one sum. With happiness at 50, pest at 30 and no other bonus the result
// is 120; natures_gift at 30 makes it 150 for the lumber building alone.
double productionPercent(World& world, Id town, std::string_view building) {
    double percent = 100 + percentOf(world, town, "happiness") - percentOf(world, town, "pest") +
                     templePercent(world, ownerOf(world, town), "resource_boost_alliance");
    if (building == "stoner")
        percent += wonderPercent(world, ownerOf(world, town), "great_pyramid_of_giza") + wealthPercent(world, "stone");
    if (building == "lumber") percent += percentOf(world, town, "natures_gift") + wealthPercent(world, "wood");
    if (building == "ironer") percent += percentOf(world, town, "underworld_treasures") + wealthPercent(world, "iron");
    // Heavy losses stop production but cannot turn it negative, which would eat up the stock.
    return std::max(0.0, percent);
}

// Rounds each resource up, so a price above 0 becomes free only at a full 100 per cent. With 25
// per cent off, 101 wood comes to 75.75 and costs 76. The clamp keeps odd percentages from raising
// a price or making it negative.
Cost cheapened(World& world, Id town, std::string_view spell, const Cost& cost) {
    const double percent = std::clamp(100 - percentOf(world, town, spell), 0.0, 100.0);
    const auto share = [&](std::int64_t amount) { return std::int64_t(std::ceil(amount * percent / 100)); };
    return {share(cost.wood), share(cost.stone), share(cost.iron)};
}

double bloodlustOf(World& world, Id player) {
    const Record* attacker = world.find("players", player);
    if (!attacker || !worships(world, player, "ares")) return 0;
    const Record values = powerRule("bloodlust")->defaultValues();
    // The division is one of whole numbers and comes first, so only full steps count. With a step
    // of 200 fury for 1 per cent, 450 fury gives 2.
    return double(whole(*attacker, "fury") / whole(values, "fury") * whole(values, "percent"));
}

// Takes a copy because reading end_at with [] adds a null where the key is absent; the row in the
// table stays as it is.
Record castedRecord(Record power) {
    return {{"id", whole(power, "id")},
            {"power_id", text(power, "power_id")},
            {"town_id", whole(power, "town_id")},
            {"end_at", power["end_at"]},
            {"extended", whole(power, "extended")},
            {"stashable", flag(power, "stashable")},
            {"configuration", configurationOf(text(power, "power_id"), part(power, "configuration"))}};
}

// The count rises only after spendFavor has accepted the price.
void payForSpell(World& world, Record& player, const PowerRule& spell) {
    spendFavor(world, player, spell.god, spell.favor);
    player["spells_cast"] = whole(player, "spells_cast") + 1;
}

// Overwrites any town_id in the wishes with this town's. The result is the row in the table, not a
// copy.
Record& layPower(World& world, Record& town, Record wishes) {
    countStocks(world, town);
    wishes["town_id"] = whole(town, "id");
    Record& power = world.add("casted_powers", std::move(wishes));
    tellPower(world, power);
    tellStocks(world, town);
    return power;
}

void tellPower(World& world, const Record& power) {
    world.changed(ownerOf(world, whole(power, "town_id")), "CastedPowers", whole(power, "id"), castedRecord(power));
}

// With an amount of 200 and 150 places free, taking the power away would leave 50 people without
// room, so it is needed; with 200 free it isn't. If the town is gone, the power may end.
bool isRoomNeeded(World& world, Record& power) {
    const Record* town = world.find("towns", whole(power, "town_id"));
    const std::string kind = text(power, "power_id");
    return town && kind == "population_boost" &&
           populationOf(world, *town).free() < amountIn(configurationOf(kind, part(power, "configuration")));
}

// The town is looked up and its stocks are counted while the row still exists, since both need it.
// Without a town the row is just erased, as there is nobody to tell.
void endPower(World& world, Id id) {
    Record* town = world.find("towns", whole(world.table("casted_powers").at(id), "town_id"));
    if (town) countStocks(world, *town);
    world.table("casted_powers").erase(id);
    if (!town) return;
    world.gone(whole(*town, "player_id"), "CastedPowers", id);
    tellStocks(world, *town);
}

extern const Feature spellFeature{.calls = spellCalls, .dues = spellDues, .initialData = spellsData};

}  // namespace korvadia::practice
