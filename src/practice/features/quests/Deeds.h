#pragma once

#include "practice/Feature.h"
#include "practice/rules/Quests.h"

namespace korvadia::practice {

std::int64_t countOf(const Visit& visit, const QuestRule::Task& task);
bool isFleeting(Deed deed);                // nothing may be left of it when a quest asks for it
bool isPossible(World& world, Deed deed);  // in this kind of world, and by a call that it answers

}  // namespace korvadia::practice
