#pragma once

#include <string>

#include "practice/Record.h"

namespace korvadia::practice {

// A coat of arms as PNG, 200 pixels wide: another one for each of the next dozens of alliances.
std::string emblemOf(Id alliance);

// What a player shows of himself, in any size.
std::string portraitOf(Id player);

}  // namespace korvadia::practice
