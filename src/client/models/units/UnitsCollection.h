#pragma once

#include "models/units/Units.h"

namespace korvadia {

// A group of units and heroes, in the order of all lists of units.
struct UnitsCollection : Counted {
    void parseUnits(Json totalsById, bool noZeroUnits = false);

    bool get_isContainingUnits() const { return !units.empty(); }
    bool get_hasTransports() const;

    std::vector<Ref<AUnitVo>> units;
    int collectionId = 0;
};

// Troops that stand in a town or a temple.
struct SupportUnitsCollection : UnitsCollection {
    static constexpr std::string_view ALL = "all", OWN = "ownTown", SUPPORT = "supportTown",
                                      OWN_SUPPORTING = "ownSupportingOtherTown";

    explicit SupportUnitsCollection(std::string_view state, bool isTemple = false) : state(state), isTemple(isTemple) {}

    std::string state;
    bool isTemple;
    std::string homeTownName;  // for own troops abroad: the town where they stand
};

}  // namespace korvadia
