#pragma once

#include <functional>
#include <optional>

#include "models/units/UnitsHelper.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

struct Session;
struct TownVo;

// Units that have one home and are in one place.
struct UnitsRecord : Counted {
    static Ref<UnitsRecord> parse(Json raw);  // none without a home

    int id = 0;
    int homeTownId = 0;
    int currentTownId = 0;  // 0: they travel
    std::string homeTownName, currentTownName;
    UnitCounts counts;  // without the militia
    int militia = 0;
    JsonValue heroes;
};

// Where the units of the player's towns are, and who is their guest.
class UnitsModel : public BaseUpdatableModel<UnitsRecord> {
public:
    using ById = std::map<int, Ref<UnitsRecord>>;
    using Units = std::vector<Ref<AUnitVo>>;

    void initialize(Json initialData) override;

    std::optional<UnitCounts> getUnitsOfTownInTown(int townId) const;
    std::optional<UnitCounts> getUnitsInTown(int townId) const;  // of one group, its own or a guest
    ById getUnitsAwayFromTownStationed(int townId) const;
    ById getUnitsAwayFromTownTravelling(int townId) const;
    bool isColonizeShipInTown(int townId) const;
    // Proves that these have left the active town: the armies like this one that are away from it.
    std::function<double()> howOftenSent(const UnitCounts& units) const;

    std::optional<Units> getGroundUnitsInTownAsOrderedList(int townId) const;
    static Units getOrderedGroundUnitListFromDictionary(const UnitCounts& counts);
    Units getUnitKindsForAttackSpotInTown(const TownVo& town) const;  // also those of which none is left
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
