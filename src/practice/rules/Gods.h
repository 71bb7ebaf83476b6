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
    None,       // has no effect here: it can't be cast, and no feature gives it away
    Units,      // gives "amount" units of "type"; refuses if there is no room for them
    Resources,  // gives "amount" of each of "resources"
    Favor,      // gives "amount" favor of the town's god
    Fury,       // gives "amount" fury
    Gold,       // gives "amount" gold
    Coins,      // gives "amount" coins of war, and as many of wisdom
    Bolt,       // lowers the highest building by a level
    Quake,      // lowers the wall by a level
    Cleanse,    // ends the spells on the town
    Lasts,      // lies on the town for a while
    Travels,    // goes with a movement
};

constexpr Seconds SPELL_DURATION = 4 * 3600, REWARD_DURATION = 12 * 3600;
constexpr int SPELL_EXTENSIONS = 2;  // for each extendible spell

struct PowerRule {
    enum Trait { Harmful = 1, Extendible = 2, Passive = 4, Upgradable = 8, Wasteable = 16, Capped = 32 };

    const char* id;
    const char* name;
    const char* description;
    const char* effect;         // with placeholders such as "{amount}"
    const char* values = "{}";  // as JSON
    int traits = 0;
    const char* god = nullptr;  // null: the power isn't a spell, but a boost, a reward or the like
    int favor = 0;
    SpellTarget target = SpellTarget::OwnTown;
    SpellDeed deed = SpellDeed::None;
    int furyPercent = 0;  // the part of the player's fury that casting costs

    bool is(Trait trait) const { return traits & trait; }
    Record defaultValues() const { return recordFrom(values); }
};

std::span<const GodRule> godRules();
std::span<const PowerRule> powerRules();
const PowerRule* powerRule(std::string_view id);

Record powerRecord(const PowerRule& power);  // the kind of power, as the client gets it

}  // namespace korvadia::practice
