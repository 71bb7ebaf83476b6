#pragma once

#include <string>

#include "practice/World.h"

// What settlers say in letters, posts and profiles, and what the servers write into a world, is in the world's
// language. Players' own texts are never translated.
namespace korvadia::practice {

bool speaksGerman(World& world);
std::string saidIn(World& world, const std::string& english);
std::string dateIn(World& world, Seconds moment);  // with the time

// Translates everything that settlers say in a world's file, when the world is created.
void putSayingsIntoGerman(Record& written);

}  // namespace korvadia::practice
