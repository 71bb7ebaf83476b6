/*
 * Fills an AcademyData from the server's answer. One method copies the point totals and the
 * queue's state, the other updates the shared research records and groups them for display.
 */
#include "models/academy/AcademyData.h"

#include "models/academy/DataResearches.h"

namespace korvadia {

void AcademyData::parseMetaData(Json answer) {
    maxResearchPoints = answer["max_research_points"].integer();
    availableResearchPoints = answer["available_research_points"].integer();
    additionalResearchPoints = answer["additional_research_points"].integer();
    culturePoints = answer["cultural_points"].integer();
    maxOrderQueueLength = answer["max_research_order_queue"].integer();
    isLibraryInTearDown = answer["library_in_tear_down_queue"].flag();
}

void AcademyData::parseResearches(Json researches) {
    Research::List known;
    for (const auto& [type, state] : researches.members()) {
        const auto research = DataResearches::getById(type);
        // An id that DataResearches doesn't know is skipped, so the rest of the answer still
        // loads.
        if (!research) continue;
        research->parseResources(state);
        // These writes go to the shared record and replace what the last parsed town left there. A
        // research that is absent from the answer keeps its old state.
        research->isResearchable = state["canBeResearched"].flag();
        research->isResearched = state["isResearched"].flag();
        research->isInResearch = state["inProgress"].flag();
        research->researchTime = state["research_time_unformatted"].integer();
        known.push_back(research);
    }
    researchesList = Research::convertVectorToGroupedResearchArray(known);
}

}  // namespace korvadia
