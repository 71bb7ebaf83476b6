#pragma once

#include <functional>
#include <optional>

#include "models/units/UnitsHelper.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

struct Session;
struct TownVo;

// Units that have the same home town and are in the same place.
struct UnitsRecord : Counted {
    static Ref<UnitsRecord> parse(Json raw);  // null if the record has no home town

    int id = 0;
    int homeTownId = 0;
    int currentTownId = 0;  // 0 while the units are travelling
    std::string homeTownName, currentTownName;
    UnitCounts counts;  // all units but the militia
    int militia = 0;
    JsonValue heroes;
};

// Where the units of the player's towns are, and which foreign units are in his towns.
class UnitsModel : public BaseUpdatableModel<UnitsRecord> {
public:
    using ById = std::map<int, Ref<UnitsRecord>>;
    using Units = std::vector<Ref<AUnitVo>>;

    void initialize(Json initialData) override;

    std::optional<UnitCounts> getUnitsOfTownInTown(int townId) const;
    // the units of one group there: the town's own or a supporter's
    std::optional<UnitCounts> getUnitsInTown(int townId) const;
    ById getUnitsAwayFromTownStationed(int townId) const;
    ById getUnitsAwayFromTownTravelling(int townId) const;
    bool isColonizeShipInTown(int townId) const;
    // A figure for `ApiRequest::provenBy`, which proves that these units have left the active town: the number of such
    // armies that are away from it.
    std::function<double()> howOftenSent(const UnitCounts& units) const;

    std::optional<Units> getGroundUnitsInTownAsOrderedList(int townId) const;
    static Units getOrderedGroundUnitListFromDictionary(const UnitCounts& counts);
    Units getUnitKindsForAttackSpotInTown(const TownVo& town) const;  // also kinds of which no unit is left
    Units getUnitsForAttackSpotInTown(const TownVo& town) const {
        return UnitsHelper::filterEmptyUnits(getUnitKindsForAttackSpotInTown(town));
    }
    bool hasUnitsForAttackSpotInTown(const TownVo& town) const { return !getUnitsForAttackSpotInTown(town).empty(); }

private:
    template <class Wanted>
    ById recordsWhere(Wanted isWanted) const;
    ById recordsAtHome(int townId) const;

    Inject<Session> _session;
};

}  // namespace korvadia
