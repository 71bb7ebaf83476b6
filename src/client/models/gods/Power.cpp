/*
 * Fills a power in two stages: setStaticData sets what its kind has in common, and setDynamicData
 * what belongs to this one power. The configuration is kept here and also handed to the
 * descriptions, which build the texts from it. clone goes back towards the first stage, for a
 * power that gets its own configuration later.
 */
#include "models/gods/Power.h"

namespace korvadia {

void Power::setStaticData(JsonValue record) {
    powerType = record["id"].text();
    favor = record["favor"].integer();
    furyPercentage = record["fury_percentage_cost"].integer();
    isNegative = record["negative"].flag();
    isExtendible = record["extendible"].flag();
    isUpgradable = record["is_upgradable"].flag();
    isCapped = record["is_capped"].flag();
    only_own_towns = record["only_own_towns"].flag();
    passive = record["passive"].flag();
    target = record["targets"].at(0).text();
    godType = record["god_id"].text();
    isWasteable = record["wasteable"].flag();
    // The record is moved away here, so this must stay the last read of it.
    descriptions.setStaticData(std::move(record));
}

Json Power::getConfiguration(Json data) {
    // The configuration may lie at the top level or under "properties"; the top level wins.
    return data.has("configuration") ? data["configuration"] : data["properties"]["configuration"];
}

bool Power::setDynamicData(Json data) {
    const Json configuration = getConfiguration(data);
    // Checked before the first assignment, so that a refusal leaves the power as it was.
    if (configuration.isMissing()) return false;
    id = data["id"].integer();
    _configuration = JsonValue(configuration);
    setEndingTime(data);
    // The present count is passed as the fallback for data that do not tell one.
    _remainingExtensions = data["extended"].integer(_remainingExtensions);
    isStashable = data["stashable"].flag();
    updateDescription();
    return true;
}

void Power::setEndingTime(Json data) {
    // Infinity puts endless powers behind all that end when sorted by end time.
    endsAt = data["end_at"].isNull() ? std::numeric_limits<double>::infinity() : data["end_at"].number(0);
}

void Power::setAsAlliancePower(std::string origin) {
    _isAlliancePower = true;
    alliancePowerOrigin = std::move(origin);
}

void Power::updateDynamicConfigurationFields(Json data) {
    const bool hasProgress = get_configuration().has("progress") && get_configuration().has("limit");
    if (!isCapped || !hasProgress || !descriptions.get_isBattlepointBonusPower()) return;
    // Only the "battlepoints" entry under each key is replaced; the rest of the configuration
    // stays.
    for (const auto key : {"progress", "limit"}) _configuration.set({key, "battlepoints"}, JsonValue(data[key]));
}

// The id, the end time and the descriptions, with the configuration they were last given, are
// still copied.
Ref<Power> Power::clone() const {
    auto copy = make<Power>(*this);
    copy->_configuration = {};
    copy->isStashable = copy->_isAlliancePower = false;
    copy->alliancePowerOrigin.clear();
    return copy;
}

std::string Power::get_textureId() const {
    return _isAlliancePower ? getAlliancePowerTextureIdByOrigin() : descriptions.get_textureId();
}

// "small" gives "small_temple_powers_icon"; an origin other than the two gives "unknown".
std::string Power::getAlliancePowerTextureIdByOrigin() const {
    const bool isKnown = alliancePowerOrigin == "small" || alliancePowerOrigin == "large";
    return isKnown ? alliancePowerOrigin + "_temple_powers_icon" : "unknown";
}

}  // namespace korvadia
