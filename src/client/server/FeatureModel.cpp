/*
 * Copies the world's feature flags from the server's first data into plain fields that others
 * read. Every field is assigned, so a second call leaves nothing of the earlier world behind.
 */
#include "server/FeatureModel.h"

namespace korvadia {

void FeatureModel::initialize(Json initialData) {
    // The keys don't always resemble the fields, as with "premium_gold_trading", so look them up
    // here before renaming either.
    const Json flags = initialData["feature_flags"];
    isHeroesEnabled = flags["heroes_enabled"].flag();
    isWondersEnabled = flags["wonders_active"].flag();
    isLuckEnabled = flags["luck_activated"].flag();
    isMoraleEnabled = flags["morale_activated"].flag();
    isRevoltWorld = flags["is_revolt_world"].flag();
    // on unless the server says that it is off; only here the text "0" means off, too
    const Json reduction = flags["unit_build_time_reduction_enabled"];
    // The test for a missing value comes first, since absence means on here. A value that is
    // present must pass both as a flag and as a number.
    isUnitBuildTimeReductionEnabled = !reduction || (reduction.flag() && reduction.number() != 0);
    isInstantBuyEnabled = flags["instant_buy"].flag();
    isPremiumTradeEnabled = flags["premium_gold_trading"].flag();
    isBattlepointVillagesEnabled = flags["battlepoint_villages"].flag();
    isMysteryBoxEnabled = flags["is_mystery_box_active"].flag();
    isDominationActive = flags["domination_active"].flag();
    isCasualWorld = flags["casual_world"].flag();
    isPremiumExchangeActive = flags["premium_exchange_active"].flag();
    isArtifactLevelsEnabled = flags["artifact_levels"].flag();
    isCitySkinsEnabled = flags["city_skins"].flag();
    isWorldWonderNewEndgame = flags["world_wonder_new_endgame"].flag();
    isAllianceFinderEnabled = flags["alliance_finder_enabled"].flag();
}

}  // namespace korvadia
