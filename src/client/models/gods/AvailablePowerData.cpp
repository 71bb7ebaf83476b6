/*
 * Turns the server's answer about a town into castable powers with their favor and fury costs.
 * parseData builds each power through DataPowers, so the values set here stay on the town's own
 * copies.
 */
#include "models/gods/AvailablePowerData.h"

#include <algorithm>

#include "models/gods/DataPowers.h"
#include "models/gods/GodsModel.h"

namespace korvadia {

void AvailablePowerData::parseData(Json raw, const GodsModel& gods) {
    // Powers that are both passive and upgradable get this configuration; the others are made
    // without dynamic data.
    const JsonValue atLevelZero = JsonValue::parse(R"({"configuration": {"level": 0}})");
    powers.clear();
    furyDataMap.clear();
    for (const Json record : raw["available_powers"].items()) {
        const bool hasLevels = record["passive"].flag() && record["is_upgradable"].flag();
        const auto power = DataPowers::getNewInstance(record["id"].text(), hasLevels ? Json(atLevelZero) : Json());
        if (!power) continue;
        power->favor = record["favor"].integer();
        powers.push_back(power);
        // Powers with no fury percentage get no entry in the map.
        if (const int percentage = record["fury_percentage_cost"].integer(); percentage > 0) {
            const int fury = gods.getGod(record["god_id"].text())->fury;
            furyDataMap[power->powerType] = {DataPowers::calculateFuryCost(percentage, fury), percentage};
        }
    }
    // Stable, so powers with equal sort indexes keep the order of the answer.
    std::ranges::stable_sort(powers, Power::comparePowersBySortIndex);

    favorMap = {};
    for (const auto& [god, favor] : raw["favors"].members()) favorMap.setFavorForGod(std::string(god), favor.integer());
}

// Only the list shrinks; furyDataMap keeps its entries for the removed powers.
void AvailablePowerData::useOnlyPowersForOtherTowns() {
    std::erase_if(powers, [](const Ref<Power>& power) { return power->only_own_towns; });
}

Ref<Power> AvailablePowerData::getPower(std::string_view powerType) const {
    for (const Ref<Power>& power : powers)
        if (power->powerType == powerType) return power;
    return nullptr;
}

}  // namespace korvadia
