/*
 * Groups researches by academy level for display, takes over the costs that an answer gives, and
 * copies records.
 */
#include "models/academy/Research.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"

namespace korvadia {

std::vector<ResearchGroup> Research::convertVectorToGroupedResearchArray(List researches) {
    std::stable_sort(researches.begin(), researches.end(),
                     [](auto& a, auto& b) { return a->sortIndex < b->sortIndex; });
    std::vector<ResearchGroup> groups;
    int level = 0;
    const auto begin = [&](int newLevel) {
        level = newLevel;
        groups.push_back({_gettext("Academy level %1s", level), {}});
    };
    // The group for level 1 exists even if it stays empty, so groups.back() is always valid in the
    // loop.
    begin(1);
    for (const auto& research : researches) {
        // A group begins at each change of level, not once for each level: the sequence 1, 1, 4, 1
        // gives three groups.
        if (research->requiredAcademyLevel != level) begin(research->requiredAcademyLevel);
        groups.back().children.push_back(research);
    }
    return groups;
}

void Research::parseResources(Json raw) {
    const Json research = raw["research"];
    // Without new costs the earlier ones stay.
    if (!research["needed_resources"]) return;
    resources = ResourcesVo::parse(research["needed_resources"]);
    resources->researchPoints = research["research_points"].integer();
}

Ref<Research> Research::clone() const {
    auto copy = make<Research>(*this);
    // Copying the struct copies only the reference to the resources, so they need a clone of their
    // own.
    copy->resources = resources->clone();
    return copy;
}

}  // namespace korvadia
