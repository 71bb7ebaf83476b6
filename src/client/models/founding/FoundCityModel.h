#pragma once

#include "core/SignalMap.h"
#include "models/cities/TownTargetModel.h"
#include "models/units/Units.h"

namespace korvadia {

class UnitsModel;

// What the active town needs to found a town on one free place, and how long that takes.
struct FoundCityData : Counted {
    static Ref<FoundCityData> parse(Json raw);

    bool get_hasColonyShip() const;
    bool get_hasTownSlot() const { return neededCulturePoints <= 0; }

    int neededCulturePoints = 0;
    double duration = std::numeric_limits<double>::quiet_NaN();  // of the voyage, if no sirens speed it up
    int foundationDuration = 0;
    std::vector<Ref<AUnitVo>> units;  // the units that may go along
};

class FoundCitySignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<FoundCityData>> ON_DATA_LOADED{"ON_DATA_LOADED"};
    // Carries the island, and the place on it.
    static constexpr EventId<int, int> ON_COLONISATION_REQUEST_SUCCESS{"ON_COLONISATION_REQUEST_SUCCESS"};
};

// Stores and checks nothing itself: the server does both.
class FoundCityModel : public TownTargetModel {
public:
    void getInfo(int islandId, int numberOnIsland);
    void colonise(const UnitCounts& units, int islandId, int numberOnIsland);

private:
    Inject<FoundCitySignalMap> _signals;
    Inject<UnitsModel> _units;
};

}  // namespace korvadia
