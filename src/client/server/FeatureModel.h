/*
 * A plain set of switches for the world's features, filled in one go by initialize and then read
 * directly.
 */
#pragma once

#include "core/Json.h"

namespace korvadia {

// Which features the world has.
class FeatureModel {
public:
    // Overwrites all the fields below; a new one must be read there too, or it stays false.
    void initialize(Json initialData);

    bool isHeroesEnabled = false;
    bool isWondersEnabled = false;
    bool isLuckEnabled = false;
    bool isMoraleEnabled = false;
    bool isRevoltWorld = false;
    // Off until initialize has run, although a missing flag then turns it on.
    bool isUnitBuildTimeReductionEnabled = false;
    bool isInstantBuyEnabled = false;
    bool isPremiumTradeEnabled = false;
    bool isBattlepointVillagesEnabled = false;
    bool isMysteryBoxEnabled = false;
    bool isDominationActive = false;
    bool isCasualWorld = false;
    bool isPremiumExchangeActive = false;
    bool isArtifactLevelsEnabled = false;
    bool isCitySkinsEnabled = false;
    bool isWorldWonderNewEndgame = false;
    bool isAllianceFinderEnabled = false;
};

}  // namespace korvadia
