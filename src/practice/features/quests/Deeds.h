#pragma once

#include "practice/Feature.h"
#include "practice/rules/Quests.h"

namespace korvadia::practice {

std::int64_t countOf(const Visit& visit, const QuestRule::Task& task);
bool isFleeting(Deed deed);  // whether the deed may leave no trace in the world by the time when a quest asks for it
// whether players can do it in this kind of world, and by a call that the world answers
bool isPossible(World& world, Deed deed);

}  // namespace korvadia::practice
