/*
 * Turns the server's answer about a construction site into the object its screen shows. For each
 * resource the screen can ask for three amounts: delivered, needed and on the way. The first two
 * fall back to 0 when the site has no wonder or the answer names no needs.
 */
#include "models/wonders/WonderDataVo.h"

#include <algorithm>

namespace korvadia {

Ref<WonderDataVo> WonderDataVo::parse(Json raw, int currentServertimeInSec) {
    auto site = make<WonderDataVo>();
    // An empty state means an empty site. The wonder then stays null, which is what wonderExist
    // reports.
    if (raw["wonder_state"].size() > 0) site->wonder = Wonder::parse(raw["wonder_state"]);
    site->maxDecreaseBuildTimeReached = raw["max_decrease_build_time_reached"].flag();
    site->allianceName = raw["alliance_name"].text();
    site->allianceControlsIsland = raw["alliance_controls_island"].flag();
    site->playerIsAllianceLeader = raw["player_is_alliance_leader"].flag();
    site->enoughResources = raw["enough_ressources"].flag();
    site->enoughFavor = raw["enough_favor"].flag();
    site->upgradeCooldown = raw["upgrade_cooldown"].integer();
    site->upgradeCooldownStartedAt = raw["upgrade_cooldown_start"].integer();
    site->sumResourcesOnTheWay = ResourcesVo::parse(raw["sum_ressources_on_the_way"]);
    if (raw["needed_resources"]) site->requiredResources = ResourcesVo::parse(raw["needed_resources"]);
    site->currentTradeCapacity = raw["free_trade_capacity"].integer();
    site->maxTradeCapacity = raw["max_trade_capacity"].integer();
    site->ageOfWonderStartedAt = raw["age_of_wonder_started_at"].integer();
    // A start of 0 means that none is set. The comparison is strict: with a start of 1000 the age
    // has not begun at 1000, but it has at 1001.
    site->ageOfWonderStarted = site->ageOfWonderStartedAt != 0 && site->ageOfWonderStartedAt < currentServertimeInSec;
    site->requiredPointsForAgeOfWonder = raw["required_points_for_age_of_wonder"].integer();
    site->currentPointsOfTopAlliances = raw["current_points_of_top_alliances"].integer();
    site->nextDateForRequirementRecalculation = raw["next_date_for_requirement_recalculation"].integer();
    site->dataParsedAtTimestamp = currentServertimeInSec;
    return site;
}

void WonderDataVo::set_allianceId(int playersAllianceId) {
    // An empty site has nowhere to keep the id, and 0 leaves the earlier value in place.
    if (wonder && playersAllianceId != 0) wonder->playersAllianceId = playersAllianceId;
}

int WonderDataVo::getCurrentValue(std::string_view resourceType) const {
    return wonder && wonder->resources ? wonder->resources->getResourceAmount(resourceType) : 0;
}

int WonderDataVo::getMaxValue(std::string_view resourceType) const {
    return requiredResources ? requiredResources->getResourceAmount(resourceType) : 0;
}

std::optional<int> WonderDataVo::getOffset(std::string_view resourceType) const {
    return sumResourcesOnTheWay->getResourceAmount(resourceType);
}

bool WonderDataVo::hasGoodsOnTheWay() const {
    // The optional can be dereferenced unchecked only because getOffset here returns a value for
    // each type. If it ever returned nullopt, this line would need a check.
    return std::ranges::any_of(Resource::ALL, [this](std::string_view type) { return *getOffset(type) > 0; });
}

}  // namespace korvadia
