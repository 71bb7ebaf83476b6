#include "models/gods/CastedAlliancePowers.h"

#include "models/gods/DataPowers.h"

namespace korvadia {

Ref<Power> CastedAlliancePowers::parseData(Json raw) {
    const auto power = DataPowers::getNewInstance(raw["power_id"].text(), raw);
    if (power) power->setAsAlliancePower(raw["origin"].text());
    return power;
}

std::vector<Ref<Power>> CastedAlliancePowers::getCastedAlliancePowers() const {
    std::vector<Ref<Power>> powers;
    for (Power& power : records()) powers.emplace_back(&power);
    return powers;
}

std::vector<Ref<Power>> CastedAlliancePowers::getCastedAlliancePowersForScreen(std::string_view screenId) const {
    auto powers = getCastedAlliancePowers();
    std::erase_if(powers, [&](auto& power) { return "ActivitiesCastAlliancePowersScreen" + power->alliancePowerOrigin != screenId; });
    return powers;
}

}  // namespace korvadia
