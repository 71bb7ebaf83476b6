#pragma once

#include "practice/World.h"

// Links in what players write: "[player]Nestor[/player]" and "[ally]…[/ally]" by name, "[town]961[/town]" and
// "[temple]…[/temple]" by id. Sent texts have both, "[player=Nestor]941[/player]".
namespace korvadia::practice {

std::string withIds(World& world, std::string_view typed);  // what names nothing stays as it is
std::string withPresentNames(World& world, std::string_view sent);
std::string asTyped(World& world, std::string_view sent);  // as somebody would type it today
std::string asMarkup(World& world, std::string_view sent);
std::string withoutCodes(std::string text);  // for what players say within a text of the game
std::string linkTo(std::string_view kind, const Record& record);
std::string anchor(std::string_view action, std::string_view argument, std::string_view name);  // in markup

}  // namespace korvadia::practice
