#pragma once

#include "models/town/TownVo.h"
#include "models/units/Units.h"

namespace korvadia {

struct ConquerorTownVo {
    void parseData(Json town);

    int id = 0;
    std::string name;
};

// A siege, as it was when the client asked the server about it.
struct ConquestDataVo : Counted {
    void parseData(Json conquest);

    int conquerorId = 0, conquerorAllianceId = 0;
    std::string conquerorName, conquerorAllianceName;
    int defenderId = 0, defenderAllianceId = 0;  // a ghost town has no defender
    std::string defenderName, defenderAllianceName;

    int conquerorUnitsId = 0;       // names the siege in requests; 0 if there is no siege
    double conquestFinishedAt = 0;  // seconds
    std::vector<Ref<AUnitVo>> conquerorUnits;
    JsonValue movements;   // to be read by IngameCommandData
    std::string publicId;  // empty if the siege isn't published
    bool isTold = false;   // the news have told of this siege, and will tell of its end
    ConquerorTownVo conquerorTown;
    Ref<TownVo> town = make<TownVo>();
};

}  // namespace korvadia
