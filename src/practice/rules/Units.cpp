/*
 * Keeps the fixed values of each unit in one constexpr table and the prose about it in a second
 * one. unitRules shows the first table as a whole, unitRule picks one row by its id, and
 * descriptionOf takes a row and searches the second table for the same id. The id is the only link
 * between the tables, so a renamed unit has to change in both. Nothing is written after
 * compilation, so threads can read without a lock, and returned pointers stay valid until the
 * program ends.
 */
#include "practice/rules/Units.h"

#include <algorithm>

namespace korvadia::practice {
namespace {

// Short names keep the kind column narrow enough for one line per unit. The rows below fill
// UnitRule by position, so a field added or moved there shifts the columns here, and among the
// many neighbouring ints the compiler wouldn't notice. In the row of "sword", the 10, 10,
// "pierce", 10, 10, 10, 10 after the 90 seconds are speed, attack, attackType, blunt, sharp,
// distance and carries. Rows that end early get a null ability and an empty passive from the
// defaults in UnitRule, which is why "siren" has to write nullptr before its passive text.
constexpr UnitKind home = UnitKind::Militia, land = UnitKind::Ground, ship = UnitKind::Naval;

// clang-format off
constexpr UnitRule units[] = {
    // id                 name                  kind  god          research         level  cost                favor  people  seconds  speed  attack  with        defence          carries, ability
    {"militia",           "Militia",            home, nullptr,     nullptr,         0,     {0, 0, 0},          0,     0,      0,       10,    5,      "hack",     5,   5,   5,   0},
    {"sword",             "Swordsmen",          land, nullptr,     nullptr,         1,     {50, 40, 30},       0,     1,      90,      10,    10,     "pierce",   10,  10,  10,  10},
    {"slinger",           "Slingers",           land, nullptr,     "slinger",       2,     {60, 80, 20},       0,     1,      100,     12,    15,     "distance", 6,   6,   4,   10},
    {"archer",            "Archers",            land, nullptr,     "archer",        4,     {90, 20, 60},       0,     1,      120,     11,    10,     "distance", 8,   20,  12,  15},
    {"hoplite",           "Hoplites",           land, nullptr,     "hoplite",       6,     {20, 60, 110},      0,     1,      140,     9,     20,     "pierce",   15,  15,  10,  10},
    {"rider",             "Horsemen",           land, nullptr,     "rider",         10,    {200, 150, 250},    0,     3,      360,     20,    50,     "hack",     20,  10,  20,  60},
    {"chariot",           "Chariots",           land, nullptr,     "chariot",       14,    {250, 300, 250},    0,     4,      480,     17,    60,     "hack",     50,  30,  45,  50},
    {"catapult",          "Catapults",          land, nullptr,     "catapult",      18,    {900, 900, 900},    0,     12,     2400,    3,     90,     "distance", 20,  20,  20,  0,   "wall_destruct"},
    {"minotaur",          "Minotaurs",          land, "zeus",      nullptr,         10,    {1600, 1200, 1400}, 160,   20,     3000,    12,    400,    "hack",     480, 320, 400, 240},
    {"manticore",         "Manticores",         land, "artemis",   nullptr,         16,    {2560, 1920, 2240}, 256,   32,     4800,    24,    640,    "pierce",   640, 768, 512, 384, "flying"},
    {"zyklop",            "Cyclopes",           land, "poseidon",  nullptr,         10,    {2400, 1800, 2100}, 240,   30,     4500,    12,    600,    "distance", 480, 600, 720, 360},
    {"harpy",             "Harpies",            land, "hera",      nullptr,         10,    {960, 720, 840},    96,    12,     1800,    24,    240,    "hack",     288, 192, 240, 144, "flying"},
    {"medusa",            "Medusas",            land, "hera",      nullptr,         16,    {1440, 1080, 1260}, 144,   18,     2700,    12,    360,    "pierce",   360, 432, 288, 216},
    {"centaur",           "Centaurs",           land, "athena",    nullptr,         10,    {960, 720, 840},    96,    12,     1800,    12,    240,    "distance", 192, 240, 288, 144},
    {"pegasus",           "Pegasi",             land, "athena",    nullptr,         16,    {1600, 1200, 1400}, 160,   20,     3000,    24,    400,    "hack",     480, 320, 400, 240, "flying"},
    {"cerberus",          "Cerberi",            land, "hades",     nullptr,         10,    {1920, 1440, 1680}, 192,   24,     3600,    12,    480,    "hack",     576, 384, 480, 288},
    {"fury",              "Erinyes",            land, "hades",     nullptr,         16,    {2880, 2160, 2520}, 288,   36,     5400,    12,    720,    "distance", 576, 720, 864, 432},
    {"griffin",           "Griffins",           land, "zeus",      nullptr,         16,    {2400, 1800, 2100}, 240,   30,     4500,    24,    600,    "distance", 480, 600, 720, 360, "flying"},
    {"calydonian_boar",   "Calydonian boars",   land, "artemis",   nullptr,         10,    {1600, 1200, 1400}, 160,   20,     3000,    12,    400,    "pierce",   400, 480, 320, 240},
    {"satyr",             "Satyrs",             land, "aphrodite", nullptr,         10,    {1120, 840, 980},   112,   14,     2100,    12,    280,    "pierce",   280, 336, 224, 168},
    {"spartoi",           "Spartoi",            land, "ares",      nullptr,         10,    {800, 600, 700},    80,    10,     1500,    12,    200,    "hack",     240, 160, 200, 120},
    {"ladon",             "Ladons",             land, "ares",      nullptr,         16,    {3200, 2400, 2800}, 320,   40,     6000,    24,    800,    "distance", 640, 800, 960, 480, "flying"},
    {"godsent",           "Divine envoys",      land, nullptr,     nullptr,         1,     {0, 0, 0},          20,    2,      300,     15,    40,     "pierce",   40,  40,  40,  10},
    {"big_transporter",   "Transport boats",    ship, nullptr,     nullptr,         1,     {300, 200, 100},    0,     6,      900,     9,     0,      nullptr,    20,  0,   0,   20,  "ship_capacity"},
    {"bireme",            "Biremes",            ship, nullptr,     "bireme",        3,     {600, 400, 200},    0,     7,      1000,    14,    30,     nullptr,    150, 0,   0,   0},
    {"attack_ship",       "Light ships",        ship, nullptr,     "attack_ship",   5,     {900, 300, 600},    0,     9,      1300,    13,    180,    nullptr,    60,  0,   0,   0},
    {"demolition_ship",   "Fire ships",         ship, nullptr,     nullptr,         6,     {450, 600, 150},    0,     8,      1200,    6,     300,    nullptr,    5,   0,   0,   0,   "self_destruct"},
    {"small_transporter", "Fast transport ships", ship, nullptr,     nullptr,         8,     {600, 100, 300},    0,     4,      800,     15,    0,      nullptr,    15,  0,   0,   10,  "ship_capacity"},
    {"trireme",           "Triremes",           ship, nullptr,     "trireme",       12,    {1500, 1000, 800},  0,     14,     2100,    14,    220,    nullptr,    220, 0,   0,   0},
    {"colonize_ship",     "Colony ships",       ship, nullptr,     "colonize_ship", 10,    {6000, 6000, 6000}, 0,     120,    14400,   4,     0,      nullptr,    100, 0,   0,   0,   "colonization"},
    {"sea_monster",       "Hydras",             ship, "poseidon",  nullptr,         16,    {2800, 2100, 2450}, 280,   35,     5000,    8,     800,    nullptr,    900, 0,   0,   0},
    {"siren",             "Sirens",             ship, "aphrodite", nullptr,         16,    {1120, 840, 980},   112,   14,     2400,    20,    160,    nullptr,    160, 0,   0,   0,   nullptr, "Each siren makes her fleet 2% faster."},
};

// The type has no name, as only descriptionOf reads this table. Its rows follow the order of the
// units for easy comparison, but the lookup goes by id and would work in another order, too.
constexpr struct {
    // A string_view, so that == against the plain const char* of a UnitRule compares the
    // characters. Two const char* would compare addresses.
    std::string_view id;
    // Points to a literal, so descriptionOf can hand it out without a copy, and nobody has to free
    // it.
    const char* text;
} descriptions[] = {
    {"militia", "Farmers who leave the fields to hold their own walls."},
    {"sword", "Cheap and quickly trained, they stand firm against any weapon."},
    {"slinger", "They strike from afar, but cannot hold a wall."},
    {"archer", "Their arrows keep spears away from the gates."},
    {"hoplite", "Shield to shield, they are as good in attack as in defense."},
    {"rider", "Swift raiders who bring much booty home."},
    {"chariot", "Costly and fast, they break lines and hold them."},
    {"catapult", "Slow engines that bring walls down."},
    {"minotaur", "Half man and half bull, they never give way."},
    {"manticore", "Winged lions with the sting of a scorpion."},
    {"zyklop", "The one-eyed sons of Poseidon throw rocks like pebbles."},
    {"harpy", "They come with the storm and carry off what they can."},
    {"medusa", "Whoever meets their gaze turns to stone."},
    {"centaur", "Archers on four hooves, wise and wild."},
    {"pegasus", "Winged horses that need no ship to cross the sea."},
    {"cerberus", "Three heads keep watch, and one is always awake."},
    {"fury", "The avengers of the underworld forget no wrong."},
    {"griffin", "Eagle and lion in one, they fall from a clear sky."},
    {"calydonian_boar", "Artemis sends them to lay waste the land of the proud."},
    {"satyr", "They dance into battle as into a feast."},
    {"spartoi", "Warriors sown from dragon's teeth, born in armor."},
    {"ladon", "Dragons of a hundred heads that darken the sky."},
    {"godsent", "Any god sends them, and asks only for favor."},
    {"big_transporter", "Broad and slow, they carry an army to other islands."},
    {"bireme", "Two banks of oars guard the harbor."},
    {"attack_ship", "They clear a foreign harbor for the landing."},
    {"demolition_ship", "Old hulls full of pitch, built to burn."},
    {"small_transporter", "They carry few soldiers, but carry them fast."},
    {"trireme", "The pride of a fleet, strong in attack and defense."},
    {"colonize_ship", "They carry settlers who found a city or take one over."},
    {"sea_monster", "For each head that falls, two rise from the waves."},
    {"siren", "Their song draws the rowers on."},
};
// Stops the build when a unit is added to one table only, such as 33 units beside 32 descriptions.
// It compares nothing but the counts, so the spelling of the ids has to be kept equal by hand.
static_assert(std::size(descriptions) == std::size(units));
// clang-format on

}  // namespace

// The array turns into a span of pointer and length, so no row is copied. The order is that of the
// table: the militia, then the ground units, then the ships from "big_transporter" on. The
// elements are the same objects that unitRule points to, so their addresses can be compared.
std::span<const UnitRule> unitRules() { return units; }

// Searches from the first row on, which is cheap for 32 rows. The id must match exactly, with its
// case: "bireme" gives a row, while "Bireme" or an empty id gives null, so callers with ids from
// outside must check the result.
const UnitRule* unitRule(std::string_view id) {
    // The projection compares the id of each row, a zero-terminated string, with the view by
    // content. The view itself needs no terminating zero and may be a part of a longer text.
    const auto* found = std::ranges::find(units, id, &UnitRule::id);
    // For an array, a failed search ends at the address behind the last row, which must not be
    // read. Null is easier for callers to test.
    return found == std::end(units) ? nullptr : found;
}

// Takes a reference, so a null from unitRule has to be handled before this call. The result is
// never null.
const char* descriptionOf(const UnitRule& unit) {
    // The binding refers to the entries in place. The first entry with the id wins, so a second
    // one with the same id would never be shown.
    for (const auto& [id, text] : descriptions)
        if (id == unit.id) return text;
    // Reached only for a rule whose id has no entry above, for instance one that was built outside
    // the table.
    return "";
}

}  // namespace korvadia::practice
