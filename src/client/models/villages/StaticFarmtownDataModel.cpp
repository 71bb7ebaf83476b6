/*
 * Loads the fixed rules for villages that cost battle points, and the trade capacities of markets,
 * and answers questions about them. initialize fills `_rules` once from the server's data, and the
 * getters only read it. Resource claims are scaled by the world's speed when they are read,
 * whereas the bonus of a hymn is added on request, to copies.
 */
#include "models/villages/StaticFarmtownDataModel.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "models/gods/Power.h"
#include "models/units/DataUnits.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"

namespace korvadia {

// Reading

void StaticFarmtownDataModel::initialize(Json initialData) {
    reset();
    // Without the feature the rules stay as reset left them: empty lists, limits of 0 and booty
    // modifiers that are NaN.
    if (!_features->isBattlepointVillagesEnabled) return;
    const Json data = initialData["data_farmtowns"], requirements = data["option_requirements"];
    for (const Json cost : data["unlock_costs"].items()) _rules.unlockCosts.push_back(cost.integer());
    readUnitClaims(data);
    readResourceClaims(data["claim_values"], data["time_values"], false);
    readResourceClaims(data["claim_values_booty"], data["time_values_booty"], true);
    // The requirements are taken for both kinds of options or for neither. Without them each
    // required level and each number of unlocked options is 0.
    if (requirements["resources"] && requirements["units"]) {
        _rules.resourceOptions = requirementsOf(requirements["resources"]);
        _rules.unitOptions = requirementsOf(requirements["units"]);
    }
    if (data["data"]["modifiers"]) readLimits(data["data"]);
}

void StaticFarmtownDataModel::readUnitClaims(Json data) {
    for (const auto& [level, amounts] : data["units_to_claim"].members()) {
        UnitClaims& claims = _rules.unitClaims[toInt(level)];
        // The cooldowns decide which units are listed, so each level gets the same units;
        // `amounts` only adds the numbers.
        for (const auto& [unitType, cooldown] : data["unit_time_values"].members()) {
            const auto claim = make<UnitClaimData>();
            claim->unitType = unitType;
            claim->amount = amounts[unitType].integer();
            claim->cooldownInSec = cooldown.integer();
            claims.push_back(claim);
        }
        // Units with the same sort index keep the order of the data.
        std::ranges::stable_sort(claims, {}, [](auto& claim) { return DataUnits::getSortIndex(claim->unitType); });
    }
}

// The world's speed raises the amounts, but doesn't shorten the cooldowns.
void StaticFarmtownDataModel::readResourceClaims(Json amounts, Json times, bool isForBooty) {
    // The levels are the positions in `amounts`, counted from 1, and the options keep the order of
    // `times`. An amount of 100 at speed 3 is stored as 300.
    for (std::size_t level = 1; level <= amounts.size(); ++level)
        for (const auto& [option, cooldown] : times.members()) {
            const auto claim = make<ResourceClaimData>();
            claim->amount = boundedInt(amounts.at(level - 1)[option].number(0) * _gameWorld->gameSpeed);
            claim->cooldownInSec = cooldown.integer();
            _rules.resourceClaims[{int(level), isForBooty}].push_back(claim);
        }
}

void StaticFarmtownDataModel::readLimits(Json limits) {
    _rules.bootyAmountModifier = limits["modifiers"]["booty_amount_modifier"].number();
    _rules.bootyTimeModifier = limits["modifiers"]["booty_time_modifier"].number();
    _rules.minTradingCapacity = limits["min_trading_capacity"].integer();
    _rules.maxTradingCapacity = limits["max_trading_capacity"].integer();
    // The clamp bounds the loop over the levels in getFarmAssistantCompliantClaimValues, whatever
    // the data say: 500 becomes 100, and -1 becomes 0.
    _rules.maxFarmtownLevel = std::clamp(limits["max_farm_town_level"].integer(), 0, MOST_LEVELS);
    // The daily limit grows with the world's speed, so 1000 at speed 2 becomes 2000, while the
    // trading capacities above are taken as they are.
    for (const Json most : limits["max_resources_per_day"].items())
        _rules.maxResourcesPerDay.push_back(boundedInt(roundNearest(most.number(0) * _gameWorld->gameSpeed)));
}

StaticFarmtownDataModel::Requirements StaticFarmtownDataModel::requirementsOf(Json list) {
    Requirements requirements;
    for (const Json entry : list.items()) requirements.push_back({entry["building"].text(), entry["level"].integer()});
    return requirements;
}

// Answering

template <class Key, class Claims>
static Claims claimsOf(const std::map<Key, Claims>& all, const Key& key) {
    // The list that is returned is a copy, but its claims are the ones in `_rules`, so they must
    // not be changed.
    const auto found = all.find(key);
    return found == all.end() ? Claims() : found->second;
}

int StaticFarmtownDataModel::getUnlockCost(int unlockedFarmtownAmount) const {
    const auto& costs = _rules.unlockCosts;
    // With costs of 2, 8 and 10, the first village costs 2, the second 8, and each from the third
    // on 10. A negative amount is raised to 0 first, as it would turn into a huge index and pick
    // the last price.
    return costs.empty() ? 0 : costs[std::clamp<std::size_t>(std::max(0, unlockedFarmtownAmount), 0, costs.size() - 1)];
}

StaticFarmtownDataModel::ResourceClaims StaticFarmtownDataModel::getResourceClaimList(int farmtownLevel,
                                                                                      bool hasResearchedBooty,
                                                                                      const Ref<Power>& hymn) const {
    ResourceClaims claims = claimsOf(_rules.resourceClaims, {farmtownLevel, hasResearchedBooty});
    const double percent = hymn ? hymn->get_configuration()["claim_percent"].number(0) : 0;
    if (percent == 0) return claims;
    for (auto& claim : claims) {
        // The claim is shared with `_rules`, so it is copied before its amount is raised;
        // otherwise the bonus would add up from call to call. At 10 percent, 155 becomes 155 + 15
        // = 170, as the bonus is rounded down.
        claim = make<ResourceClaimData>(*claim);
        claim->amount = boundedInt(claim->amount + std::floor(claim->amount * percent / 100));
    }
    return claims;
}

StaticFarmtownDataModel::UnitClaims StaticFarmtownDataModel::getUnitClaimList(int farmtownLevel) const {
    return claimsOf(_rules.unitClaims, farmtownLevel);
}

int StaticFarmtownDataModel::getMaxResourcesPerDay(int farmtownLevel) const {
    const auto& most = _rules.maxResourcesPerDay;
    // Level 1 is at index 0, so a list of 6 limits answers levels 1 to 6 and gives 0 for others.
    return farmtownLevel < 1 || farmtownLevel > std::ssize(most) ? 0 : most[std::size_t(farmtownLevel) - 1];
}

int StaticFarmtownDataModel::levelOf(const Requirements& requirements, int option) {
    return option < 1 || option > std::ssize(requirements) ? 0 : requirements[std::size_t(option) - 1].level;
}

// Counts the options before the first locked one.
int StaticFarmtownDataModel::countOpen(const Requirements& requirements, int level) {
    // For required levels of 1, 5 and 3, level 4 gives 1: the search stops at the 5, although the
    // 3 is met.
    const auto locked = std::ranges::find_if(requirements, [=](auto& needed) { return needed.level > level; });
    return int(locked - requirements.begin());
}

// Turns the claims around: they are stored as a list of options for each level, but are needed as
// one entry for each option with an amount for each level.
DataFarmtowns::Options StaticFarmtownDataModel::getFarmAssistantCompliantClaimValues(int unlockedOptions,
                                                                                     bool hasResearchedBooty,
                                                                                     const Ref<Power>& hymn) const {
    DataFarmtowns::Options options;
    for (int i = 0; i < unlockedOptions; ++i) options.push_back(make<ClaimData>());
    for (int level = 1; level <= _rules.maxFarmtownLevel; ++level) {
        const ResourceClaims claims = getResourceClaimList(level, hasResearchedBooty, hymn);
        // The shorter list sets the end, so a level that has fewer claims, or none, leaves the
        // amounts of the other options unset.
        for (std::size_t i = 0; i < std::min(options.size(), claims.size()); ++i) {
            options[i]->setClaimAmountForLevel(level, claims[i]->amount);
            options[i]->isBootyClaim = hasResearchedBooty;
            // An option has a single cooldown, which each level overwrites. Nothing is lost, as
            // readResourceClaims gives an option the same cooldown at all levels.
            options[i]->timeInSeconds = claims[i]->cooldownInSec;
        }
    }
    return options;
}

// Needs no reset beforehand, since it overwrites all three values that reset clears.
void StaticTradeDataModel::initialize(Json initialData) {
    const Json constants = initialData["constants"], market = constants["market"];
    tradeOfficeTradeRatioBonus = constants["farm_towns"]["trade_ratio_bonus"].number(0);
    _capacityPerLevel = market["trade_capacity_per_market_level"].integer();
    _capacityPerLevelWithOffice = market["trade_capacity_per_market_level_with_office"].integer();
}

int StaticTradeDataModel::getMaxCapacity(bool hasTradeOffice, int marketLevel) const {
    // The product is formed as a double so that it can't overflow before it is bounded. Level 10
    // at 500 per level gives 5000.
    return boundedInt(double(marketLevel) * (hasTradeOffice ? _capacityPerLevelWithOffice : _capacityPerLevel));
}

}  // namespace korvadia
