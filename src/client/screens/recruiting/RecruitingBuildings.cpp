/*
 * Builds the texts that tell the player why a unit can't be recruited: the requirements not met
 * or, once these are met, a lack of population or resources.
 */
#include "screens/recruiting/RecruitingBuildings.h"

#include "foundation/texts/Underscore.h"
#include "models/academy/DataResearches.h"
#include "models/academy/Research.h"

namespace korvadia {

std::string missingRequirementsOf(const AUnitVo& unit) {
    std::string lines;
    for (const auto& building : unit.missingBuildingDependencyLabels) lines += building + "\n";
    for (const auto& id : unit.missing_research_dependencies) {
        const auto research = DataResearches::getById(id);
        // A research that the lookup doesn't find is listed by its id, so that the requirement
        // still shows.
        lines += _gettext("noun|Research: %1s", research ? research->name : id) + "\n";
    }
    if (!lines.empty()) lines.pop_back();
    return lines;
}

std::string shortageFor(const AUnitVo& unit, int freePopulation) {
    return freePopulation >= unit.population ? _gettext("Insufficient resources")
                                             : _gettext("Not enough free population.");
}

}  // namespace korvadia
