#pragma once

#include <map>
#include <set>
#include <string>

#include "core/JsonValue.h"

namespace korvadia {

// A hero of this world, with his values. He is the same for all players.
class StaticHeroData : public Counted {
public:
    static Ref<StaticHeroData> parse(Json raw);

    bool get_isWarHero() const { return _category == "war"; }
    bool get_isWisdomHero() const { return _category == "wisdom"; }

    double get_levelMultiplier() const { return descriptionArgs["1"]["value"].number(0); }  // the bonus at level 0
    // what each level adds to the bonus
    double get_bonusMultiplier() const { return descriptionArgs["1"]["level_mod"].number(0); }
    std::string get_skillUnit() const { return descriptionArgs["1"]["unit"].text("%"); }
    double calculateBonusByLevel(int level) const;  // percent
    std::string getFormattedBonusByLevel(int level) const;
    std::string getDescriptionForLevel(int level) const;

    static int calculateAttributeForLevel(int baseAttribute, int level);  // for the values of attack and defence
    static int compareByName(const StaticHeroData& a, const StaticHeroData& b);

    std::string heroType;
    std::string name;
    std::string description;  // "%1" stands for the bonus
    JsonValue descriptionArgs;
    std::string shortDescription;
    int defaultLevel = 0;
    int cost = 0;  // in the coins of the hero's category
    JsonValue awardRequirements;
    JsonValue preconditions;
    bool isNaval = false;
    bool isExclusive = false;
    bool isHidden = false;
    std::string attackType;
    int attack = 0;
    int baseDefenseHack = 0;
    int baseDefensePierce = 0;
    int baseDefenseRanged = 0;
    int speed = 0;
    int bootyCapacity = 0;

private:
    std::string _category;
};

using StaticHeroes = std::map<std::string, Ref<StaticHeroData>, std::less<>>;  // by type

// For records, which can't ask StaticHeroesModel.
struct HeroTypes {
    static inline std::set<std::string, std::less<>> HERO_TYPES;  // the types of this world's heroes
};

}  // namespace korvadia
