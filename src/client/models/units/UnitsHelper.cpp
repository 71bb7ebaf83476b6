/*
 * Looks up unit and hero records, turns lists of units into counts or request parameters, and
 * sorts and filters them. No state is kept here. The filters take their list by value, so the
 * caller's vector keeps its entries, but the records behind the Refs are shared. On a record,
 * `total` is the number at hand, and `count` is the number chosen for an order.
 */
#include "models/units/UnitsHelper.h"

#include "assets/TextureIdDictionary.h"
#include "models/gods/Power.h"
#include "models/heroes/PlayerHeroData.h"
#include "models/units/DataUnits.h"

namespace korvadia {

Ref<AUnitVo> UnitsHelper::getAnyUnitAsAUnitVo(std::string_view id) {
    if (auto unit = DataUnits::getUnitByID(id)) return unit;
    return getHeroAsAUnitVo(id);
}

Ref<UnitHeroVo> UnitsHelper::getHeroAsAUnitVo(std::string_view heroType) {
    if (heroType.empty()) return nullptr;
    auto hero = make<UnitHeroVo>();
    hero->id = heroType;
    hero->textureId = getHeroReportsIconTextureId(heroType);
    hero->sortIndex = -1;
    return hero;
}

std::string UnitsHelper::getHeroReportsIconTextureId(std::string_view heroType) {
    const std::string own = "90x90_" + std::string(heroType);
    return TextureIdDictionary::knows(own) ? own : "90x90_unknown";
}

JsonValue UnitsHelper::convertUnitVectorToParamsObject(const std::vector<Ref<AUnitVo>>& units) {
    auto params = JsonValue::object();
    // Heroes share the one key "heroes", so the form has room for a single chosen hero.
    for (const auto& unit : units)
        if (as<UnitHeroVo>(unit) && unit->count > 0)
            params.set("heroes", unit->id);
        else
            params.set(unit->id, unit->count);
    return params;
}

JsonValue UnitsHelper::convertUnitCountsToParamsObject(const UnitCounts& counts) {
    auto params = JsonValue::object();
    for (const auto& [id, count] : counts) params.set(id, count);
    return params;
}

UnitCounts UnitsHelper::getCounts(const Units& units) {
    UnitCounts counts;
    // If an id occurs twice, the later count replaces the earlier one; they aren't added up.
    for (const auto& unit : units) counts[unit->id] = unit->count;
    return counts;
}

int UnitsHelper::getNumberOfUnits(std::string_view unitId, const Units& selected) {
    const auto found = std::ranges::find_if(selected, [&](auto& unit) { return unit->id == unitId; });
    return found == selected.end() ? 0 : (*found)->count;
}

UnitsHelper::Units UnitsHelper::getSortedUnitVectorFromDictionary(const UnitCounts& totals) {
    Units units;
    // Ids for which there is no unit record, such as those of heroes, are left out.
    for (const auto& [id, total] : totals)
        if (const auto unit = DataUnits::getUnitByID(id)) {
            unit->total = total;
            units.push_back(unit);
        }
    std::ranges::stable_sort(units, AUnitVo::sortBySortIndex);
    return units;
}

UnitsHelper::Units UnitsHelper::getUnitsWithGodUnits(Units units, std::string_view godId) {
    // Units that aren't mythical stay whatever their god is. `filterUnitsByGodType` is stricter:
    // it tests every unit and has no exception for "all".
    std::erase_if(units,
                  [&](auto& unit) { return unit->get_isMythic() && unit->godType != godId && unit->godType != "all"; });
    return units;
}

UnitsHelper::Units UnitsHelper::filterUnitsByGodType(Units units, std::string_view godId) {
    std::erase_if(units, [&](auto& unit) { return unit->godType != godId; });
    return units;
}

UnitsHelper::Units UnitsHelper::filterEmptyUnits(Units units) {
    std::erase_if(units, [](auto& unit) { return unit->total <= 0; });
    return units;
}

UnitsHelper::Units UnitsHelper::filterUnitsForAttackSpot(Units units) {
    std::erase_if(units, [](auto& unit) { return unit->id == DataUnits::CATAPULT || as<UnitNavalVo>(unit); });
    return units;
}

int UnitsHelper::getTravelDuration(int baseDuration, const Units& selected, double worldSpeed, bool isNaval) {
    // each siren counts for 2%, up to 50 of them
    const int sirens = std::min(50, getNumberOfUnits(DataUnits::SIREN, selected));
    if (!isNaval || sirens <= 0) return baseDuration;
    const double shortest = std::max(60.0, 900 / worldSpeed);
    // Only the part above the shortest duration shrinks. At world speed 1 the shortest is 900 s,
    // so 4500 s with 10 sirens become 3600 * 50 / 60 + 900 = 3900 s, and with 50 sirens 2700 s.
    return boundedInt(std::max(shortest, (baseDuration - shortest) * 50 / (50 + sirens) + shortest));
}

int UnitsHelper::getFavorCostModifier(const std::vector<Ref<Power>>& alliancePowers, const PlayerHeroData* townsHero) {
    // The percentages are added, not multiplied: this hero at level 5 gives 15, and a power of 20
    // makes it 35. Without a hero, the sum starts at 0.
    double percent = townsHero && townsHero->heroType == "anysia" ? 10.0 + townsHero->level : 0;
    for (const auto& power : alliancePowers)
        if (power->powerType == "mythical_unit_favor_cost_boost_alliance")
            percent += power->get_configuration()["percent"].integer();
    return boundedInt(percent);
}

}  // namespace korvadia
