#pragma once

#include <string>

#include "practice/Record.h"

namespace korvadia::practice {

// Draws a coat of arms as PNG, 200 pixels wide. Dozens of alliances in a row get different ones.
std::string emblemOf(Id alliance);

// Draws the image in a player's profile, whose size varies.
std::string portraitOf(Id player);

}  // namespace korvadia::practice
