/*
 * Joins a fixed table of units, with their pictures and names, to the values and id lists of the
 * current world. setWorld has to come before the first look, as the records take their values from
 * what it stored. The tables behind the three getters are filled once and shared by their callers,
 * while getUnitByID builds a new record at each call. All of this is static state, so reset clears
 * the world and the tables together.
 */
#include "town/DataUnits.h"

#include <algorithm>

#include "foundation/Underscore.h"

namespace korvadia {

namespace {

enum Kind { GROUND, NAVAL };

// In the order of every list of units.
constexpr struct UnitRow {
    std::string_view id;
    Kind kind;
    // A texture's name can differ from the id: "attack_ship" is drawn with "lightship" and
    // "zyklop" with "cyclop". The temple texture is empty in the rows that have none.
    std::string_view texture, templeTexture;
    // Stays untranslated in the table; getName translates it at each call.
    std::string_view name;
} UNITS[] = {
    {"militia", GROUND, "militia", "", _id("Militia")},
    {"sword", GROUND, "sword", "", _id("Swordsman")},
    {"slinger", GROUND, "slinger", "", _id("Slinger")},
    {"archer", GROUND, "archer", "", _id("Archer")},
    {"hoplite", GROUND, "hoplite", "", _id("Hoplite")},
    {"rider", GROUND, "rider", "", _id("Horseman")},
    {"chariot", GROUND, "chariot", "", _id("Chariot")},
    {"catapult", GROUND, "catapult", "", _id("Catapult")},
    {"minotaur", GROUND, "minotaur", "temple_minotaur", _id("Minotaur")},
    {"manticore", GROUND, "manticore", "temple_manticore", _id("Manticore")},
    {"zyklop", GROUND, "cyclop", "temple_cyclop", _id("Cyclops")},
    {"harpy", GROUND, "harpy", "temple_harpy", _id("Harpy")},
    {"medusa", GROUND, "gorgon", "temple_gorgon", _id("Medusa")},
    {"centaur", GROUND, "centaur", "temple_centaur", _id("Centaur")},
    {"pegasus", GROUND, "pegasus", "temple_pegasus", _id("Pegasus")},
    {"cerberus", GROUND, "cerberus", "temple_cerberus", _id("Cerberus")},
    {"fury", GROUND, "erynis", "temple_fury", _id("Erinys")},
    {"griffin", GROUND, "griffin", "temple_griffin", _id("Griffin")},
    {"calydonian_boar", GROUND, "calydonian_boar", "temple_boar", _id("Calydonian boar")},
    {"satyr", GROUND, "satyr", "temple_satyr", _id("Satyr")},
    {"spartoi", GROUND, "spartoi", "temple_spartoi", _id("Spartoi")},
    {"ladon", GROUND, "ladon", "temple_ladon", _id("Ladon")},
    {"godsent", GROUND, "divine_envoy", "temple_divine_envoy", _id("Divine envoy")},
    {"big_transporter", NAVAL, "transport_large", "", _id("Transport boat")},
    {"bireme", NAVAL, "bireme", "", _id("Bireme")},
    {"attack_ship", NAVAL, "lightship", "", _id("Light ship")},
    {"demolition_ship", NAVAL, "brander", "", _id("Fire ship")},
    {"small_transporter", NAVAL, "transport_small", "", _id("Fast transport ship")},
    {"trireme", NAVAL, "trireme", "", _id("Trireme")},
    {"colonize_ship", NAVAL, "colony", "", _id("Colony ship")},
    {"sea_monster", NAVAL, "hydra", "temple_hydra", _id("Hydra")},
    {"siren", NAVAL, "siren", "temple_siren", _id("Siren")},
};
constexpr std::string_view MILITIA = "militia";

struct World {
    JsonValue values;
    std::vector<std::string> ground, naval, militia;
} world;
DataUnits::Units<UnitGroundVO> groundUnits;
DataUnits::Units<UnitNavalVo> navalUnits;
DataUnits::Units<MilitiaUnitVo> militiaUnits;

// Null for an id that the table doesn't have; isValidUnitId turns just that into its answer.
const UnitRow* rowOf(std::string_view id) {
    const auto row = std::find_if(std::begin(UNITS), std::end(UNITS), [&](auto& unit) { return unit.id == id; });
    return row == std::end(UNITS) ? nullptr : row;
}

// Builds a record from both sources: pictures and sort index from the table, values from the
// world. An id that the world lists but the table lacks still gives a record, only without
// pictures and sort index.
template <class Unit>
Ref<Unit> makeUnit(std::string_view id) {
    auto unit = make<Unit>();
    unit->id = id;
    if (const auto* row = rowOf(id)) {
        unit->textureId = row->texture;
        unit->templeTextureId = row->templeTexture;
        // The distance from the table's start: 0 for "militia", 1 for "sword", 24 for "bireme".
        // Moving a row therefore changes the sorting.
        unit->sortIndex = static_cast<int>(row - UNITS);
    }
    unit->setName();
    unit->set_data(world.values[id]);
    return unit;
}

template <class Unit>
const DataUnits::Units<Unit>& allOf(Kind kind, DataUnits::Units<Unit>& units) {
    // An empty table is one that hasn't been built yet. Rows are chosen by kind alone, so units
    // that this world doesn't list get a record, too. The map sorts by id: "archer" comes first,
    // though its sortIndex is 3.
    if (units.empty())
        for (const auto& row : UNITS)
            if (row.kind == kind) units.emplace(row.id, makeUnit<Unit>(row.id));
    return units;
}

std::vector<std::string> idsOf(Json list) {
    std::vector<std::string> ids;
    for (const Json id : list.items()) ids.push_back(id.text());
    return ids;
}

bool holds(const std::vector<std::string>& ids, std::string_view id) {
    return std::find(ids.begin(), ids.end(), id) != ids.end();
}

}  // namespace

// Tables that an early look has built are of no use any more.
void DataUnits::setWorld(Json initialData) {
    reset();
    world = {JsonValue(initialData["data_units"]), idsOf(initialData["ground_units_map"]),
             idsOf(initialData["naval_units_map"]), idsOf(initialData["militia_units_map"])};
}

void DataUnits::reset() {
    groundUnits.clear();
    navalUnits.clear();
    militiaUnits.clear();
    world = {};
}

// These lists hold only what the world named, in its order, unlike the tables below, which cover
// every row of their kind.
const std::vector<std::string>& DataUnits::get_groundUnitsMap() { return world.ground; }
const std::vector<std::string>& DataUnits::get_navalUnitsMap() { return world.naval; }

const DataUnits::Units<UnitGroundVO>& DataUnits::getGroundUnits() { return allOf(GROUND, groundUnits); }
const DataUnits::Units<UnitNavalVo>& DataUnits::getNavalUnits() { return allOf(NAVAL, navalUnits); }
const DataUnits::Units<MilitiaUnitVo>& DataUnits::getMilitiaUnits() {
    // The militia's row is of the kind GROUND, so it has a second record, a UnitGroundVO, in the
    // ground table.
    if (militiaUnits.empty()) militiaUnits.emplace(MILITIA, makeUnit<MilitiaUnitVo>(MILITIA));
    return militiaUnits;
}

Ref<AUnitVo> DataUnits::getUnitByID(std::string_view unitId) {
    // The list that holds the id decides the record's class. The first match wins: an id in both
    // the ground and the militia list comes back as a UnitGroundVO.
    if (holds(world.ground, unitId)) return makeUnit<UnitGroundVO>(unitId);
    if (holds(world.naval, unitId)) return makeUnit<UnitNavalVo>(unitId);
    if (holds(world.militia, unitId)) return makeUnit<MilitiaUnitVo>(unitId);
    return nullptr;
}

Ref<AUnitVo> DataUnits::getUnknownUnit() {
    auto unit = make<AUnitVo>();
    unit->textureId = "unknown_unit";
    unit->casualties = "-?";
    unit->total = -1;
    return unit;
}

bool DataUnits::isValidUnitId(std::string_view unitId) { return rowOf(unitId); }

// The world tells the plural of the units that it has.
std::string DataUnits::getName(std::string_view unitType, int count) {
    // The plural serves every count but 1, so 0 takes it as well. For 1, or without a plural, the
    // table's name is used: "sword" gives the translated "Swordsman". An id without a row comes
    // back unchanged.
    if (const auto plural = world.values[unitType]["name_plural"].text(); count != 1 && !plural.empty()) return plural;
    const auto* row = rowOf(unitType);
    return row ? _gettext(row->name) : std::string(unitType);
}

}  // namespace korvadia
