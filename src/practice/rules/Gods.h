#pragma once

#include <span>
#include <string_view>

#include "practice/Record.h"

namespace korvadia::practice {

struct GodRule {
    std::string_view id;
    const char* name;
    const char* description;
};

enum class SpellTarget { OwnTown, Town, Movement };

// What a power does when it is cast or used. The names in quotes are those of its values.
enum class SpellDeed {
    None,       // nothing here: nobody casts it, and no feature gives it away
    Units,      // brings "amount" units of "type"; refused without room for them
    Resources,  // brings "amount" of each of "resources"
    Favor,      // brings "amount" favor of the town's god
    Fury,       // brings "amount" fury
    Gold,       // brings "amount" gold
    Coins,      // brings "amount" coins of war, and as many of wisdom
    Bolt,       // takes a level from the highest building
    Quake,      // takes a level from the wall
    Cleanse,    // ends the spells on the town
    Lasts,      // lies on the town for a while
    Travels,    // goes with a movement
};

constexpr Seconds SPELL_DURATION = 4 * 3600, REWARD_DURATION = 12 * 3600;
constexpr int SPELL_EXTENSIONS = 2;  // of an extendible one

struct PowerRule {
    enum Trait { Harmful = 1, Extendible = 2, Passive = 4, Upgradable = 8, Wasteable = 16, Capped = 32 };

    const char* id;
    const char* name;
    const char* description;
    const char* effect;         // with values as "{amount}"
    const char* values = "{}";  // as JSON
    int traits = 0;
    const char* god = nullptr;  // none: no spell, but a boost, a reward or the like
    int favor = 0;
    SpellTarget target = SpellTarget::OwnTown;
    SpellDeed deed = SpellDeed::None;
    int furyPercent = 0;  // the share of the player's fury that a cast costs

    bool is(Trait trait) const { return traits & trait; }
    Record defaultValues() const { return recordFrom(values); }
};

std::span<const GodRule> godRules();
std::span<const PowerRule> powerRules();
const PowerRule* powerRule(std::string_view id);

Record powerRecord(const PowerRule& power);  // as the client knows its kind

}  // namespace korvadia::practice
