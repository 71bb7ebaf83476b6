#pragma once

#include "models/quests/IslandQuest.h"

namespace korvadia {

// Sorts island quests for the list. A negative result means that `a` comes before `b`.
struct IslandQuestCompareUtil {
    static int compareIslandQuests(const IslandQuest& a, const IslandQuest& b);
    // quests on the active town's island come first
    static int compareIslandQuestsByIsland(const IslandQuest& a, const IslandQuest& b);
    // compares the quests' states
    static int compareIslandQuestsByIslandMembership(const IslandQuest& a, const IslandQuest& b);
    static int compareIslandQuestsByName(const IslandQuest& a, const IslandQuest& b);
};

}  // namespace korvadia
