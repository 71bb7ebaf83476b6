#pragma once

#include <string>
#include <vector>

#include "models/town/ResourcesVo.h"

namespace korvadia {

struct ResearchGroup;

// A technology that towns learn in their academies.
struct Research : Counted {
    static constexpr std::string_view BERTH = "berth", BOOTY = "booty", ARCHITECTURE = "architecture",
                                      CRANE = "building_crane", DIPLOMACY = "diplomacy",
                                      COLONIZE_SHIP = "colonize_ship";
    using List = std::vector<Ref<Research>>;

    static std::vector<ResearchGroup> convertVectorToGroupedResearchArray(List researches);
    void parseResources(Json raw);  // what the research costs the active town, if the academy tells
    Ref<Research> clone() const;
    bool isSameAs(const Research& other) const { return type == other.type; }

    std::string type;
    std::string name;
    std::string description;
    int researchTime = 0;  // seconds
    Ref<ResourcesVo> resources = make<ResourcesVo>();
    std::string textureId;
    int requiredAcademyLevel = 0;
    int sortIndex = 0;

    // these describe the research in the active town
    bool isResearched = false;
    bool isResearchable = false;
    bool isInResearch = false;
    int constructionProgress = 0;  // per cent
    bool constructionProgressVisible = false;
};

// The researches that need the same level of the academy.
struct ResearchGroup {
    std::string header;
    Research::List children;
};

}  // namespace korvadia
