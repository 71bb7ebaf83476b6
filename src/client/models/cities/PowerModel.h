#pragma once

#include "models/cities/TownTargetModel.h"

namespace korvadia {

class GodsModel;
class PowerSignalMap;
struct CastPowerDataVo;

// Casts spells on towns. PowerSignalMap tells of the answers.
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
