/*
 * Orders island quests by island, then by state, then by title. A later comparison counts only if
 * the earlier ones found no difference, and 0 means that all three tie.
 */
#include "models/quests/IslandQuestCompareUtil.h"

#include <algorithm>

#include "core/Text.h"

namespace korvadia {

int IslandQuestCompareUtil::compareIslandQuests(const IslandQuest& a, const IslandQuest& b) {
    for (const auto compare :
         {compareIslandQuestsByIsland, compareIslandQuestsByIslandMembership, compareIslandQuestsByName})
        if (const int order = compare(a, b)) return order;
    return 0;
}

int IslandQuestCompareUtil::compareIslandQuestsByIsland(const IslandQuest& a, const IslandQuest& b) {
    // If only `a` is enabled, this is 0 - 1 = -1, which puts `a` first.
    return b.isEnabled() - a.isEnabled();
}

int IslandQuestCompareUtil::compareIslandQuestsByIslandMembership(const IslandQuest& a, const IslandQuest& b) {
    constexpr std::string_view order[] = {QuestState::SATISFIED, QuestState::RUNNING, QuestState::VIABLE};
    const auto priorityOf = [&](const IslandQuest& quest) {
        // A state outside the list, such as closed, gets 3 and comes last.
        return static_cast<int>(std::ranges::find(order, quest.getStatus()) - order);
    };
    return priorityOf(a) - priorityOf(b);
}

int IslandQuestCompareUtil::compareIslandQuestsByName(const IslandQuest& a, const IslandQuest& b) {
    return compareTexts(lowerCase(a.getTitle()), lowerCase(b.getTitle()));
}

}  // namespace korvadia
