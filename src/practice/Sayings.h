#pragma once

#include <string>

#include "practice/World.h"

// What the settlers say in letters, posts and profiles, and what the servers write into a world, in its language. What
// a player has written is never put into another.
namespace korvadia::practice {

bool speaksGerman(World& world);
std::string saidIn(World& world, const std::string& english);
std::string dateIn(World& world, Seconds moment);  // with its time

// All that they say in a world's file, when the world is made of it.
void putSayingsIntoGerman(Record& written);

}  // namespace korvadia::practice
