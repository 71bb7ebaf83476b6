#pragma once

#include "practice/World.h"

// Timed events. One with a large icon is a row of the table "benefits". The others are rows of the table "events", at
// most one of each type, and are everybody's:
//     {"type": "mermaid", "starts_in": -3600, "ends_in": 604800}
//     {"type": "gate", "skin": "hades", "starts_in": -3600, "ends_in": 604800}
namespace korvadia::practice {

struct Visit;

const Record* eventOf(World& world, std::string_view type);  // past, running or to come; or null
bool isRunning(const World& world, const Record& event);
std::string typeOf(const Record& benefit);  // of the event whose icon it is; else empty

// What he finds by the way who gives an order, while an event runs in which something can be found.
void findPieces(const Visit& visit);

}  // namespace korvadia::practice
