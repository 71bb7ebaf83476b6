#pragma once

#include "models/units/UnitDetailsVO.h"
#include "models/units/Units.h"

namespace korvadia {

class PlayerHeroData;
class StaticHeroData;
struct HeroesMetaModelData;
struct Power;

struct UnitsHelper {
    using Units = std::vector<Ref<AUnitVo>>;
    using Details = std::vector<UnitDetailsVO>;

    static constexpr const char* ICON_PASSIVE_ABILITY = "icon_passive_ability";
    static constexpr std::string_view ATTACK_TYPE_MELEE = "hack", ATTACK_TYPE_RANGE = "distance",
                                      ATTACK_TYPE_PIERCE = "pierce";
    static constexpr std::string_view OFFENSIVE = "function_off", DEFENSIVE = "function_def",
                                      OFFENSIVE_DEFENSIVE = "function_both", NONE = "function_none";
    static constexpr std::string_view FLYING = "flying", SELF_DESTRUCT = "self_destruct",
                                      WALL_DESTRUCT = "wall_destruct", COLONIZATION = "colonization",
                                      SHIP_CAPACITY = "ship_capacity";
    static constexpr std::string_view MYTHICAL = "mythical", NON_MYTHICAL = "non-mythical";

    // Returns a new record. An id that is no unit of this world counts as a hero's; for an empty id the result is null.
    static Ref<AUnitVo> getAnyUnitAsAUnitVo(std::string_view id);
    static Ref<UnitHeroVo> getHeroAsAUnitVo(std::string_view heroType);
    static std::string getHeroReportsIconTextureId(std::string_view heroType);

    // The chosen units in the form for requests: {"sword": 10, "archer": 0, "heroes": "atalanta"}.
    static JsonValue convertUnitVectorToParamsObject(const std::vector<Ref<AUnitVo>>& units);
    static JsonValue convertUnitCountsToParamsObject(const UnitCounts& counts);
    static UnitCounts getCounts(const Units& units);
    static int getNumberOfUnits(std::string_view unitId, const Units& selected);

    static Units getSortedUnitVectorFromDictionary(const UnitCounts& totals);
    static Units getUnitsWithGodUnits(Units units, std::string_view godId);  // leaves out units of other gods
    static Units filterUnitsByGodType(Units units, std::string_view godId);
    static Units filterEmptyUnits(Units units);
    static Units filterUnitsForAttackSpot(Units units);

    // The duration in seconds. Sirens shorten a voyage.
    static int getTravelDuration(int baseDuration, const Units& selected, double worldSpeed, bool isNaval = false);
    // The discount on the favor for mythical units, in per cent.
    static int getFavorCostModifier(const std::vector<Ref<Power>>& alliancePowers, const PlayerHeroData* townsHero);

    // For an unknown type, the first two functions throw, and the others return an empty text.
    static std::string getAttackTypeString(std::string_view attackType);
    static std::string getMythTypeString(std::string_view mythType);
    static std::string getAttackIcon(std::string_view attackType);
    static std::string getSpecialAbilityTitle(std::string_view ability);
    static std::string getSpecialAbilityIcon(std::string_view ability);
    static std::string getBasicUnitTitle(bool isGround, bool isMythical);
    static std::string getBasicUnitIcon(bool isGround, bool isMythical);

    // These return the rows of the tables of values.
    static Details getGroundUnitDetails(const UnitGroundVO& unit);
    static Details getGroundUnitAttackDetails(const UnitGroundVO& unit) { return {getGroundUnitDetails(unit).front()}; }
    static Details getGroundUnitDefenseDetails(const UnitGroundVO& unit);
    static Details getNavalUnitDetails(const UnitNavalVo& unit);
    static Details getTypeUnitDetails(const AUnitVo& unit, bool isGround);
    static Details getUnitFunctionDetails(std::string_view unitFunction);
    static Details getUnitSpecialAbilitiesDetails(const AUnitVo& unit);
    static int getUnitTypesCount(const AUnitVo& unit) {
        return static_cast<int>(getTypeUnitDetails(unit, true).size());
    }
    static Details getSimpleDetailsForHero(const StaticHeroData& hero, int level);
    static Details getDetailsForLevelingHero(const StaticHeroData& hero, const PlayerHeroData& own,
                                             const HeroesMetaModelData& meta);
    static Details getDetailsForMaxLevelHero(const StaticHeroData& hero, const HeroesMetaModelData& meta);
};

}  // namespace korvadia
