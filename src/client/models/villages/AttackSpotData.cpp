/*
 * Reads the camp from a server record and derives its state from the reward flag and the end of
 * the cooldown.
 */
#include "models/villages/AttackSpotData.h"

namespace korvadia {

Ref<AttackSpotData> AttackSpotData::parse(Json raw) {
    auto camp = make<AttackSpotData>();
    camp->playerId = raw["id"].integer();
    camp->level = raw["level"].integer();
    camp->cooldownFinishedAt = raw["cooldown_at"].number();
    camp->cooldownDurationInSec = raw["cooldown_duration"].integer();
    camp->isRewardAvailable = raw["reward_available"].flag();
    // Without a power id, the reward stays null.
    if (const Json reward = raw["reward"]; reward.has("power_id")) camp->reward = StashablePower::parse(reward);
    if (const Json place = raw["absolute_coordinates"])
        camp->absoluteCoordinates = Point{place["abs_x"].number(0), place["abs_y"].number(0)};
    camp->unitsCollection->parseUnits(raw["units"]);
    // This must follow `parseUnits`, which fills the list.
    for (const auto& unit : camp->unitsCollection->units) unit->count = unit->total;
    camp->islandId = raw["island_id"].integer();
    camp->battlepoints = raw["battle_points"].integer();
    return camp;
}

std::string_view AttackSpotData::getState(int currentServerTimeInSec) const {
    // A waiting reward outranks a running cooldown. If the end of the cooldown is NaN, the
    // comparison is false and the camp counts as attackable.
    if (isRewardAvailable) return REWARD_AVAILABLE;
    return cooldownFinishedAt > currentServerTimeInSec ? ON_COOLDOWN : ATTACKABLE;
}

}  // namespace korvadia
