/*
 * Finds the name of a picture for the current skin. Ordinary pictures are looked up by their enum
 * value in a table with one column for each skin. Pictures of the final reward also depend on the
 * reward: for advisors the skin decides, while for a hero the name is put together from a prefix
 * and his type. The skin is shared static state, so it must be set before names are asked for, or
 * they come back empty.
 */
#include "models/wheel/WheelHappeningAssetConstants.h"

#include "assets/TextureIdDictionary.h"
#include "models/wheel/CalendarModel.h"

namespace korvadia {

// One picture's name in both skins. The skin is compared at each call, so a name that was fetched
// earlier doesn't change with it. An empty or unknown skin gives an empty text.
struct AssetOfSkins {
    const char *tyche, *nwot;

    std::string get_current() const {
        const std::string_view skin = WheelHappeningAssetConstants::get_currentlyActiveHappening();
        return skin == WheelHappeningAssetConstants::TYCHE  ? tyche
               : skin == WheelHappeningAssetConstants::NWOT ? nwot
                                                            : "";
    }
};

// In the order of Asset.
static constexpr AssetOfSkins ASSETS[] = {
    {"icon_xmas", "icon_summer_dark"},
    {"icon_xmas_glow", "icon_summer_light"},
    {"calendar_background", "summer_bg"},
    {"calendar_active", "summer_calendar_active"},
    {"calendar_active_press", "summer_calendar_active_press"},
    {"calendar_current", "summer_calendar_current"},
    {"calendar_current_press", "summer_calendar_current_press"},
    {"calendar_item", "calendar_item"},
    {"calendar_item_press", "calendar_item_press"},
    {"calendar_used", "calendar_used"},
    {"calendar_used_press", "calendar_used_press"},
    {"tyche", "chronos"},
    {"shard0", "summer_shard0"},
    {"shard1", "summer_shard1"},
    {"shard2", "summer_shard2"},
    {"shard3", "summer_shard3"},
    {"shard4", "summer_shard4"},
    {"footer_shard0", "summer_footer_shard0"},
    {"footer_shard1", "summer_footer_shard1"},
    {"footer_shard2", "summer_footer_shard2"},
    {"footer_shard3", "summer_footer_shard3"},
    {"footer_shard4", "summer_footer_shard4"},
    {"snowdome_deco", "summer_help_intro"},
    {"tyches_wheel_help", "summer_help_wheel"},
    {"refill_wheel_help", "summer_refill_wheel_help"},
    {"red_premium_banner", "green_summer_banner"},
    {"tyches_wheel", "tyches_wheel"},
    {"tyches_wheel_background", "summer_wheel_background"},
    {"tyches_wheel_ornament_top", "tyches_wheel_ornament_top"},
    {"tyches_wheel_ornament_bottom", "summer_wheel_ornament_bottom"},
    {"tyches_wheel_unlock_button", "tyches_wheel_unlock_button"},
    {"tyches_wheel_unlock_button_press", "tyches_wheel_unlock_button_press"},
    {"tyches_wheel_unlock_button_glow", "tyches_wheel_unlock_button_glow"},
    {"button_help", "button_help"},
    {"button_help_press", "button_help_press"},
    {"arrow_tyche", "arrow_tyche"},
};
// WHEEL_ARROW is the last value, 35, so there must be 36 rows. This catches a row that is missing
// or too many, but not two rows in the wrong order. A value added at the end of the enum must
// replace WHEEL_ARROW here.
static_assert(std::size(ASSETS) == WheelHappeningAssetConstants::WHEEL_ARROW + 1);

// In the order of RewardAsset. For a hero, the name is the prefix and his type, and is the same in all skins.
static constexpr struct {
    AssetOfSkins advisors;
    const char* heroPrefix;
} REWARD_ASSETS[] = {
    {{"advisors", "summer_advisors"}, "reward_screen_"},
    {{"calendar_footer", "summer_calendar_footer"}, "calendar_footer_"},
    {{"calendar_footer_advisors_overlay", "summer_calendar_footer_advisors_overlay"}, "calendar_footer_overlay_"},
    {{"shards_help", "summer_shards_help"}, "shards_help_"},
};

std::string WheelHappeningAssetConstants::getAssetName(Asset asset, int offset) {
    // The offset counts on from the enum value: SHARD_0 is 12, so an offset of 3 reads row 15,
    // "shard3" or "summer_shard3". It isn't checked. For shards it must stay within 0 to 4, as 5
    // would already reach the first footer shard.
    return ASSETS[asset + offset].get_current();
}

std::string WheelHappeningAssetConstants::getAssetName(RewardAsset asset, const ShardReward& reward) {
    const auto& [advisors, heroPrefix] = REWARD_ASSETS[asset];
    if (reward.isAdvisorsRewardEnabled()) return advisors.get_current();
    const std::string hero = heroPrefix + reward.heroType;
    // The type comes from the server, so a hero may have no picture here. Only a name that the
    // dictionary knows is returned; a reward that is neither hero nor advisors also gives an empty
    // text.
    return reward.isHeroRewardEnabled() && TextureIdDictionary::knows(hero) ? hero : "";
}

}  // namespace korvadia
