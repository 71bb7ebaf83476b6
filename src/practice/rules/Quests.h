#pragma once

#include <span>
#include <string_view>

#include "practice/German.h"

namespace korvadia::practice {

// What a quest asks for: numbers that the world's state holds.
enum class Deed {
    Level,      // of a building
    NextLevel,  // of a building, and counted from where it stands when the quest begins
    Wonder,     // a special building
    Research,
    Rename,
    God,
    Cast,
    Silver,  // in a cave
    Units,
    Victory,  // "oversea": on another island
    Booty,
    Spying,
    Trade,
    Celebration,
    Founding,
    Conquest,
    Alliance,
    Hero,  // with a home
    HeroLevel,
    IslandQuest,
    Advisor,
    CampPrize,
    CampVictory,
    BuiltVillage,
    GrownVillage,
    Collection,
    WonVillage,  // this one and "Demand" without battle-point villages
    Demand,
    VillageTrade,
    MerchantTrade,
    Name,  // of a guest, as is "Account"
    Account
};

// Each player has one quest of each line at a time. The guide's come before all others, Hemithea's with a temple.
enum class QuestLine { Guide, Socrates, Warrior, Quartermaster, Engineer, Helen, Hemithea, Guest };

struct QuestRule {
    struct Task {
        Deed deed;
        const char* of = "";
        int amount = 0;  // 0: there is no such task
    };
    struct Reward {
        const char* type;
        int amount;
        const char* of = "";
    };

    std::string_view id;
    QuestLine line;
    Task tasks[3];
    Reward reward;
    German name;
    German text;
    German task = {};  // none: tasks about buildings say themselves what they want
};

std::span<const QuestRule> questRules();  // of each line in their order

}  // namespace korvadia::practice
