#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// Where in the game the deed of a quest is done. Quests of one kind share it.
std::string tipForQuest(std::string_view questKey);

}  // namespace korvadia
