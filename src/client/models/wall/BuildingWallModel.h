#pragma once

#include <vector>

#include "core/Ref.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

struct AUnitVo;
struct BuildingStaticData;

// The units that the player has lost and defeated, as the wall of the active town lists them.
struct WallDataVo : Counted {
    using Units = std::vector<Ref<AUnitVo>>;
    WallDataVo();
    ~WallDataVo() override;
    static Ref<WallDataVo> parse(Json raw);

    bool activeCityHasWall = false;
    Units defenseLosses, defenseDefeats;
    Units offenseLosses, offenseDefeats;
    Ref<BuildingStaticData> buildingData;  // set by the screen
};

class WallDataSignal : public Signal<Ref<WallDataVo>> {};

class BuildingWallModel : public ReadingModel {
public:
    void getWallData();

private:
    void onWallData(Json result);

    Inject<WallDataSignal> _wallData;
};

}  // namespace korvadia
