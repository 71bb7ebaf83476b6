/*
 * Reads the values of a hero type and works out what depends on his level. The bonus comes from
 * the arguments of the description and grows by a fixed step for each level; it is turned into
 * text and put into the description. Attack and defence follow a separate rule that is based on
 * their own base values.
 */
#include "models/heroes/StaticHeroData.h"

#include "core/Number.h"
#include "core/Text.h"
#include "foundation/texts/StringUtils.h"

namespace korvadia {

Ref<StaticHeroData> StaticHeroData::parse(Json raw) {
    auto hero = make<StaticHeroData>();
    hero->heroType = raw["id"].text();
    hero->_category = raw["category"].text();
    hero->name = raw["name"].text();
    hero->description = raw["description"].text();
    // Kept as JSON, since the getters for the bonus and its unit read their values from its entry
    // "1" when asked.
    hero->descriptionArgs = JsonValue(raw["description_args"]);
    hero->shortDescription = raw["short_description"].text();
    hero->defaultLevel = raw["default_level"].integer();
    hero->cost = raw["cost"].integer();
    hero->awardRequirements = JsonValue(raw["award_requirements"]);
    hero->preconditions = JsonValue(raw["preconditions"]);
    hero->isNaval = raw["is_naval"].flag();
    hero->isExclusive = raw["exclusive"].flag();
    hero->isHidden = raw["hidden"].flag();
    hero->attackType = raw["attack_type"].text();
    hero->attack = raw["attack"].integer();
    hero->baseDefenseHack = raw["def_hack"].integer();
    hero->baseDefensePierce = raw["def_pierce"].integer();
    hero->baseDefenseRanged = raw["def_distance"].integer();
    hero->speed = raw["speed"].integer();
    hero->bootyCapacity = raw["booty"].integer();
    return hero;
}

// The arguments hold fractions: a value of 0.05 with a `level_mod` of 0.01 gives 15 percent at
// level 10.
double StaticHeroData::calculateBonusByLevel(int level) const {
    return (get_levelMultiplier() + get_bonusMultiplier() * level) * 100;
}

std::string StaticHeroData::getFormattedBonusByLevel(int level) const {
    return StringUtils::toRoundedString(calculateBonusByLevel(level), 1);
}

// Only the number is put in here; the unit is available from `get_skillUnit`.
std::string StaticHeroData::getDescriptionForLevel(int level) const {
    return replaceAll(description, "%1", getFormattedBonusByLevel(level));
}

// Each level adds a tenth of the base value, not of the value reached before: a base of 20 becomes
// 30 at level 5. Level 0 leaves the base as it is.
int StaticHeroData::calculateAttributeForLevel(int baseAttribute, int level) {
    return boundedInt(baseAttribute + baseAttribute * 0.1 * level);
}

int StaticHeroData::compareByName(const StaticHeroData& a, const StaticHeroData& b) {
    return compareTexts(a.name, b.name);
}

}  // namespace korvadia
