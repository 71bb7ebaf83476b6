#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/JsonValue.h"
#include "core/Ref.h"
#include "town/Units.h"

namespace korvadia {

// Every kind of unit, with the values of this world. The tables are built on the first look into them.
struct DataUnits {
    static constexpr std::string_view TYPE_GROUND = "ground", TYPE_NAVAL = "naval";
    template <class Unit>
    using Units = std::map<std::string, Ref<Unit>, std::less<>>;

    // What this world has, in its order.
    static void setWorld(Json initialData);  // "data_units" and the lists of unit ids
    static const std::vector<std::string>& get_groundUnitsMap();
    static const std::vector<std::string>& get_navalUnitsMap();

    // Everybody's records.
    static const Units<UnitGroundVO>& getGroundUnits();  // with the militia
    static const Units<UnitNavalVo>& getNavalUnits();
    static const Units<MilitiaUnitVo>& getMilitiaUnits();

    static Ref<AUnitVo> getUnitByID(std::string_view unitId);  // the caller's own; none: this world has no such unit
    static Ref<AUnitVo> getUnknownUnit();
    static bool isValidUnitId(std::string_view unitId);  // in any world
    static std::string getName(std::string_view unitType, int count = 1);
    static void reset();
};

}  // namespace korvadia
