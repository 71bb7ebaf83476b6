/*
 * Parses what a village offers for one way of claiming and sorts the options for display. The
 * claim type given to the constructor steers the parse: it decides on doubling for loot, and on
 * which fields describe units.
 */
#include "models/villages/FarmingInfoVo.h"

#include <algorithm>
#include <utility>

#include "core/Number.h"
#include "foundation/dates/DateUtils.h"
#include "models/units/DataUnits.h"

namespace korvadia {

// Multiplying by 1000.0 makes this a double; as an int, 30 days (2592000 s) in milliseconds would
// overflow.
std::string Loot::get_formattedTime() const { return DateUtils::getDuration(timeInSeconds * 1000.0); }

void FarmingInfoVo::parseData(Json raw) {
    tileData->id = raw["target_town"]["id"].integer();
    tileData->xAbsolute = raw["farmtown_x_absolute"].integer();
    tileData->yAbsolute = raw["farmtown_y_absolute"].integer();
    farmTownName = raw["target_town"]["name"].text();
    mood = raw["mood"].integer();
    if (const Json readyAt = raw["lootable_at"]) claimCooldownTimestampInMs = readyAt.number() * 1000;
    lootCap = raw["loot_cap"].integer();
    lootValue = raw["current_loot"].number(0);
    if (get_isUnitClaim()) extensionLevel = raw["expansion_stage"].integer();

    // Cleared first, so that parsing again replaces the options and doesn't append to them.
    loots.clear();
    for (const auto& [key, option] : raw["loads_data"].members())
        if (const auto loot = parseLoot(key, option, raw["satisfaction_reduction"][key])) loots.push_back(loot);
    // By amount, then by time: of two options that bring 80 each, the shorter comes first.
    std::ranges::stable_sort(
        loots, {}, [](const Ref<Loot>& loot) { return std::pair(loot->resourcesAmount, loot->timeInSeconds); });
}

// The server tells what a demand brings, and how much it lowers the mood. Looting doubles both, but the village gives
// no more than is left today. Null if this world doesn't have the unit.
Ref<Loot> FarmingInfoVo::parseLoot(const std::string& key, Json option, Json satisfactionReduction) const {
    auto loot = make<Loot>();
    loot->type = claimType;
    loot->timeInSeconds = option["time"].integer();
    const int times = get_isLootClaim() ? 2 : 1;
    const double offered = option["resources"].number(0) * times;
    // With a cap of 500 and 420 taken today, an option of 50 is offered as 100 when looting but
    // brings 80. A cap of 0 means no limit here.
    loot->resourcesAmount = boundedInt(lootCap > 0 ? std::min(offered, std::max(0.0, lootCap - lootValue)) : offered);
    loot->satisfactionReduction = boundedInt(satisfactionReduction.number(0) * times);
    if (!get_isUnitClaim()) return loot;

    const auto& units = DataUnits::getGroundUnits();
    const auto unit = units.find(key);
    // For units the option's key is the unit's id; parseData drops the null.
    if (unit == units.end()) return nullptr;
    loot->unit = unit->second;
    // Units have their own fields for number and mood, which replace the values calculated above.
    loot->resourcesAmount = option["number"].integer();
    loot->satisfactionReduction = option["mood_modification"].integer();
    return loot;
}

}  // namespace korvadia
