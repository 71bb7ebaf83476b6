#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/JsonValue.h"
#include "core/Ref.h"
#include "models/units/Units.h"

namespace korvadia {

// All kinds of units, with their values in this world. The tables are made when they are first used.
struct DataUnits {
    static constexpr std::string_view TYPE_GROUND = "ground", TYPE_NAVAL = "naval";
    static constexpr std::string_view MILITIA = "militia", SWORD = "sword", SLINGER = "slinger", ARCHER = "archer",
                                      HOPLITE = "hoplite", RIDER = "rider", CHARIOT = "chariot", CATAPULT = "catapult",
                                      MINOTAUR = "minotaur", MANTICORE = "manticore", ZYKLOP = "zyklop",
                                      HARPY = "harpy", MEDUSA = "medusa", CENTAUR = "centaur", PEGASUS = "pegasus",
                                      CERBERUS = "cerberus", FURY = "fury", GRIFFIN = "griffin",
                                      CALYDONIAN_BOAR = "calydonian_boar", SATYR = "satyr", SPARTOI = "spartoi",
                                      LADON = "ladon", GODSENT = "godsent", BIG_TRANSPORTER = "big_transporter",
                                      BIREME = "bireme", ATTACK_SHIP = "attack_ship",
                                      DEMOLITION_SHIP = "demolition_ship", SMALL_TRANSPORTER = "small_transporter",
                                      TRIREME = "trireme", COLONIZE_SHIP = "colonize_ship", SEA_MONSTER = "sea_monster",
                                      SIREN = "siren";
    template <class Unit>
    using Units = std::map<std::string, Ref<Unit>, std::less<>>;

    // The units of this world, in the order in which the world lists them.
    static void setWorld(Json initialData);  // reads "data_units" and the lists of unit ids
    static const std::vector<std::string>& get_groundUnitsMap();
    static const std::vector<std::string>& get_navalUnitsMap();

    // These records are shared, so they must not be changed.
    static const Units<UnitGroundVO>& getGroundUnits();  // including the militia
    static const Units<UnitNavalVo>& getNavalUnits();
    static const Units<MilitiaUnitVo>& getMilitiaUnits();

    static Ref<AUnitVo> getUnitByID(std::string_view unitId);  // a new record; null if the world doesn't have the unit
    static Ref<AUnitVo> getUnknownUnit();
    static std::string getTextureId(std::string_view unitId);
    static int getSortIndex(std::string_view unitId);    // the unit's place in all lists of units
    static bool isValidUnitId(std::string_view unitId);  // whether any world has the unit
    static std::string getName(std::string_view unitType, int count = 1);
    static void reset();
};

}  // namespace korvadia
