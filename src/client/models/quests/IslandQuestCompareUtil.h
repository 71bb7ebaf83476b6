#pragma once

#include "models/quests/IslandQuest.h"

namespace korvadia {

// The order of island quests in a list. Negative: the first goes first.
struct IslandQuestCompareUtil {
    static int compareIslandQuests(const IslandQuest& a, const IslandQuest& b);
    static int compareIslandQuestsByIsland(const IslandQuest& a, const IslandQuest& b);  // the active town's first
    static int compareIslandQuestsByIslandMembership(const IslandQuest& a, const IslandQuest& b);  // by their states
    static int compareIslandQuestsByName(const IslandQuest& a, const IslandQuest& b);
};

}  // namespace korvadia
