#pragma once

#include "models/academy/Research.h"

namespace korvadia {

// The researches that the active town's academy shows.
struct AcademyData : Counted {
    void parseMetaData(Json answer);
    void parseResearches(Json researches);  // also updates the records that DataResearches keeps
    bool isResearchQueueFull(int runningOrders) const {
        return runningOrders > 0 && maxOrderQueueLength <= runningOrders;
    }

    std::vector<ResearchGroup> researchesList;
    int maxResearchPoints = 0;
    int availableResearchPoints = 0;
    int additionalResearchPoints = 0;  // these count only while the town has a library
    int culturePoints = 0;
    int maxOrderQueueLength = 0;
    bool isLibraryInTearDown = false;
    bool isRevoltWorld = false;

    // the academy's screen fills in the level and the library
    int currentAcademyLevel = 0;
    bool isLibraryInCurrentTown = false;
};

}  // namespace korvadia
