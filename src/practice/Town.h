#pragma once

#include "practice/World.h"
#include "practice/rules/Buildings.h"

// Functions on a town's record that every feature needs.
namespace korvadia::practice {

int levelOf(const Record& town, std::string_view building);
std::int64_t pointsOf(const Record& town);
void setLevel(Record& town, std::string_view building, int level);
// Lowers a building, as war and gods do. The town's points fall, too, and its owner is told. Returns the new level.
int lowerBuilding(World& world, Record& town, std::string_view building, int levels = 1);

struct Population {
    int max = 0, used = 0;
    int free() const { return max - used; }
};
// Room that will be torn down is no longer free. `lost` names a building of which one more level would go.
Population populationOf(World& world, const Record& town, std::string_view lost = {});

// What a mine of this level yields in an hour, without spells and advisors. The world's setting "yield" multiplies it.
double minedAt(World& world, int level);

// The warehouse's capacity for each resource, at its present level or at the given one. The world's setting "room"
// multiplies it.
std::int64_t storedIn(World& world, const Record& town);
std::int64_t storedAt(World& world, const Record& town, int level);

// Adds what the town has produced until now. Call it before every change of resources, production or capacity.
Record& countResources(World& world, Record& town);
void pay(World& world, Record& town, const Cost& cost);        // refuses if the town hasn't enough
void receive(World& world, Record& town, const Cost& cost);    // drops what doesn't fit into the warehouse
bool hasRoom(World& world, Record& town, const Cost& cost);    // for all of it
bool isFull(World& world, Record& town);                       // has no room for anything
void checkRoom(World& world, Record& town, const Cost& cost);  // refuses if not all of it fits

// These records are as the owner's client gets them.
Record townRecord(World& world, Record& town);
Record buildingsRecord(const Record& town);
void tellTown(World& world, Record& town);
void tellBuildings(World& world, const Record& town);
void tellBuildData(World& world, Record& town);  // what the town can build, and how long that takes
void tellResearches(World& world, const Record& town);

// A record of units holds the units of one home town that are in one place.
Record& garrison(World& world, const Record& town);  // the town's own units at home
Record unitsRecord(World& world, const Record& units);
void tellUnits(World& world, const Record& units);

// The records of a table whose "town_id" is a town of the player.
json::array recordsOf(World& world, std::string_view table, Id player);

// Founds a town as `wishes` describe it, and fills in what they leave out.
Record& foundTown(World& world, Id player, Record wishes);

}  // namespace korvadia::practice
