#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// Tells where in the game the task of a quest is done. Quests of the same kind have the same tip.
std::string tipForQuest(std::string_view questKey);

}  // namespace korvadia
