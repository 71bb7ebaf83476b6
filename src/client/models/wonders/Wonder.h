/*
 * Describes one wonder for both the construction site and the alliance's list. Wonder::parse fills
 * what the two have in common, and WondersModel adds the rest afterwards, so a field that still
 * has its default may simply not belong to the answer at hand.
 */
#pragma once

#include <cmath>
#include <limits>
#include <optional>

#include "foundation/Coordinates.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

// A world wonder that was begun or finished. Each kind of answer fills only some of the fields.
struct Wonder : Counted {
    static constexpr std::string_view GREAT_PYRAMID = "great_pyramid_of_giza",
                                      HANGING_GARDENS = "hanging_gardens_of_babylon",
                                      STATUE = "statue_of_zeus_at_olympia", TEMPLE = "temple_of_artemis_at_ephesus",
                                      MAUSOLEUM = "mausoleum_of_halicarnassus", COLOSSUS = "colossus_of_rhodes",
                                      LIGHTHOUSE = "lighthouse_of_alexandria";
    static constexpr std::string_view BUILDING_GROUND = "wbg";  // an empty site
    static constexpr int MAX_EXPANSION_STAGE = 10;
    static constexpr int MIN_WORLD_LIFETIME_MONTHS = 6;
    static constexpr int REQUIRED_ALLY_RANK_FOR_AOW_CALC = 50;
    static constexpr int POINT_REDUCTION_PER_MONTH = 13'000'000;
    static constexpr int FAVOR_TO_DECREASE_BUILD_TIME = 400;
    // NaN is unequal to everything, itself included, so test for it with std::isnan and not with
    // ==.
    static constexpr double UNSET = std::numeric_limits<double>::quiet_NaN();

    static Ref<Wonder> parse(Json raw);  // reads the data of a construction site
    static double resourcesForStageAfter(int stage, double worldSpeed);

    bool get_isFinished() const { return expansionStage == MAX_EXPANSION_STAGE; }
    // Both 0 and NaN mean that no completion time is known. The time is not compared with the
    // present, so a moment that has passed still counts.
    bool get_isExpanding() const { return stageCompletedAt != 0 && !std::isnan(stageCompletedAt); }
    bool get_belongsToAlliance() const { return allianceId == playersAllianceId; }

    // Wonder::parse does not set islandId, so this tells islands apart only for wonders whose
    // islandId was filled in later.
    bool isSameAs(const Wonder& other) const { return type == other.type && islandId == other.islandId; }

    int id = 0;
    std::string type;
    std::string translatedName;
    int expansionStage = 0;
    double createdAt = UNSET;
    double stageStartedAt = UNSET;
    double stageCompletedAt = UNSET;
    Ref<ResourcesVo> resources;  // the resources that were delivered
    int resourcesOnTheWay = 0;
    // Stays NaN except in the alliance's list, where it is computed from the stage and the world's
    // speed.
    double resourcesForNextLevel = UNSET;
    int islandId = 0;
    int islandX = 0, islandY = 0;
    int islandType = 0;
    std::optional<Coordinates> coords;
    int allianceId = 0;
    int playersAllianceId = 0;
    std::string playersAllianceName;
    int sumTimeReduction = 0;  // always 0: no answer fills it
};

}  // namespace korvadia
