/*
 * Supplies the units from two sources: the fixed table UNITS gives textures, order and singular
 * names, while unitWorld holds the values and the lists of units of the present world. setWorld
 * has to run before the values are needed. The lists by kind are built from the table on first use
 * and kept until reset, whereas getUnitByID makes a new unit at each call and goes by the world's
 * lists.
 */
#include "models/units/DataUnits.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

// Decides which list a row of the table joins in allOf.
enum Kind { GROUND, NAVAL };

// In the order of all lists of units.
constexpr struct UnitRow {
    std::string_view id;
    Kind kind;
    // The temple texture is empty for units that have none.
    std::string_view texture, templeTexture;
    // The untranslated text. getName translates it at each call, as the table itself is constant.
    std::string_view name;
} UNITS[] = {
    {DataUnits::MILITIA, GROUND, "militia", "", _id("Militia")},
    {DataUnits::SWORD, GROUND, "sword", "", _id("Swordsman")},
    {DataUnits::SLINGER, GROUND, "slinger", "", _id("Slinger")},
    {DataUnits::ARCHER, GROUND, "archer", "", _id("Archer")},
    {DataUnits::HOPLITE, GROUND, "hoplite", "", _id("Hoplite")},
    {DataUnits::RIDER, GROUND, "rider", "", _id("Horseman")},
    {DataUnits::CHARIOT, GROUND, "chariot", "", _id("Chariot")},
    {DataUnits::CATAPULT, GROUND, "catapult", "", _id("Catapult")},
    {DataUnits::MINOTAUR, GROUND, "minotaur", "temple_minotaur", _id("Minotaur")},
    {DataUnits::MANTICORE, GROUND, "manticore", "temple_manticore", _id("Manticore")},
    {DataUnits::ZYKLOP, GROUND, "cyclop", "temple_cyclop", _id("Cyclops")},
    {DataUnits::HARPY, GROUND, "harpy", "temple_harpy", _id("Harpy")},
    {DataUnits::MEDUSA, GROUND, "gorgon", "temple_gorgon", _id("Medusa")},
    {DataUnits::CENTAUR, GROUND, "centaur", "temple_centaur", _id("Centaur")},
    {DataUnits::PEGASUS, GROUND, "pegasus", "temple_pegasus", _id("Pegasus")},
    {DataUnits::CERBERUS, GROUND, "cerberus", "temple_cerberus", _id("Cerberus")},
    {DataUnits::FURY, GROUND, "erynis", "temple_fury", _id("Erinys")},
    {DataUnits::GRIFFIN, GROUND, "griffin", "temple_griffin", _id("Griffin")},
    {DataUnits::CALYDONIAN_BOAR, GROUND, "calydonian_boar", "temple_boar", _id("Calydonian boar")},
    {DataUnits::SATYR, GROUND, "satyr", "temple_satyr", _id("Satyr")},
    {DataUnits::SPARTOI, GROUND, "spartoi", "temple_spartoi", _id("Spartoi")},
    {DataUnits::LADON, GROUND, "ladon", "temple_ladon", _id("Ladon")},
    {DataUnits::GODSENT, GROUND, "divine_envoy", "temple_divine_envoy", _id("Divine envoy")},
    {DataUnits::BIG_TRANSPORTER, NAVAL, "transport_large", "", _id("Transport boat")},
    {DataUnits::BIREME, NAVAL, "bireme", "", _id("Bireme")},
    {DataUnits::ATTACK_SHIP, NAVAL, "lightship", "", _id("Light ship")},
    {DataUnits::DEMOLITION_SHIP, NAVAL, "brander", "", _id("Fire ship")},
    {DataUnits::SMALL_TRANSPORTER, NAVAL, "transport_small", "", _id("Fast transport ship")},
    {DataUnits::TRIREME, NAVAL, "trireme", "", _id("Trireme")},
    {DataUnits::COLONIZE_SHIP, NAVAL, "colony", "", _id("Colony ship")},
    {DataUnits::SEA_MONSTER, NAVAL, "hydra", "temple_hydra", _id("Hydra")},
    {DataUnits::SIREN, NAVAL, "siren", "temple_siren", _id("Siren")},
};

// The world's part of the data, replaced as a whole by setWorld and emptied by reset.
struct UnitWorld {
    JsonValue values;
    std::vector<std::string> ground, naval, militia;
} unitWorld;
// Units built so far, filled with values from unitWorld. They must be cleared whenever it changes;
// an empty map means not built yet.
DataUnits::Units<UnitGroundVO> groundUnits;
DataUnits::Units<UnitNavalVo> navalUnits;
DataUnits::Units<MilitiaUnitVo> militiaUnits;

// Returns a pointer into UNITS itself, from which getSortIndex derives the position, or null for
// an unknown id.
const UnitRow* rowOf(std::string_view id) {
    const auto row = std::find_if(std::begin(UNITS), std::end(UNITS), [&](auto& unit) { return unit.id == id; });
    return row == std::end(UNITS) ? nullptr : row;
}

template <class Unit>
Ref<Unit> makeUnit(std::string_view id) {
    auto unit = make<Unit>();
    unit->id = id;
    unit->textureId = DataUnits::getTextureId(id);
    unit->sortIndex = DataUnits::getSortIndex(id);
    // The world may list an id that has no row. Such a unit still gets its values, but no
    // textures, and the sort index 0.
    if (const auto* row = rowOf(id)) unit->templeTextureId = row->templeTexture;
    unit->setName();
    unit->set_data(unitWorld.values[id]);
    return unit;
}

template <class Unit>
const DataUnits::Units<Unit>& allOf(Kind kind, DataUnits::Units<Unit>& units) {
    // Takes all rows of the kind, whether or not this world lists them. After a reset the next
    // call builds them again.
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

void DataUnits::setWorld(Json initialData) {
    // Drops the units built from the former values, which would otherwise be returned in the new
    // world too.
    reset();
    unitWorld = {JsonValue(initialData["data_units"]), idsOf(initialData["ground_units_map"]),
                 idsOf(initialData["naval_units_map"]), idsOf(initialData["militia_units_map"])};
}

void DataUnits::reset() {
    groundUnits.clear();
    navalUnits.clear();
    militiaUnits.clear();
    unitWorld = {};
}

const std::vector<std::string>& DataUnits::get_groundUnitsMap() { return unitWorld.ground; }
const std::vector<std::string>& DataUnits::get_navalUnitsMap() { return unitWorld.naval; }

const DataUnits::Units<UnitGroundVO>& DataUnits::getGroundUnits() { return allOf(GROUND, groundUnits); }
const DataUnits::Units<UnitNavalVo>& DataUnits::getNavalUnits() { return allOf(NAVAL, navalUnits); }
const DataUnits::Units<MilitiaUnitVo>& DataUnits::getMilitiaUnits() {
    // The militia's row is of the kind GROUND, so it also appears among the ground units, there as
    // a UnitGroundVO.
    if (militiaUnits.empty()) militiaUnits.emplace(MILITIA, makeUnit<MilitiaUnitVo>(MILITIA));
    return militiaUnits;
}

// The first list that holds the id decides the type, so an id in both the ground and the militia
// list becomes a UnitGroundVO. An id outside this world's lists gives null even if the table has a
// row for it. Changes to the result don't affect the units of the lists by kind.
Ref<AUnitVo> DataUnits::getUnitByID(std::string_view unitId) {
    if (holds(unitWorld.ground, unitId)) return makeUnit<UnitGroundVO>(unitId);
    if (holds(unitWorld.naval, unitId)) return makeUnit<UnitNavalVo>(unitId);
    if (holds(unitWorld.militia, unitId)) return makeUnit<MilitiaUnitVo>(unitId);
    return nullptr;
}

// Stands in for a unit whose kind and number are not known. It uses neither the table nor the
// world's data, so it also works before setWorld.
Ref<AUnitVo> DataUnits::getUnknownUnit() {
    auto unit = make<AUnitVo>();
    unit->textureId = "unknown_unit";
    unit->casualties = "-?";
    unit->total = -1;
    return unit;
}

std::string DataUnits::getTextureId(std::string_view unitId) {
    const auto* row = rowOf(unitId);
    return row ? std::string(row->texture) : "";
}

// The position in UNITS: militia 0, sword 1, slinger 2. An unknown id also gives 0, so only
// isValidUnitId tells it from the militia.
int DataUnits::getSortIndex(std::string_view unitId) {
    const auto* row = rowOf(unitId);
    return row ? static_cast<int>(row - UNITS) : 0;
}

// Goes by the table alone, so a valid id may still give null in getUnitByID.
bool DataUnits::isValidUnitId(std::string_view unitId) { return rowOf(unitId); }

// The plural comes from the world's data, so it is only known for units of this world.
std::string DataUnits::getName(std::string_view unitType, int count) {
    // Every count except 1 takes the plural, including 0. Without a plural in the data, the
    // singular from the table is used.
    if (const auto plural = unitWorld.values[unitType]["name_plural"].text(); count != 1 && !plural.empty())
        return plural;
    const auto* row = rowOf(unitType);
    // An id without a row is returned as it is, so there is still something to show.
    return row ? _gettext(row->name) : std::string(unitType);
}

}  // namespace korvadia
