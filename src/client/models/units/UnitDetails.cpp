/*
 * Turns the values of units and heroes into rows of text, title and icon for the player. Rows with
 * a number come from `valueRow`; rows that only name a trait come from `traitRow` and have an
 * empty value. Longer lists are joined from shorter ones, and a hero gets the rows of a land unit
 * by way of a temporary `UnitGroundVO`. The places of these rows matter, because the values of a
 * hero's next level are filled in by row number.
 */
#include <span>
#include <stdexcept>

#include "foundation/texts/Underscore.h"
#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/PlayerHeroData.h"
#include "models/heroes/StaticHeroData.h"
#include "models/units/UnitsHelper.h"

namespace korvadia {

namespace {

// `title` is the untranslated text. The tables are compile-time constants, so `_gettext` has to
// run at each lookup instead.
struct Trait {
    std::string_view id, title, icon;
};

constexpr Trait ATTACK_TYPES[]{{UnitsHelper::ATTACK_TYPE_RANGE, _id("Ranged"), "projectile_damage_icon"},
                               {UnitsHelper::ATTACK_TYPE_MELEE, _id("Blunt"), "slash_damage_icon"},
                               {UnitsHelper::ATTACK_TYPE_PIERCE, _id("Sharp"), "thrust_damage_icon"}};
constexpr Trait ABILITIES[]{{UnitsHelper::COLONIZATION, _id("Colonization unit"), "icon_ability_colonization"},
                            {UnitsHelper::FLYING, _id("Flying unit"), "icon_ability_flying"},
                            {UnitsHelper::SELF_DESTRUCT, _id("Self destruction unit"), "icon_ability_self_destruct"},
                            {UnitsHelper::SHIP_CAPACITY, _id("Transport"), "icon_unit_naval_capacity"},
                            {UnitsHelper::WALL_DESTRUCT, _id("Wall destruction unit"), "icon_ability_wall_destruct"}};

// Gives null for an id that isn't in the table, and the callers decide what that means. The
// pointer leads into the table itself, so it stays valid after the call.
const Trait* traitOf(std::span<const Trait> traits, std::string_view id) {
    const auto found = std::ranges::find(traits, id, &Trait::id);
    return found == traits.end() ? nullptr : &*found;
}

UnitDetailsVO valueRow(std::string title, std::string icon, int value) {
    // The order is that of the fields in `UnitDetailsVO`, with the value first. The empty braces
    // leave `nextLevelValue` unset.
    return {std::to_string(value), std::move(title), std::move(icon), {}};
}

UnitDetailsVO traitRow(std::string title, std::string icon) { return {"", std::move(title), std::move(icon), {}}; }

}  // namespace

// An unknown type throws here, whereas `getAttackIcon` answers the same id with an empty text.
std::string UnitsHelper::getAttackTypeString(std::string_view attackType) {
    if (const auto* type = traitOf(ATTACK_TYPES, attackType)) return _gettext(type->title);
    throw std::invalid_argument("THis attack type does not exist");
}

std::string UnitsHelper::getMythTypeString(std::string_view mythType) {
    if (mythType == MYTHICAL) return _gettext("Mythical");
    if (mythType == NON_MYTHICAL) return _gettext("Non-mythical");
    throw std::invalid_argument("This myth type does not exist");
}

std::string UnitsHelper::getAttackIcon(std::string_view attackType) {
    if (const auto* type = traitOf(ATTACK_TYPES, attackType)) return std::string(type->icon);
    return {};
}

// Gives an empty text for an ability that the table doesn't have, rather than throwing as the
// attack and myth types do.
std::string UnitsHelper::getSpecialAbilityTitle(std::string_view ability) {
    const auto* trait = traitOf(ABILITIES, ability);
    return trait ? _gettext(trait->title) : "";
}

std::string UnitsHelper::getSpecialAbilityIcon(std::string_view ability) {
    const auto* trait = traitOf(ABILITIES, ability);
    return trait ? std::string(trait->icon) : "";
}

std::string UnitsHelper::getBasicUnitTitle(bool isGround, bool isMythical) {
    if (isGround) return isMythical ? _gettext("Mythical land unit") : _gettext("Regular land unit");
    return isMythical ? _gettext("Mythical naval unit") : _gettext("Regular naval unit");
}

std::string UnitsHelper::getBasicUnitIcon(bool isGround, bool isMythical) {
    if (isGround) return isMythical ? "unit_ground_mythical_icon" : "unit_ground_icon";
    return isMythical ? "unit_naval_mythical_icon" : "unit_naval_icon";
}

// Attack, speed and booty are rows 0 to 2, and the defenses follow as rows 3 to 5.
// `getDetailsForLevelingHero` counts on these places, so a row that is added or moved here needs a
// change there too.
UnitsHelper::Details UnitsHelper::getGroundUnitDetails(const UnitGroundVO& unit) {
    Details rows{valueRow(_gettext("noun|Attack"), getAttackIcon(unit.attack_type), unit.attack),
                 valueRow(_gettext("Speed"), "icon_unit_speed", unit.speed),
                 valueRow(_gettext("Booty"), "icon_unit_ground_loot", unit.booty)};
    std::ranges::move(getGroundUnitDefenseDetails(unit), std::back_inserter(rows));
    return rows;
}

UnitsHelper::Details UnitsHelper::getGroundUnitDefenseDetails(const UnitGroundVO& unit) {
    return {valueRow(_gettext("Defense against blunt weapons"), "icon_unit_ground_def_melee", unit.def_hack),
            valueRow(_gettext("Defense against sharp weapons"), "icon_unit_ground_def_thrust", unit.def_pierce),
            valueRow(_gettext("Defense against distance weapons"), "icon_unit_ground_def_range", unit.def_distance)};
}

// A ship has a single defense value, and its attack icon is fixed because `UnitNavalVo` has no
// attack type.
UnitsHelper::Details UnitsHelper::getNavalUnitDetails(const UnitNavalVo& unit) {
    return {valueRow(_gettext("noun|Attack"), "icon_unit_naval_attack", unit.attack),
            valueRow(_gettext("Speed"), "icon_unit_speed", unit.speed),
            valueRow(_gettext("Defense"), "icon_unit_naval_defense", unit.defense),
            valueRow(_gettext("Capacity"), "icon_unit_naval_capacity", unit.capacity)};
}

UnitsHelper::Details UnitsHelper::getTypeUnitDetails(const AUnitVo& unit, bool isGround) {
    const bool isMythical = unit.get_isMythic();
    // The basic row comes first, then the function, then the abilities. An offensive mythical land
    // unit that flies gets "Mythical land unit", "Offensive unit" and "Flying unit".
    Details rows{traitRow(getBasicUnitTitle(isGround, isMythical), getBasicUnitIcon(isGround, isMythical))};
    std::ranges::move(getUnitFunctionDetails(unit.unitFunction), std::back_inserter(rows));
    std::ranges::move(getUnitSpecialAbilitiesDetails(unit), std::back_inserter(rows));
    return rows;
}

UnitsHelper::Details UnitsHelper::getUnitFunctionDetails(std::string_view unitFunction) {
    Details rows;
    // A unit that is both gets two rows, the defensive one first. A function that is none of the
    // three gets no row.
    const bool isBoth = unitFunction == OFFENSIVE_DEFENSIVE;
    if (isBoth || unitFunction == DEFENSIVE)
        rows.push_back(traitRow(_gettext("Defensive unit"), "unit_function_def_icon"));
    if (isBoth || unitFunction == OFFENSIVE)
        rows.push_back(traitRow(_gettext("Offensive unit"), "unit_function_off_icon"));
    return rows;
}

UnitsHelper::Details UnitsHelper::getUnitSpecialAbilitiesDetails(const AUnitVo& unit) {
    Details rows;
    for (const auto& ability : unit.specialAbilities)
        rows.push_back(traitRow(getSpecialAbilityTitle(ability), getSpecialAbilityIcon(ability)));
    return rows;
}

UnitsHelper::Details UnitsHelper::getSimpleDetailsForHero(const StaticHeroData& hero, int level) {
    // Attack and the three defenses grow with the level; speed and booty are taken as they are.
    const auto grown = [level](int base) { return StaticHeroData::calculateAttributeForLevel(base, level); };
    // Only carries the fields that `getGroundUnitDetails` reads, so a new row there needs its
    // field filled in here as well.
    UnitGroundVO fighter;
    fighter.attack_type = hero.attackType;
    fighter.attack = grown(hero.attack);
    fighter.speed = hero.speed;
    fighter.booty = hero.bootyCapacity;
    fighter.def_hack = grown(hero.baseDefenseHack);
    fighter.def_pierce = grown(hero.baseDefensePierce);
    fighter.def_distance = grown(hero.baseDefenseRanged);
    Details rows = getGroundUnitDetails(fighter);
    // This is row 6, after the six of a land unit: the bonus at this level is the value and the
    // hero's description the title.
    rows.push_back(
        {hero.getFormattedBonusByLevel(level) + hero.get_skillUnit(), hero.shortDescription, "icon_sword-scroll", {}});
    return rows;
}

UnitsHelper::Details UnitsHelper::getDetailsForLevelingHero(const StaticHeroData& hero, const PlayerHeroData& own,
                                                            const HeroesMetaModelData& meta) {
    Details rows = getSimpleDetailsForHero(hero, own.level);
    // At level 4 this is the list for level 5. At the maximum level it is the same list again, so
    // the next values equal the present ones. Adding 1.0 makes the sum a double, which can't
    // overflow as an int could.
    const Details next =
        getSimpleDetailsForHero(hero, meta.isMaxLevel(own.level) ? own.level : boundedInt(own.level + 1.0));
    // the other rows, speed and booty, don't change with the level
    for (const int row : {0, 3, 4, 5, 6}) rows[row].nextLevelValue = next[row].value;
    return rows;
}

UnitsHelper::Details UnitsHelper::getDetailsForMaxLevelHero(const StaticHeroData& hero,
                                                            const HeroesMetaModelData& meta) {
    // Doesn't depend on the level the player's hero has, and leaves `nextLevelValue` unset in each
    // row.
    return getSimpleDetailsForHero(hero, meta.maxLevel);
}

}  // namespace korvadia
