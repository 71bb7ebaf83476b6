/*
 * Builds alliance powers from the server's records and lists them, either all together or for the
 * tab of one origin.
 */
#include "models/gods/CastedAlliancePowers.h"

#include "models/gods/DataPowers.h"

namespace korvadia {

Ref<AlliancePowerVo> AlliancePowerVo::parse(Json raw) {
    const auto power = DataPowers::getNewInstance(raw["power_id"].text(), raw);
    // Checked before the origin is set, as an unknown power or one without a configuration gives
    // null.
    if (!power) return nullptr;
    power->setAsAlliancePower(raw["origin"].text());
    const auto record = make<AlliancePowerVo>();
    record->power = power;
    return record;
}

std::vector<Ref<Power>> CastedAlliancePowers::getCastedAlliancePowers() const {
    std::vector<Ref<Power>> powers;
    for (const AlliancePowerVo& record : records()) powers.push_back(record.power);
    return powers;
}

std::vector<Ref<Power>> CastedAlliancePowers::getCastedAlliancePowersForScreen(std::string_view screenId) const {
    auto powers = getCastedAlliancePowers();
    std::erase_if(powers, [&](auto& power) {
        // The origin "small" matches the screen id "ActivitiesCastAlliancePowersScreensmall".
        return "ActivitiesCastAlliancePowersScreen" + power->alliancePowerOrigin != screenId;
    });
    return powers;
}

}  // namespace korvadia
