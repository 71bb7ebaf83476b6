#pragma once

#include "practice/World.h"
#include "practice/rules/Buildings.h"

// What every feature does with a town's record.
namespace korvadia::practice {

int levelOf(const Record& town, std::string_view building);
std::int64_t pointsOf(const Record& town);
void setLevel(Record& town, std::string_view building, int level);
// What war and gods do to it: the town's points go along, and its owner is told. Gives the new level.
int lowerBuilding(World& world, Record& town, std::string_view building, int levels = 1);

struct Population {
    int max = 0, used = 0;
    int free() const { return max - used; }
};
Population populationOf(World& world, const Record& town);

// What a mine of this level brings in an hour, without spells and helpers. The world's setting "yield" multiplies it.
double minedAt(World& world, int level);

// How much the town's warehouse takes of each resource, or would take at this level. The world's setting "room"
// multiplies it.
std::int64_t storedIn(World& world, const Record& town);
std::int64_t storedAt(World& world, const Record& town, int level);

// Brings the resources up to the present second. Comes before every change of them, of production and of storage.
Record& countResources(World& world, Record& town);
void pay(World& world, Record& town, const Cost& cost);  // refuses when there is not enough
void receive(World& world, Record& town, const Cost& cost);

// The town as its owner's client knows it.
Record townRecord(World& world, Record& town);
Record buildingsRecord(const Record& town);
void tellTown(World& world, Record& town);
void tellBuildings(World& world, const Record& town);
void tellResearches(World& world, const Record& town);

// The units of one home in one place.
Record& garrison(World& world, const Record& town);  // those at home
Record unitsRecord(World& world, const Record& units);
void tellUnits(World& world, const Record& units);

// Those records of a table that have the "town_id" of one of the player's towns.
json::array recordsOf(World& world, std::string_view table, Id player);

// Founds what is written down, filling in what is missing.
Record& foundTown(World& world, Id player, Record wishes);

}  // namespace korvadia::practice
