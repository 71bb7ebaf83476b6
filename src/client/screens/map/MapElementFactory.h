#pragma once

#include <map>
#include <set>
#include <vector>

#include "models/map/BaseTileElement.h"
#include "models/map/IMapIconData.h"
#include "models/player/DeviceSettingsData.h"
#include "models/villages/FarmtownRelationsModel.h"

namespace korvadia {

class OlympusTemples;
struct IslandInfo;

// The player for whom the map is drawn: relations to towns depend on that.
struct InitialPlayerDataVo {
    int playerId = 0;
    int allianceId = 0;
    std::string playerCitySkinId = "default";
    std::vector<Ref<TownVo>> townlist;
    Ref<TownVo> activeTown;
    std::set<int> enemies, partners;
    int battlepoints = 0;
    const OlympusTemples* temples = nullptr;
};

// Decides which pictures stand for a map record of the server.
class MapElementFactory {
public:
    using Elements = std::vector<BaseTileElement>;

    void build(const MapElementRecord& record, Elements& elements) const;
    static BaseTileElement signOf(const IslandInfo& island);

    InitialPlayerDataVo playerData;
    MapSettingsData mapSettings;
    std::map<int, Ref<IMapIconData>> mapIconData;  // by the town's id
    FarmtownRelationsModel::ByVillage farmtownRelations;
    bool isBattlepointVillagesEnabled = false, isCitySkinsEnabled = false;
    int lastUpdateTimeInSec = 0;

private:
    void buildTown(BaseTileElement town, Elements& elements) const;
    std::string_view relationOf(const BaseTileElement& town) const;
    void buildVillage(BaseTileElement village, Elements& elements) const;
    void judgeByBattlepoints(BaseTileElement& village) const;
    void buildTemple(BaseTileElement temple, Elements& elements) const;
};

}  // namespace korvadia
