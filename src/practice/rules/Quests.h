#pragma once

#include <span>
#include <string_view>

#include "practice/German.h"

namespace korvadia::practice {

// What a quest can ask for. Each deed is a number that can be counted in the world's state.
enum class Deed {
    Level,      // the level of a building
    NextLevel,  // the level of a building, counted from the one at the quest's beginning
    Wonder,     // a special building
    Research,
    Rename,
    God,
    Cast,
    Silver,  // silver in the cave
    Units,
    Victory,  // with "oversea" only on another island
    Booty,
    Spying,
    Trade,
    Celebration,
    Founding,
    Conquest,
    Alliance,
    Hero,  // a hero who is assigned to a town
    HeroLevel,
    IslandQuest,
    Advisor,
    CampPrize,
    CampVictory,
    BuiltVillage,
    GrownVillage,
    Collection,
    WonVillage,  // this and "Demand" are for worlds without battle-point villages
    Demand,
    VillageTrade,
    MerchantTrade,
    Name,  // this and "Account" are for guests
    Account
};

// Each player has at most one quest of each line at a time. The guide's quests come before all others, and Hemithea's
// when the player has a temple.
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
    German task = {};  // empty: the building and its level
};

std::span<const QuestRule> questRules();  // the quests of each line are in their order

}  // namespace korvadia::practice
