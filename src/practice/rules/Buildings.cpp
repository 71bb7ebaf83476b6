/*
 * Holds the table of the buildings, and works out from a rule and a level what a building costs,
 * how long it takes and what it yields. The curves share risen(), the level raised to a power, and
 * differ in factor, exponent and starting value. It treats levels below 0 as 0, because a negative
 * base with a fractional exponent would give NaN. The table is constant, so the span and the
 * pointers handed out stay valid while the program runs, and no function here keeps a state
 * between calls.
 */
#include "practice/rules/Buildings.h"

#include <algorithm>
#include <cmath>

namespace korvadia::practice {
namespace {

// clang-format off
constexpr BuildingRule buildings[] = {
    // id           name              max  needs                          wood stone iron  growth sec  pop pts spot
    {"main",         "Senate",         25, {},                            {60,  50,  25},   1.7,  90,  1, 110, Spot::Town,
     "The heart of the city. Here you order buildings, and the higher it stands, the faster they rise."},
    {"lumber",       "Timber camp",    40, {},                            {25,  20,  5},    1.5,  60,  1, 22,  Spot::Town,
     "Woodcutters fell the trees of the island for you."},
    {"stoner",       "Quarry",         40, {},                            {20,  25,  5},    1.5,  60,  1, 22,  Spot::Town,
     "Stone for walls and temples is broken here."},
    {"ironer",       "Silver mine",    40, {{"lumber", 3}},               {25,  30,  0},    1.5,  75,  1, 22,  Spot::Town,
     "The silver of the mine is struck into coins."},
    {"farm",         "Farm",           45, {},                            {30,  20,  10},   1.5,  60,  0, 16,  Spot::Town,
     "Feeds the people of your city, workers and soldiers alike."},
    {"storage",      "Warehouse",      35, {},                            {35,  30,  0},    1.5,  60,  0, 15,  Spot::Town,
     "Keeps your resources dry, and some of them out of reach of robbers."},
    {"barracks",     "Barracks",       30, {{"main", 2}},                 {40,  25,  35},   1.5,  120, 1, 30,  Spot::Town,
     "Land units are trained here."},
    {"temple",       "Temple",         30, {{"main", 3}},                 {50,  70,  40},   1.5,  150, 2, 200, Spot::Town,
     "Worship one of the gods, and win his favor."},
    {"market",       "Marketplace",    30, {{"main", 4}, {"storage", 4}}, {45,  20,  30},   1.4,  120, 1, 100, Spot::Town,
     "Trade resources with other cities."},
    {"docks",        "Harbor",         30, {{"main", 6}},                 {120, 60,  40},   1.5,  180, 2, 60,  Spot::Town,
     "Ships are built here."},
    {"academy",      "Academy",        34, {{"main", 8}},                 {60,  90,  70},   1.5,  180, 2, 70,  Spot::Town,
     "Scholars discover new units and better ways of doing things."},
    {"wall",         "City wall",      25, {{"main", 5}, {"barracks", 2}}, {0,  120, 60},   1.6,  180, 1, 30,  Spot::Town,
     "Protects the city, and makes its defenders stronger."},
    {"hide",         "Cave",           10, {{"main", 6}, {"storage", 4}}, {150, 150, 150},  1.3,  240, 2, 50,  Spot::Town,
     "Store silver here for your spies, and against those of others."},
    {"place",        "Agora",          1,  {},                            {0,   0,   0},    1,    60,  0, 0,   Spot::Town,
     "The square where the people meet, celebrate and defend themselves."},
    {"theater",      "Theater",        1,  {{"main", 20}},                {6000, 6000, 6000}, 1,  9600, 60, 400, Spot::Left,
     "Theater plays bring culture to your people."},
    {"thermal",      "Thermal baths",  1,  {{"main", 20}},                {6000, 6000, 6000}, 1,  9600, 60, 400, Spot::Left,
     "A healthy people grows: the baths raise the population."},
    {"library",      "Library",        1,  {{"main", 20}},                {6000, 6000, 6000}, 1,  9600, 60, 400, Spot::Left,
     "The scrolls of the library give you more research points."},
    {"lighthouse",   "Lighthouse",     1,  {{"main", 20}},                {6000, 6000, 6000}, 1,  9600, 60, 400, Spot::Left,
     "Ships find their way faster."},
    {"tower",        "Tower",          1,  {{"main", 20}},                {6000, 6000, 6000}, 1,  9600, 60, 500, Spot::Right,
     "From the tower the defenders see every enemy, and fight 10% better."},
    {"statue",       "Statue",         1,  {{"main", 20}},                {6000, 6000, 6000}, 1,  9600, 60, 500, Spot::Right,
     "The gods are flattered, and give more favor."},
    {"oracle",       "Oracle",         1,  {{"main", 20}},                {6000, 6000, 6000}, 1,  9600, 60, 500, Spot::Right,
     "The oracle knows who spies on you."},
    {"trade_office", "Trade office",   1,  {{"main", 20}},                {6000, 6000, 6000}, 1,  9600, 60, 500, Spot::Right,
     "Merchants carry more at a time."},
};
// clang-format on

double risen(int level, double growth) { return std::pow(std::max(level, 0), growth); }

// Cuts each resource down to a whole number on its own. Applying two factors one after the other
// therefore cuts twice, and can give a little less than one step with their product.
Cost scaled(const Cost& cost, double factor) {
    const auto part = [&](std::int64_t amount) { return std::int64_t(double(amount) * factor); };
    return {part(cost.wood), part(cost.stone), part(cost.iron)};
}

}  // namespace

std::span<const BuildingRule> buildingRules() { return buildings; }

// Null if no building has this id, so callers with ids from outside have to check before they use
// the result.
const BuildingRule* buildingRule(std::string_view id) {
    const auto* found = std::ranges::find(buildings, id, &BuildingRule::id);
    return found == std::end(buildings) ? nullptr : found;
}

// The price of this one level, not the sum up to it. Level 1 costs just what the table says, as 1
// to any power is 1. Level 2 of the Senate costs its 60 wood * 2^1.7, so 194 after cutting, and
// level 0 costs nothing.
Cost costOf(const BuildingRule& rule, int level) { return scaled(rule.first, risen(level, rule.growth)); }
Cost reduced(const Cost& cost) { return scaled(cost, 0.75); }
// Takes a tenth off and rounds down: 194 wood become 174.
Cost withArchitecture(const Cost& cost) { return scaled(cost, 0.9); }
Cost refunded(const Cost& cost) { return scaled(cost, 0.5); }
// Multiplies before it divides, since whole numbers would lose the remainder the other way round:
// 5 * 9 / 10 is 4, but 5 / 10 * 9 would be 0.
Cost refundedUpgrade(const Cost& cost) { return {cost.wood * 9 / 10, cost.stone * 9 / 10, cost.iron * 9 / 10}; }

// All buildings share the exponent 1.3 here; the growth in the table is for costs only. Each level
// of the Senate adds 4% to the speed, so level 25 halves the time.
Seconds buildingTime(const BuildingRule& rule, int level, int senate) {
    return Seconds(rule.seconds * risen(level, 1.3) / (1 + 0.04 * senate));
}

// The 8 is there even without the building, so a town with level 0 still produces; level 1 gives
// 22.
int productionOf(int level) { return 8 + int(14 * risen(level, 1.1)); }
// Starts at 300 without a warehouse and reaches 720 with level 1.
int storageOf(int level) { return 300 + int(420 * risen(level, 1.1)); }
// A town without a farm has room for 60, level 1 makes it 80, and level 2 gives 60 + 49 = 109.
int populationOf(int farm) { return 60 + int(20 * risen(farm, 1.3)); }
// The value of the whole building at this level, so an upgrade is worth the difference between two
// results. The Senate has 110 points at level 1 and 244 at level 2.
int pointsOf(const BuildingRule& rule, int level) { return int(rule.points * risen(level, 1.15)); }
// At the highest level the result is -1 instead of an amount, so callers have to test for it
// before they compare or calculate. Level 9 still gives 9000. The highest level comes from the
// table, which therefore must keep its row "hide".
int hideOf(int level) { return level == buildingRule("hide")->maxLevel ? -1 : 1000 * level; }
Record asRecord(const Cost& cost) { return {{"wood", cost.wood}, {"stone", cost.stone}, {"iron", cost.iron}}; }
// Reads the same three members that asRecord() writes, so a cost survives the way there and back;
// a new name has to change in both.
Cost costIn(const Record& record) { return {whole(record, "wood"), whole(record, "stone"), whole(record, "iron")}; }

}  // namespace korvadia::practice
