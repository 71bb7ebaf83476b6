/*
 * Reads the server's answers about one village into the data for its expansion and trade screens.
 * Both factories share parseDetails for mood, level, relation and trade terms, then add the fields
 * of their own screen. Neither sets mapElementData: until the caller does, get_id() returns 0. The
 * getters of FarmTownTrade also cope with absent details.
 */
#include "models/villages/FarmTownDetails.h"

#include <algorithm>
#include <limits>

#include "models/town/ResourcesVo.h"

namespace korvadia {

// The resource names come in a separate argument because their place differs: an expansion has
// them inside "target_town", a trade at the top level next to the other details.
void FarmTownDetails::parseDetails(Json raw, Json tradedResources) {
    farmTownDetailData = make<FarmTownDetailDataVo>();
    farmTownDetailData->mood = raw["mood"].integer();
    farmTownDetailData->level = raw["expansion_stage"].integer();
    farmTownDetailData->state = FarmTownRelationMap::getRelationTypeForFarmtownStatus(raw["relation_status"].integer());
    FarmTownTradeData& trade = farmTownDetailData->tradeData;
    trade.setYouPayResourceTypeByString(tradedResources["resource_demand"].text());
    trade.setYouGetResourceTypeByString(tradedResources["resource_offer"].text());
    // An absent ratio leaves the optional empty, which get_tradeRatio reports as NaN and not as a
    // ratio of 0.
    if (const Json ratio = raw["trade_ratio"]) trade.tradeRatio = ratio.number();
}

Ref<FarmTownExpansion> FarmTownExpansion::parseRawData(Json raw) {
    auto expansion = make<FarmTownExpansion>();
    const Json village = raw["target_town"];
    expansion->parseDetails(raw, village);
    expansion->farmTownName = village["name"].text();
    expansion->currentTownResources = village["resources"].integer();
    expansion->resourcesNeededForNextStage = raw["resources_for_next_stage"].integer();
    expansion->maxWoodAmount = raw["max_wood_sum"].integer();
    expansion->maxStoneAmount = raw["max_stone_sum"].integer();
    expansion->maxIronAmount = raw["max_iron_sum"].integer();
    return expansion;
}

Ref<FarmTownTrade> FarmTownTrade::parseRawData(Json raw) {
    auto trade = make<FarmTownTrade>();
    trade->parseDetails(raw, raw);
    trade->farmTownName = raw["farm_town_name"].text();
    trade->availableCapacity = raw["available_capacity"].integer();
    trade->maxCapacity = raw["max_capacity"].integer();
    trade->duration = raw["duration"].integer();
    trade->minTradingSum = raw["min_trading_sum"].integer();
    trade->maxTradingSum = raw["max_trading_sum"].integer();
    return trade;
}

static std::string iconOf(const std::string& resource) {
    // Only names in Resource::ALL get an icon, so an unknown or empty name gives an empty string
    // and not the name of a texture that may not exist.
    const bool isKnown = std::ranges::find(Resource::ALL, resource) != std::end(Resource::ALL);
    return isKnown ? "icon_" + resource : "";
}

std::string FarmTownTrade::get_youPayResourceIconTextureName() const {
    return farmTownDetailData ? iconOf(farmTownDetailData->tradeData.get_youPayResourceType()) : "";
}

std::string FarmTownTrade::get_youGetResourceIconTextureName() const {
    return farmTownDetailData ? iconOf(farmTownDetailData->tradeData.get_youGetResourceType()) : "";
}

double FarmTownTrade::get_tradeRatio() const {
    const auto ratio = farmTownDetailData ? farmTownDetailData->tradeData.tradeRatio : std::nullopt;
    // Comparisons with NaN using < or > are false, so callers must choose which way round they
    // test; FarmTownModel::trade relies on this.
    return ratio.value_or(std::numeric_limits<double>::quiet_NaN());
}

}  // namespace korvadia
