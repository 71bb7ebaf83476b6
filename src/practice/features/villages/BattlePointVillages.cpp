// Villages that players build and upgrade with battle points. The higher the town's buildings, the more of a village's
// offers are open.

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/villages/Village.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

// The at calls throw if the rules lack this part, so a broken rules table shows up at once.
const Record& limits() { return battlePointRules().at("data").as_object(); }

// The number of villages already owned is the index of the next price. Past the end of the list
// the last price holds: with three prices, the first village takes entry 0 and the sixth takes
// entry 2. The list must have at least one entry.
std::int64_t unlockCost(std::int64_t unlocked) {
    const json::array& costs = battlePointRules().at("unlock_costs").as_array();
    return costs.at(std::min(std::size_t(unlocked), costs.size() - 1)).as_int64();
}

// Builds a village. If the client repeats the order because the answer was lost, it isn't paid again.
json::value unlockVillage(const Visit& visit) {
    Record& relation = villageNearby(visit).relation;
    // Status 0 means that the village isn't the player's yet. The villages are counted for the
    // price before the level is set, and a refused payment leaves the relation as it was.
    if (!statusOf(relation)) {
        spendBattlePoints(visit.world, visit.player, unlockCost(villagesOf(visit.world, visit.playerId())));
        relation["level"] = 1;
    }
    tellRelation(visit.world, relation);
    return nullptr;
}

// Starts an upgrade without raising the level; the relation just gets the time at which it ends. A
// set expansion_at therefore marks a running upgrade and blocks a second one.
json::value upgradeVillage(const Visit& visit) {
    Record& relation = helpfulVillage(visit).relation;
    if (whole(relation, "expansion_at")) throw Refusal("The village is already being upgraded.");
    if (whole(relation, "level") >= whole(limits(), "max_farm_town_level"))
        throw Refusal("The village has reached its highest level.");
    // Price and time both come from the present level, and payment comes first so that a refusal
    // starts nothing.
    spendBattlePoints(visit.world, visit.player, upgradeCost(visit.world, relation));
    relation["expansion_at"] = visit.world.now() + upgradeTime(visit.world, relation);
    tellRelation(visit.world, relation);
    return nullptr;
}

// Levels and options count from 1.
std::int64_t goodsFor(const Visit& visit, std::int64_t level, std::size_t option, const std::string& set) {
    const json::value& values = battlePointRules().at("claim_values" + set);
    const double base = values.as_array().at(std::size_t(level - 1)).as_array().at(option - 1).to_number<double>();
    const std::int64_t goods = toInt(base * visit.world.speed());
    return goods + goods * hymnPercent(visit.world, visit.town()) / 100;
}

// The requirements have one list for each type of claim, and the option's place in it names a
// building and its lowest level.
bool isOpen(const Visit& visit, const std::string& type, std::size_t option) {
    const Record& need = battlePointRules().at("option_requirements").at(type).at(option - 1).as_object();
    return levelOf(visit.town(), text(need, "building")) >= whole(need, "level");
}

// The option counts through the units that have a rest time, in the order of the unit rules.
void giveUnits(const Visit& visit, const Village& village, std::size_t option) {
    const Record& times = battlePointRules().at("unit_time_values").as_object();
    const json::value& counts =
        battlePointRules().at("units_to_claim").at(std::to_string(whole(village.relation, "level")));
    for (const UnitRule& unit : unitRules()) {
        // The short circuit matters: a unit without a rest time must not use up a number. For
        // option 2 the first listed unit lowers it to 1 and is passed over, and the second lowers
        // it to 0 and is given.
        if (!times.contains(unit.id) || --option > 0) continue;
        collectUnits(visit, unit.id, counts.at(unit.id).as_int64());
        return letRest(visit, village, whole(times, unit.id));
    }
    throw Refusal("The village does not offer this.");
}

json::value claim(const Visit& visit) {
    const Village village = restedVillage(visit);
    const std::string type = text(visit.params, "type");
    const std::int64_t option = whole(visit.params, "option");
    // The range is checked before isOpen, because that function subtracts 1 from an unsigned
    // number and option 0 would wrap round to a huge index.
    if (option < 1 || option > claimOptionsForPoints) throw Refusal("The village does not offer this.");
    if (!isOpen(visit, type, std::size_t(option))) throw Refusal("Your city is too small for this.");
    if (type == "units")
        giveUnits(visit, village, std::size_t(option));
    else
        collectGoods(visit, village, battlePointOffers(visit, village).at(std::size_t(option - 1)));
    return nullptr;
}

// The town's office bonus is added to the village's offer before multiplying, and the hymn's share
// is worked out from the result. Paying 1000 at a ratio of 1.25 gets 1250, and a hymn of 10 adds
// 125 for a total of 1375.
json::value tradeForPoints(const Visit& visit) {
    const Village village = helpfulVillage(visit);
    const std::int64_t pays = whole(visit.params, "amount");
    if (pays > whole(limits(), "max_trading_capacity")) throw Refusal("Your traders cannot carry that much.");
    const double ratio = offerOf(visit.world, village.relation) + officeBonus(visit.town());
    const double gets = cutFraction(double(pays) * ratio);
    tradeWith(visit, village, pays, gets + cutFraction(gets * double(hymnPercent(visit.world, visit.town())) / 100));
    return nullptr;
}

json::value tradeTerms(const Visit& visit) {
    Record& relation = villageNamed(visit).relation;
    // The offer is renewed before the relation is told, so that the client sees the ratio that now
    // holds.
    renewOffer(visit.world, relation);
    tellRelation(visit.world, relation);
    return {{"trade_duration", tradeTime(visit)},
            {"hymn_to_aphrodite_trade_bonus", hymnPercent(visit.world, visit.town())}};
}

// The factor for price and time of the next level.
double effortOf(World& world, const Record& relation) {
    const double saved = artifactPercent(world, whole(relation, "player_id"), "silver_kantharos");
    return double(whole(relation, "level") + 1) * (1 - saved / 100);
}

json::value readRelations(const Visit& visit) { return relationRecords(visit.world, visit.playerId()); }

// The words for type are also keys in the option requirements, so a new one needs an entry there.
// The option has no range here, which is why claim checks it.
const Call<Visit> battlePointCalls[] = {
    {"ApiFarmTownPlayerRelation.unlock", "farm_town_id:int", "", unlockVillage},
    {"ApiFarmTownPlayerRelation.upgrade", "farm_town_id:int", "", upgradeVillage},
    {"ApiFarmTownPlayerRelation.claim", "farm_town_id:int, type:text=resources|units, option:int", "", claim},
    {"ApiFarmTownPlayerRelation.trade",
     "farm_town_id:int, amount:int",
     "",
     tradeForPoints,
     {.confirmation = "The goods are on their way."}},
    {"ApiFarmTownPlayerRelation.getTownSpecificData", "farm_town_id:int",
     "trade_duration:int, hymn_to_aphrodite_trade_bonus:int", tradeTerms},
    {"ApiFarmTownPlayerRelations.read", "",
     "[](id:int, farm_town_id:int, trade_ratio:number, lootcap_reset_at:int, lootable_at:int, relation_status:int, "
     "loot:int, expansion_stage:int, expansion_at:int, upgrade_cost:int, upgrade_time:int)",
     readRelations},
};

}  // namespace

// The options up to the first one for which the town's buildings are too small.
std::vector<Offer> battlePointOffers(const Visit& visit, const Village& village) {
    // The research switches the waiting times and the amounts together, since both tables take the
    // same ending.
    const std::string set = flag(part(visit.town(), "researches"), "booty") ? "_booty" : "";
    std::vector<Offer> offers;
    // The count is tested before isOpen, so the requirements aren't read past the last option. The
    // first closed option ends the list, even if a later one would be open.
    for (std::size_t option = 1; option <= claimOptionsForPoints && isOpen(visit, "resources", option); ++option)
        offers.push_back({battlePointRules().at("time_values" + set).at(option - 1).as_int64(),
                          goodsFor(visit, village.level(), option, set)});
    return offers;
}

// An effort of 2 costs 10 battle points, and 1.8 costs 9.
std::int64_t upgradeCost(World& world, const Record& relation) { return std::llround(5 * effortOf(world, relation)); }

// The same effort of 2 takes 7200 seconds before the world adjusts it.
Seconds upgradeTime(World& world, const Record& relation) {
    return world.lasting(std::llround(3600 * effortOf(world, relation)));
}

extern const Feature battlePointFeature{.calls = battlePointCalls};

}  // namespace korvadia::practice
