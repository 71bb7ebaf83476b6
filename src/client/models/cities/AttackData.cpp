/*
 * Reads the server's answer about a possible attack into units, variants and conditions, and later
 * answers questions from them. parseUnits rebuilds the unit list, whose totals updateUnitCount
 * then lowers by the troops sent. The night fields set by parseMetaData are what isNightAt relies
 * on.
 */
#include "models/cities/AttackData.h"

#include <cmath>

#include "foundation/dates/DateUtils.h"
#include "models/units/DataUnits.h"

namespace korvadia {

void AttackData::parseUnits(Json raw) {
    units.clear();
    const auto add = [&](Json record) {
        const auto unit = DataUnits::getUnitByID(record["id"].text());
        if (!unit) return;
        const double withoutBonus = record["duration_without_bonus"].number(0);
        unit->total = record["sum_in_town"].integer();
        unit->durationWithHero = record["duration"].number();
        // Without a separate figure, or with 0, the duration with the hero serves for both.
        unit->duration = withoutBonus != 0 ? withoutBonus : unit->durationWithHero;
        unit->distance = record["distance"].number();
        unit->speed = record["speed"].integer();
        units.push_back(unit);
    };
    for (const Json record : raw.items()) add(record);
}

void AttackData::parseMetaData(Json answer) {
    attackTypes = parseAttackVariants(answer["attack_types"]);
    attackStrategies = parseAttackVariants(answer["attack_strategies"]);
    heroDuration = answer["heroes"].at(0)["duration"].integer();
    moraleAmount = answer["morale"].integer();
    nightDurationInHours = answer["night_duration"].integer();
    nightStartsAtHour = nightDurationInHours ? answer["night_starts_at_hour"].integer() : 0;
    isTargetInSameAlliance = answer["same_alliance"].flag();
    additionalCapacityForShips = answer["researches"]["berth"].flag() ? BERTH_CAPACITY_BONUS : 0;
}

AttackVariants AttackData::parseAttackVariants(Json namesById) {
    AttackVariants variants;
    for (const auto& [id, name] : namesById.members())
        if (id != AttackVariant::REGULAR) variants.push_back({.type = std::string(id), .name = name.text()});
    return variants;
}

// Units that aren't named in sent keep their totals.
void AttackData::updateUnitCount(const UnitCounts& sent) {
    for (const auto& unit : units)
        if (const auto count = sent.find(unit->id); count != sent.end())
            unit->total = difference(unit->total, count->second);
}

bool AttackData::isNightAt(double serverTimeMs) const {
    constexpr double hour = 3600e3, day = 24 * hour;
    // Taking the floor wraps times before dusk into the previous night. With a start at 22, a
    // length of 8 and no offset, 03:00 gives -19 hours, which becomes 5 and is night; 12:00 gives
    // 14 and isn't. A length of 0 is never night.
    const double sinceDusk = serverTimeMs + DateUtils::diffLocalServerToUTC - nightStartsAtHour * hour;
    return sinceDusk - std::floor(sinceDusk / day) * day < nightDurationInHours * hour;
}

}  // namespace korvadia
