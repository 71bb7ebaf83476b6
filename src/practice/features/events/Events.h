#pragma once

#include "practice/World.h"

// Events that last for a limited time. Events with a large icon are rows of the table "benefits". The others are rows
// of the table "events", at most one of each type, and run for all players:
//     {"type": "mermaid", "starts_in": -3600, "ends_in": 604800}
//     {"type": "gate", "skin": "hades", "starts_in": -3600, "ends_in": 604800}
namespace korvadia::practice {

struct Visit;

// the event may be over, running or still to come; null: there is none
const Record* eventOf(World& world, std::string_view type);
bool isRunning(const World& world, const Record& event);
// what "Gaia's wealth" adds to the production of wood, stone or iron, in per cent
double wealthPercent(World& world, std::string_view resource);
std::string typeOf(const Record& benefit);  // the type of the event whose icon this is; empty: no event

// Gives the player what an order brings during an event in which things can be found.
void findPieces(const Visit& visit);

}  // namespace korvadia::practice
