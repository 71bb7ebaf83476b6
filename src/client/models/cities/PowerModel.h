#pragma once

#include "models/cities/TownTargetModel.h"

namespace korvadia {

class GodsModel;
class PowerSignalMap;
struct CastPowerDataVo;

// Spells on towns. It answers on PowerSignalMap.
class PowerModel : public TownTargetModel {
public:
    void fetchPowersForTown(int townId);
    void castPower(const CastPowerDataVo& cast);

private:
    void onPowersFetched(Json result, int townId);

    Inject<GodsModel> _gods;
    Inject<PowerSignalMap> _signals;
};

}  // namespace korvadia
