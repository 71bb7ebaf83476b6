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

    std::string rewardType;  // one of the above, or a resource
    int amount = 0;
};

// A mission for troops that go through the gate. They bring back a reward and perhaps a stone, or are lost.
struct SpawnMission : Counted {
    static constexpr int EXAMPLE = -1;  // the index of the example on the help pages

    void parseData(Json record);  // replaces all data of the mission
    bool isSameAs(const SpawnMission& other) const { return missionIndex == other.missionIndex; }
    bool get_isRunning() const { return !isFinished && endsAtInSeconds > 0; }

    int missionIndex = 0;
    std::vector<SpawnMissionUnit> neededUnits;
    std::vector<SpawnMissionReward> rewards;
    int cooldownInSeconds = 0;  // how long each run takes
    int probabilityStone = 0, probabilityDeathOfAllUnits = 0;
    int townId = 0;
    double endsAtInSeconds = std::numeric_limits<double>::quiet_NaN();  // when the current run ends; 0 if there is none
    bool isFinished = false;                                            // the reward is ready
    bool hasYieldedStone = false;
    std::vector<SpawnMissionUnit> returnedUnits;
};

}  // namespace korvadia
