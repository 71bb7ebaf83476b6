#pragma once

#include "practice/World.h"

// Links in players' texts. Players type "[player]Nestor[/player]" and "[ally]…[/ally]" with names, "[town]961[/town]"
// and "[temple]…[/temple]" with ids. Sent texts have name and id: "[player=Nestor]941[/player]".
namespace korvadia::practice {

// turns typed links into sent ones; a link to nothing stays as it is
std::string withIds(World& world, std::string_view typed);
std::string withPresentNames(World& world, std::string_view sent);
std::string asTyped(World& world, std::string_view sent);  // turns a sent text into what a player would type today
std::string asMarkup(World& world, std::string_view sent);
std::string withoutCodes(std::string text);  // for players' texts that are quoted within a text of the game
std::string linkTo(std::string_view kind, const Record& record);
std::string anchor(std::string_view action, std::string_view argument, std::string_view name);  // a link in markup

}  // namespace korvadia::practice
