#pragma once

#include <limits>
#include <string>

#include "core/Json.h"
#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

// The people of the active town, and its militia.
struct FarmData : Counted {
    static Ref<FarmData> parse(Json raw);

    int currentMaxPopulation = 0;
    int currentPopulation = 0;
    int fillMilitia = 0;
    std::string militiaBonusResearchName;
    int militiaPerFarmLevelDefault = 0;
    int militiaPerFarmLevelWithResearch = 0;
    int militiaTime = 0;  // seconds
    int militiaToGo = 0;
    double nextMilitiaAvailableInMs = std::numeric_limits<double>::quiet_NaN();  // server time
    bool isMilitiaActive = false;
    int currentFarmLevel = 0;  // set from BuildingsModel, as the server's record lacks it
};

class FarmDataSignal : public Signal<Ref<FarmData>> {};

}  // namespace korvadia
