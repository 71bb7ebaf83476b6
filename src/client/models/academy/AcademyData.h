#pragma once

#include "models/academy/Research.h"

namespace korvadia {

// The researches as the active town's academy sees them.
struct AcademyData : Counted {
    void parseMetaData(Json answer);
    void parseResearches(Json researches);  // updates the world's own records of them
    bool isResearchQueueFull(int runningOrders) const {
        return runningOrders > 0 && maxOrderQueueLength <= runningOrders;
    }

    std::vector<ResearchGroup> researchesList;
    int maxResearchPoints = 0;
    int availableResearchPoints = 0;
    int additionalResearchPoints = 0;  // count while the town has a library
    int culturePoints = 0;
    int maxOrderQueueLength = 0;
    bool isLibraryInTearDown = false;

    // set by who asked for the data
    bool isRevoltWorld = false;
    int currentAcademyLevel = 0;
    bool isLibraryInCurrentTown = false;
};

}  // namespace korvadia
