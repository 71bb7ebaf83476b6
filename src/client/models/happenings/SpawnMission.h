#pragma once

#include <limits>
#include <string>
#include <vector>

#include "core/Json.h"
#include "core/Ref.h"

namespace korvadia {

struct SpawnMissionUnit {
    std::string unitId;
    int amount = 0;
};

struct SpawnMissionReward {
    static constexpr std::string_view EACH_RESOURCE = "all", FAVOR = "favor";

    std::string rewardType;  // one of these, or a resource
    int amount = 0;
};

// Troops go through the gate, and bring back a reward and perhaps a stone, or are lost.
struct SpawnMission : Counted {
    static constexpr int EXAMPLE = -1;  // index of the one that the help pages show

    void parseData(Json record);  // takes the place of all that it has said
    bool isSameAs(const SpawnMission& other) const { return missionIndex == other.missionIndex; }
    bool get_isRunning() const { return !isFinished && endsAtInSeconds > 0; }

    int missionIndex = 0;
    std::vector<SpawnMissionUnit> neededUnits;
    std::vector<SpawnMissionReward> rewards;
    int cooldownInSeconds = 0;  // of each run
    int probabilityStone = 0, probabilityDeathOfAllUnits = 0;
    int townId = 0;
    double endsAtInSeconds = std::numeric_limits<double>::quiet_NaN();  // of this run; 0: there is none
    bool isFinished = false;                                            // its reward waits
    bool hasYieldedStone = false;
    std::vector<SpawnMissionUnit> returnedUnits;
};

}  // namespace korvadia
