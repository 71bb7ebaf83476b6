#pragma once

namespace korvadia::practice {

class World;

// Fills a new world with the towns of others.
void settleOthers(World& world, int towns);

}  // namespace korvadia::practice
